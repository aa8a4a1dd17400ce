// A closed port, so that stray requests fail instead of reaching a running development service.
process.env.EXPO_PUBLIC_SERVICE_URL = 'http://127.0.0.1:9';

const preset = require('jest-expo/android/jest-preset');
const BABEL_FILES = '\\.[jt]sx?$';

module.exports = {
  preset: 'jest-expo/android',
  // Resolves the worklets build that needs no native module.
  resolver: 'react-native-worklets/jest/resolver.js',
  globalSetup: '<rootDir>/scripts/afternoon.ts',
  setupFiles: ['<rootDir>/jest.setup.ts'],
  // Several checkouts may test at once on one machine.
  testTimeout: 60_000,
  // A worker keeps memory from every test file that rendered the app.
  workerIdleMemoryLimit: '2GB',
  cacheDirectory: '<rootDir>/.cache/jest',
  testMatch: ['**/*.test.ts?(x)'],
  testPathIgnorePatterns: ['/node_modules/', '/dist/', '/e2e/'],
  transform: {
    '\\.mp3$': '<rootDir>/packages/platform/sound/jestTransform.js',
    [BABEL_FILES]: ['<rootDir>/scripts/jestTransformer.js', preset.transform[BABEL_FILES][1]],
  },
  // The chart library's core is published as ES modules only.
  transformIgnorePatterns: preset.transformIgnorePatterns.map((pattern) =>
    pattern.replace('(.pnpm|', '(.pnpm|gifted-charts-core|'),
  ),
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/src/$1',
    // Use the same build as a device. The one that Jest would pick has lost its worklet directives.
    '^react-native-gesture-handler$': '<rootDir>/node_modules/react-native-gesture-handler/src',
    '^react-native-gesture-handler/ReanimatedSwipeable$':
      '<rootDir>/node_modules/react-native-gesture-handler/src/components/ReanimatedSwipeable',
    // Use the Node builds: the relay talks to the local service's broker, which needs "uuid", over real sockets.
    '^mqtt$': require.resolve('mqtt'),
    '^uuid$': require.resolve('uuid'),
    // Use a facility's simulator where it has one.
    '^@client/platform/([^/]+)$': [
      '<rootDir>/packages/platform/$1/simulator',
      '<rootDir>/packages/platform/$1/index',
      '<rootDir>/packages/platform/$1',
    ],
  },
};
