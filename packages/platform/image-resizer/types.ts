export interface ResizeOptions {
  maxWidth: number;
  maxHeight: number;
  /** From 0 to 1. */
  quality: number;
  /** JPEG unless named. */
  format?: 'JPEG' | 'PNG';
  /** Folder for the copy; without one it lies where the system may delete it. */
  directory?: string;
}

export interface ResizedImage {
  uri: string;
  /** In bytes. */
  size: number;
}

/** Makes a copy that fits within the given size; a smaller picture keeps its own. */
export type ResizeImage = (uri: string, options: ResizeOptions) => Promise<ResizedImage>;
