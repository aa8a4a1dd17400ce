export interface FormPart {
  name: string;
  /** The text of a field, or the address of a local file when there is a file name. */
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

/** Sends a multipart form and gives whatever the server answers; fails when it doesn't. */
export type UploadForm = (upload: FormUpload) => Promise<{ status: number; text: string }>;
