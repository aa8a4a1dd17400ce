import net from 'node:net';
import { socketTcp } from './socketTcp';

/** Real sockets: a test listens with `tcp.listen(0, …)`. */
export const tcp = socketTcp(() => net);
