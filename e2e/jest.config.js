const { getNodePreset } = require('jest-expo/config');

const { watchPlugins: _, ...nodePreset } = getNodePreset();

module.exports = {
  ...nodePreset,
  // These are published as ES modules only.
  transformIgnorePatterns: nodePreset.transformIgnorePatterns.map((pattern) =>
    pattern.replace('(.pnpm|', '(.pnpm|yoga-layout|fontkit|brotli|dfa|unicode-|'),
  ),
  rootDir: '..',
  roots: ['<rootDir>/e2e'],
  cacheDirectory: '<rootDir>/.cache/jest',
  globalSetup: '<rootDir>/e2e/setUp.ts',
  // Each worker also runs a browser.
  maxWorkers: '75%',
  testSequencer: '<rootDir>/e2e/LongestFirst.js',
  testMatch: ['**/*.test.ts'],
};
