/*
 * Reads binary printer data from front to back. The reading methods go through `take`, which moves
 * the position and fails if too few bytes are left, while `peek` looks ahead without moving.
 */
import { TextDecoder } from 'node:util';

/**
 * With `fatal`, invalid bytes throw instead of turning into replacement characters.
 */
const gbk = new TextDecoder('gbk', { fatal: true });

export const decodeGbk = (bytes: ArrayLike<number>): string => gbk.decode(Uint8Array.from(bytes));

export class ByteReader {
  position = 0;
  private readonly bytes: Buffer;

  constructor(bytes: Uint8Array) {
    this.bytes = Buffer.from(bytes);
  }

  get atEnd(): boolean {
    return this.position >= this.bytes.length;
  }

  /**
   * Gives one character per byte, and fewer than `length` near the end.
   */
  peek(length: number): string {
    return this.bytes.toString('latin1', this.position, this.position + length);
  }

  take(length: number): Buffer {
    if (this.position + length > this.bytes.length) this.fail('The data ends inside a command');
    this.position += length;
    return this.bytes.subarray(this.position - length, this.position);
  }

  byte(): number {
    return this.take(1).readUInt8();
  }

  word(): number {
    return this.take(2).readUInt16LE();
  }

  /** The bytes before the next `terminator`, which is consumed too. */
  until(terminator: number): Buffer {
    const end = this.bytes.indexOf(terminator, this.position);
    // Takes the terminator along and then cuts it off. If there is none, the length reaches one
    // byte past the end, so `take` fails.
    return this.take((end < 0 ? this.bytes.length : end) - this.position + 1).subarray(0, -1);
  }

  fail(reason: string): never {
    throw new Error(`${reason} at byte ${this.position}`);
  }
}
