export interface ResizeOptions {
  maxWidth: number;
  maxHeight: number;
  /** From 0 to 1. */
  quality: number;
}

export interface ResizedImage {
  uri: string;
  /** In bytes. */
  size: number;
}

/** Makes a JPEG copy that fits within the given size; a smaller picture keeps its own. */
export type ResizeImage = (uri: string, options: ResizeOptions) => Promise<ResizedImage>;
