/*
 * Gives the shared socket code the native library, loaded on use.
 */
import { socketTcp } from './socketTcp';

export const tcp = socketTcp(() => {
  const sockets: typeof import('react-native-tcp-socket').default = require('react-native-tcp-socket');
  return sockets;
});
