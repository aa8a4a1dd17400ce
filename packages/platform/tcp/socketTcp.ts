/*
 * Turns a socket library in Node's style into the promise-based `Tcp`. Connecting and listening
 * both wrap their raw sockets with `connectionOf`, which exchanges UTF-8 text and delays closing
 * until the last write is done. A server also keeps a set of its open sockets, because closing it
 * has to end them.
 */
import type { Tcp, TcpAddress, TcpConnection } from './types';

/** The part of Node's socket interface that the Android library has too. */
interface Socket {
  setEncoding(encoding: 'utf8'): unknown;
  write(text: string, encoding: 'utf8', onWritten: () => void): unknown;
  end(): unknown;
  destroy(): unknown;
  on(event: 'data', listener: (chunk: string | Uint8Array) => void): unknown;
  on(event: 'error', listener: (error: Error) => void): unknown;
  on(event: 'close', listener: () => void): unknown;
}

interface Server {
  listen(options: { port: number; host: string; reuseAddress: boolean }, onListening: () => void): unknown;
  address(): { port: number } | string | null;
  close(onClosed: () => void): unknown;
  on(event: 'error', listener: (error: Error) => void): unknown;
}

export interface SocketLibrary {
  createConnection(options: TcpAddress & { reuseAddress: boolean }, onConnect: () => void): Socket;
  createServer(accept: (socket: Socket) => void): Server;
}

function connectionOf(socket: Socket): TcpConnection {
  socket.setEncoding('utf8');
  // An "error" event without a listener would throw.
  socket.on('error', () => {});
  // Keeping the last write is enough, as a socket writes in order. The promise rejects only if
  // `write` itself throws, and `close` then destroys the socket.
  let lastWrite = Promise.resolve();
  return {
    write(text) {
      lastWrite = new Promise((written) => socket.write(text, 'utf8', () => written()));
    },
    // On Android `end` does not wait for queued writes.
    close: () =>
      void lastWrite.then(
        () => socket.end(),
        () => socket.destroy(),
      ),
    onData: (listener) => void socket.on('data', (chunk) => listener(String(chunk))),
    onError: (listener) => void socket.on('error', listener),
    onClose: (listener) => void socket.on('close', listener),
  };
}

/** `library` is called on each use, so that its module can be loaded late. */
export const socketTcp = (library: () => SocketLibrary): Tcp => ({
  connect: (address) =>
    new Promise((resolve, reject) => {
      const socket = library().createConnection({ ...address, reuseAddress: true }, () =>
        resolve(connectionOf(socket)),
      );
      // This reports a failed connection attempt. Once the promise has resolved, a later error no
      // longer affects it and reaches the listeners of the connection.
      socket.on('error', reject);
    }),

  listen: (port, accept) =>
    new Promise((resolve, reject) => {
      const sockets = new Set<Socket>();
      const server = library().createServer((socket) => {
        sockets.add(socket);
        // A socket that closes by itself leaves the set, which would otherwise grow with each
        // client.
        socket.on('close', () => sockets.delete(socket));
        accept(connectionOf(socket));
      });
      const close = () =>
        new Promise<void>((closed) => {
          // In Node, `server.close` waits for open connections, so a client that stays connected
          // would hold up the promise.
          for (const socket of sockets) socket.destroy();
          server.close(() => closed());
        });
      server.on('error', reject);
      server.listen({ port, host: '0.0.0.0', reuseAddress: true }, () => {
        const address = server.address();
        // For port 0 the address holds the port that was really taken. A string or null address
        // falls back to the requested port.
        resolve({ port: typeof address === 'object' && address ? address.port : port, close });
      });
    }),
});
