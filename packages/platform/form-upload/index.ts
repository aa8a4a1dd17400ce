import { sendForm } from './sendForm';
import type { UploadForm } from './types';

const TYPES: Record<string, string> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  gif: 'image/gif',
  webp: 'image/webp',
  mp4: 'video/mp4',
  zip: 'application/zip',
};

const typeOf = (filename: string) =>
  TYPES[filename.slice(filename.lastIndexOf('.') + 1).toLowerCase()] ?? 'application/octet-stream';

/** The system streams the file, so a video is never held in memory. */
export const uploadForm: UploadForm = ({ parts, ...upload }) => {
  const form = new FormData();
  for (const { name, data, filename } of parts) {
    if (filename === undefined) form.append(name, data);
    else {
      const uri = data.startsWith('/') ? `file://${data}` : data;
      form.append(name, { uri, name: filename, type: typeOf(filename) } as unknown as Blob);
    }
  }
  return sendForm(upload, form);
};
