import type { Files } from './types';

const toBlob = async (_: string, content: Uint8Array) =>
  URL.createObjectURL(new Blob([new Uint8Array(content)]));

export const files: Files = {
  documents: '',
  async download(url) {
    const response = await fetch(url);
    if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
    return URL.createObjectURL(await response.blob());
  },
  write: toBlob,
  writeTemporary: toBlob,
  size: async (uri) => (await (await fetch(uri)).blob()).size,
  read: async (uri) => new Uint8Array(await (await fetch(uri)).arrayBuffer()),
  remove: async (uri) => URL.revokeObjectURL(uri),
};
