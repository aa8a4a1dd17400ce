import { readGbk } from '@client/platform/gbk';

const LINE_ENDS = [0x0a, 0x0d];
/** Some scanners are set to send no line end; their code is complete after this silence. */
const SILENCE_MS = 300;

function textOf(bytes: Uint8Array): string {
  const text = new TextDecoder().decode(bytes);
  return text.includes('\uFFFD') ? (readGbk(bytes) ?? text) : text;
}

/** Cuts a scanner's byte stream into codes. A packet may hold part of a code, or several. */
export class CodeStream {
  private pending: number[] = [];
  private silence?: ReturnType<typeof setTimeout>;

  constructor(private readonly onCode: (code: string) => void) {}

  push(bytes: Uint8Array): void {
    clearTimeout(this.silence);
    for (const byte of bytes) {
      if (LINE_ENDS.includes(byte)) this.flush();
      else this.pending.push(byte);
    }
    if (this.pending.length > 0) this.silence = setTimeout(() => this.flush(), SILENCE_MS);
  }

  /** Drops an incomplete code. */
  close(): void {
    clearTimeout(this.silence);
    this.pending = [];
  }

  private flush(): void {
    const code = textOf(Uint8Array.from(this.pending.splice(0))).trim();
    if (code) this.onCode(code);
  }
}
