/** The reader reports its own states with these values. */
export enum ScanStateType {
  wait = 'wait',
  scan = 'scan',
  pause = 'pause',
  stop = 'stop',
  /** A tunnel cycle waits for goods. */
  startTunnel = 'startTunnel',
  /** The results are shown. */
  end = 'end',
  /** Warnings are being reviewed. */
  waring = 'waring',
  fail = 'fail',
}

export const scanStateOf = (type: string | undefined): ScanStateType | undefined =>
  Object.values(ScanStateType).find((state) => state === type);
