module.exports = {
  preset: 'jest-expo/android',
  setupFiles: ['<rootDir>/jest.setup.ts'],
  cacheDirectory: '<rootDir>/.cache/jest',
  testPathIgnorePatterns: ['/node_modules/', '/dist/', '/e2e/'],
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/src/$1',
    // Tests have no device: the simulator stands in wherever a facility has one.
    '^@client/platform/([^/]+)$': [
      '<rootDir>/packages/platform/$1/simulator',
      '<rootDir>/packages/platform/$1/index',
      '<rootDir>/packages/platform/$1',
    ],
  },
};
