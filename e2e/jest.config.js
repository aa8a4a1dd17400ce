const { getNodePreset } = require('jest-expo/config');

const { watchPlugins: _, ...nodePreset } = getNodePreset();

module.exports = {
  ...nodePreset,
  rootDir: '..',
  roots: ['<rootDir>/e2e'],
  cacheDirectory: '<rootDir>/.cache/jest',
  globalSetup: '<rootDir>/e2e/setUp.ts',
  // Each worker also runs a browser.
  maxWorkers: '75%',
  testSequencer: '<rootDir>/e2e/LongestFirst.js',
  testMatch: ['**/*.test.ts'],
};
