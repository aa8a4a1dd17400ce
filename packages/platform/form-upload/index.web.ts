import { sendForm } from './sendForm';
import type { UploadForm } from './types';

export const uploadForm: UploadForm = async ({ parts, ...upload }) => {
  const form = new FormData();
  for (const { name, data, filename } of parts) {
    if (filename === undefined) form.append(name, data);
    else form.append(name, await (await fetch(data)).blob(), filename);
  }
  return sendForm(upload, form);
};
