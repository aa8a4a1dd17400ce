import { type Context, runInContext, runInThisContext } from 'node:vm';

type Listener = (error: unknown, promise: unknown) => void;

/** Jest gives a test a copy of `process` that gets no events, and its own `Promise`. */
const realProcess: NodeJS.Process = runInThisContext('process');
const RealPromise: typeof Promise = runInThisContext('Promise');

const clients = new Map<typeof Promise, (error: unknown) => void>();
let others: Listener[] = [];

const handle: Listener = (error, promise) => {
  if (promise instanceof Promise || promise instanceof RealPromise) {
    // Node ends a program whose rejections have no listener.
    if (others.length === 0) throw error;
    for (const other of others) other(error, promise);
    return;
  }
  for (const [ClientPromise, report] of clients) if (promise instanceof ClientPromise) report(error);
};

function install(): void {
  others = realProcess.listeners('unhandledRejection') as Listener[];
  realProcess.removeAllListeners('unhandledRejection').on('unhandledRejection', handle);
}

function uninstall(): void {
  realProcess.removeListener('unhandledRejection', handle);
  for (const other of others) realProcess.on('unhandledRejection', other);
  others = [];
}

/**
 * Calls `report` for each promise of a client that was rejected and that nothing handles. Other rejections go where they
 * went before. Returns a function that ends this.
 */
export function onClientRejection(context: Context, report: (error: unknown) => void): () => void {
  const ClientPromise: typeof Promise = runInContext('Promise', context);
  if (!realProcess.listeners('unhandledRejection').includes(handle)) install();
  clients.set(ClientPromise, report);
  return () => {
    clients.delete(ClientPromise);
    // Promises that are being rejected now are still the client's.
    setImmediate(() => clients.size === 0 && uninstall());
  };
}
