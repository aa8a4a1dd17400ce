/** The faults by status bit, from the lowest. */
const FAULTS = ['开盖\n', '缺纸\n', '有不可恢复错误\n', '打印头过热\n'];

export interface PrinterState {
  /** 0 without a fault; otherwise the highest of 1 cover open, 2 out of paper, 3 unrecoverable, 4 overheated. */
  state: number;
  val: string;
}

/** Decodes a printer's status byte, given as hexadecimal digits. */
export function printerStateCheck(hex: string): PrinterState {
  const status = Number(`0x${hex}`) || 0;
  const isSet = (_: string, bit: number) => (status & (1 << bit)) !== 0;
  const state = FAULTS.findLastIndex(isSet) + 1;
  return { state, val: state ? `打印机 ${FAULTS.filter(isSet).join('')}` : '' };
}
