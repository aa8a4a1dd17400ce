/*
 * Represents files as blobs, whose object URLs serve as URIs that `fetch` can read back. Each URL
 * keeps its blob in memory until `remove` revokes it or the page is left. Names matter only in
 * `saveAs`, which passes one to the browser's download.
 */
import type { DownloadProgress, Files } from './types';

const toBlob = async (_: string, content: Uint8Array) =>
  URL.createObjectURL(new Blob([new Uint8Array(content)]));

function reporting({ body, headers }: Response, onProgress: DownloadProgress): Response {
  const total = Number(headers.get('content-length'));
  let written = 0;
  const counter = new TransformStream<Uint8Array, Uint8Array>({
    transform(chunk, output) {
      written += chunk.length;
      // The length counts compressed bytes but the chunks are already decompressed, so 1500 of
      // 1000 is reported as 1000. Without the header, both numbers are 0.
      onProgress(Math.min(written, total), total);
      output.enqueue(chunk);
    },
  });
  return new Response(body?.pipeThrough(counter), { headers });
}

export const files: Files = {
  documents: '',
  async download(url, _name, onProgress) {
    const response = await fetch(url);
    if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
    return URL.createObjectURL(await (onProgress ? reporting(response, onProgress) : response).blob());
  },
  async saveAs(uri, name) {
    const link = document.createElement('a');
    link.href = uri;
    link.download = name;
    link.click();
    return name;
  },
  write: toBlob,
  writeTemporary: toBlob,
  stage: async (uri) => uri,
  size: async (uri) => (await (await fetch(uri)).blob()).size,
  read: async (uri) => new Uint8Array(await (await fetch(uri)).arrayBuffer()),
  remove: async (uri) => URL.revokeObjectURL(uri),
};
