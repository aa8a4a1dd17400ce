import { LogBox } from 'react-native';

/** Known development warnings. */
LogBox.ignoreLogs([
  'new NativeEventEmitter',
  'useNativeDriver',
  'Require cycle:',
  'Remote debugger is in a background tab',
  'Invalid prop `logo`',
  'requires main queue setup',
  'Found screens with the same name nested',
  'Non-serializable values were found in the navigation state',
]);
