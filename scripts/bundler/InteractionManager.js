// The navigation library imports all of React Native for this one export, which would put every component into the
// entry chunk.
export { InteractionManager } from 'react-native';
