// Whatever is not meant for a test's own service finds nobody, rather than a client that is being worked on.
process.env.EXPO_PUBLIC_SERVICE_URL = 'http://127.0.0.1:9';

module.exports = {
  preset: 'jest-expo/android',
  // Finds the build of the animation runtime that needs no device.
  resolver: 'react-native-worklets/jest/resolver.js',
  setupFiles: ['<rootDir>/jest.setup.ts'],
  // Several checkouts may test at once on one machine.
  testTimeout: 20_000,
  cacheDirectory: '<rootDir>/.cache/jest',
  testMatch: ['**/*.test.ts?(x)'],
  testPathIgnorePatterns: ['/node_modules/', '/dist/', '/e2e/'],
  transform: { '\\.mp3$': '<rootDir>/packages/platform/sound/jestTransform.js' },
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/src/$1',
    // As on a device. What tests would take has lost the marks of code that runs with the gesture.
    '^react-native-gesture-handler$': '<rootDir>/node_modules/react-native-gesture-handler/src',
    '^react-native-gesture-handler/ReanimatedSwipeable$':
      '<rootDir>/node_modules/react-native-gesture-handler/src/components/ReanimatedSwipeable',
    // Tests have no device: the simulator stands in wherever a facility has one.
    '^@client/platform/([^/]+)$': [
      '<rootDir>/packages/platform/$1/simulator',
      '<rootDir>/packages/platform/$1/index',
      '<rootDir>/packages/platform/$1',
    ],
  },
};
