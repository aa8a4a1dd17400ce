export const DEFAULT_PROGRAM_PORT = '35555';

/** What a print program or a cloud box shows. Absent fields are empty. */
export interface ConfigCode {
  kind: 'config';
  clientId: string;
  serverIp: string;
  serverPort: string;
  /** The printer model. */
  printType: string;
  isCloud: boolean;
}

/** The label on a Bluetooth printer. */
export interface LabelCode {
  kind: 'label';
  name: string;
  password: string;
  mac?: string;
}

/** A link without a device has an empty `deviceId`. "text" is long enough for a label, but names no printer. */
export type PrinterCode =
  ConfigCode | LabelCode | { kind: 'link'; deviceId: string } | { kind: 'text' | 'invalid' };

const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

/** "foreign": JSON that is no configuration code. */
export function readConfigCode(text: string): ConfigCode | 'notJson' | 'foreign' {
  let fields: Record<string, unknown> | null;
  try {
    fields = JSON.parse(text);
  } catch {
    return 'notJson';
  }
  const field = (name: string) => textOf(fields?.[name]);
  if (!field('clientId') && !field('code')) return 'foreign';
  return {
    kind: 'config',
    clientId: field('clientId'),
    serverIp: field('serverIp'),
    serverPort: field('serverPort') || DEFAULT_PROGRAM_PORT,
    printType: field('printType'),
    isCloud: field('connectTypeId') !== '',
  };
}

export function readPrinterCode(text: string): PrinterCode {
  const config = readConfigCode(text);
  if (typeof config === 'object') return config;
  if (text.startsWith('http')) {
    const query = text.split('?').slice(1).join('?');
    const pair = query.split('&').find((each) => each.startsWith('deviceId='));
    return { kind: 'link', deviceId: pair?.split('=')[1] ?? '' };
  }
  if (text.length <= 5) return { kind: 'invalid' };
  const [name = '', password, mac] = text.split('&');
  if (password === undefined) return { kind: 'text' };
  return { kind: 'label', name: name.replace(/[\r\n]/g, '').replace(/L$/, ''), password, mac };
}

export const MASKED_PASSWORD = '***';

/** A scanned text as it may be logged. */
export const maskPrinterCode = (text: string): string =>
  readPrinterCode(text).kind === 'label' ? text.replace(/&[^&]*/, `&${MASKED_PASSWORD}`) : text;
