export interface Files {
  /** Folder that downloads go to; a browser has none. */
  readonly documents: string;
  /**
   * Downloads to the documents folder, overwriting a file of the same name, and returns its URI: "file://…"
   * on a device, a URL valid for the life of the page in a browser. Rejects on an error response.
   */
  download(url: string, name: string): Promise<string>;
  /** Writes or overwrites a file and returns its URI, like `download`. */
  write(path: string, content: Uint8Array): Promise<string>;
  /** Like `write`, for a file that the system may delete when space is low. */
  writeTemporary(name: string, content: Uint8Array): Promise<string>;
  /** In bytes. */
  size(uri: string): Promise<number>;
  read(uri: string): Promise<Uint8Array>;
  /** Deletes a file by the URI that `write` or `writeTemporary` returned. */
  remove(uri: string): Promise<void>;
}
