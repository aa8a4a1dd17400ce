export type BluetoothErrorKind =
  | 'noPermission'
  | 'adapterOff'
  | 'discoveryRunning'
  | 'connectFailed'
  | 'notConnected'
  | 'writeFailed'
  | 'other';

/** A failure of either radio. `message` is for the log; callers decide by `kind`. */
export class BluetoothError extends Error {
  override readonly name = 'BluetoothError';

  constructor(
    readonly kind: BluetoothErrorKind,
    message: string = kind,
  ) {
    super(message);
  }
}

export const isBluetoothError = (error: unknown, kind: BluetoothErrorKind): boolean =>
  error instanceof BluetoothError && error.kind === kind;
