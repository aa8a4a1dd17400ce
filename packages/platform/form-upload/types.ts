export interface FormPart {
  name: string;
  /** The field's value, or a local file URI if there is a file name. */
  data: string;
  filename?: string;
}

export interface FormUpload {
  url: string;
  parts: FormPart[];
  headers: Record<string, string>;
  signal?: AbortSignal;
  onProgress: (sent: number, total: number) => void;
}

/** Sends a multipart form and returns the response, whatever its status. Rejects if there is no response. */
export type UploadForm = (upload: FormUpload) => Promise<{ status: number; text: string }>;
