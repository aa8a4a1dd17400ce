export interface ResizeOptions {
  maxWidth: number;
  maxHeight: number;
  /** From 0 to 1. */
  quality: number;
  /** JPEG by default. */
  format?: 'JPEG' | 'PNG';
  /** Folder for the copy. Defaults to a temporary location. */
  directory?: string;
}

export interface ResizedImage {
  uri: string;
  /** In bytes. */
  size: number;
}

/** Creates a copy that fits within the given size. Smaller images are not enlarged. */
export type ResizeImage = (uri: string, options: ResizeOptions) => Promise<ResizedImage>;
