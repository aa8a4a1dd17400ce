export { RefreshControl as PullControl } from 'react-native';
