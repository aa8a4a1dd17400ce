/*
 * Creates a context that is given only `host`, runs the native script in it and links the two for
 * errors: those thrown in callbacks go to `noteThrown`, and unhandled rejections go to both the
 * host's list and `noteRejection`.
 */
import { type Context, createContext } from 'node:vm';
import { onClientRejection } from './clientRejections';
import { nativeScript } from './clientScripts';
import type { RunningNativeSide } from './native/main';
import type { PhoneHost } from './PhoneHost';

export interface ClientContext {
  context: Context;
  native: RunningNativeSide;
  /** Ends the reports of rejected promises. */
  release(): void;
}

/** A JavaScript context with nothing but the imitated native side. */
export function createClientContext(host: PhoneHost): ClientContext {
  const context = createContext({ host });
  const native: RunningNativeSide = nativeScript().runInContext(context);
  host.onThrown = native.noteThrown;
  const release = onClientRejection(context, (error) => {
    host.reportThrown('Rejected', error);
    native.noteRejection(error);
  });
  return { context, native, release };
}
