const DEFAULT_PORT = '35555';

/** What the QR code of a print program holds. */
export interface ProgramCode {
  clientId: string;
  serverIp: string;
  serverPort: string;
  /** The printer model. */
  printType?: string;
}

const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

/** "foreign": JSON without a client id or an address. */
export function readProgramCode(text: string): ProgramCode | 'notJson' | 'foreign' {
  let fields: Partial<Record<keyof ProgramCode, unknown>> | null;
  try {
    fields = JSON.parse(text);
  } catch {
    return 'notJson';
  }
  const [clientId, serverIp] = [textOf(fields?.clientId), textOf(fields?.serverIp)];
  if (!clientId || !serverIp) return 'foreign';
  return {
    clientId,
    serverIp,
    serverPort: textOf(fields?.serverPort) || DEFAULT_PORT,
    printType: textOf(fields?.printType) || undefined,
  };
}
