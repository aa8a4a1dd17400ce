import { openAsBlob } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { UploadForm } from './types';

const readFile = (uri: string) =>
  /^(data|https?):/.test(uri)
    ? fetch(uri).then((response) => response.blob())
    : openAsBlob(uri.startsWith('file:') ? fileURLToPath(uri) : uri);

/** Really sends the form, for tests against the local service. */
export const uploadForm: UploadForm = async ({ url, parts, headers, signal, onProgress }) => {
  const form = new FormData();
  for (const { name, data, filename } of parts) {
    if (filename === undefined) form.append(name, data);
    else form.append(name, await readFile(data), filename);
  }
  const encoded = new Response(form);
  const type = encoded.headers.get('content-type')!;
  const body = await encoded.arrayBuffer();
  onProgress(0, body.byteLength);
  const response = await fetch(url, {
    method: 'POST',
    headers: { ...headers, 'content-type': type },
    body,
    signal,
  });
  onProgress(body.byteLength, body.byteLength);
  return { status: response.status, text: await response.text() };
};
