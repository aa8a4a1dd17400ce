/*
 * Picks the reader at load: a wrapper around the native module if there is one, otherwise the
 * reader that throws. The wrapper hands the plain operations over as they are and adapts only the
 * events and `stopRFIDScan`.
 */
import { NativeEventEmitter, type NativeModule, NativeModules } from 'react-native';
import { type PlainOperations, plainOperations, unavailableReader } from './bindReader';
import type { RFIDEvent, RFIDReader } from './types';

const EVENT = 'rfidEvent';

type NativeReader = NativeModule & PlainOperations & { stopRFIDScan(pause: boolean): void };

function bind(native: NativeReader): RFIDReader {
  const emitter = new NativeEventEmitter(native);
  return {
    ...plainOperations((name) => native[name]),
    isAvailable: true,
    addRFIDEmit: (listener) => emitter.addListener(EVENT, (event) => listener(event as RFIDEvent)),
    // Drops the listeners of every caller; to detach a single one, use `remove` on what
    // `addRFIDEmit` returned.
    removeRFIDEmit: () => emitter.removeAllListeners(EVENT),
    // The bridge takes no optional arguments.
    stopRFIDScan: (pause = false) => native.stopRFIDScan(pause),
  };
}

const native: NativeReader | undefined = NativeModules.rfidReader;

/** Available only in a build that links a native module named `rfidReader`. */
export const rfidReader: RFIDReader = native ? bind(native) : unavailableReader;
