import type { ReadGbk } from './types';

export const readGbk: ReadGbk = (bytes) => {
  try {
    return new TextDecoder('gbk', { fatal: true }).decode(bytes);
  } catch {
    return undefined;
  }
};
