/** In bytes. `total` is not positive if the server does not send it. */
export type DownloadProgress = (written: number, total: number) => void;

export interface Files {
  /** Folder that downloads go to; a browser has none. */
  readonly documents: string;
  /**
   * Downloads to the documents folder, overwriting a file of the same name, and returns its URI: "file://…"
   * on a device, a URL valid for the life of the page in a browser. Rejects on an error response. A failure
   * leaves the earlier file as it was.
   */
  download(url: string, name: string, onProgress?: DownloadProgress): Promise<string>;
  /**
   * Saves a file for the user: on Android in a folder that the user picks, in a browser among its downloads. It replaces no
   * other file, but gets a number. Returns its path or its name, or undefined if the user picks no folder. Android needs
   * the MIME type.
   */
  saveAs(uri: string, name: string, type?: string): Promise<string | undefined>;
  /** Writes or overwrites a file and returns its URI, like `download`. */
  write(path: string, content: Uint8Array): Promise<string>;
  /** Like `write`, for a file that the system may delete when space is low. */
  writeTemporary(name: string, content: Uint8Array): Promise<string>;
  /**
   * Returns a URI under which a picked file stays readable while the client runs. On a device this is a copy,
   * because the system may empty the picker's cache at any time.
   */
  stage(uri: string): Promise<string>;
  /** In bytes. */
  size(uri: string): Promise<number>;
  read(uri: string): Promise<Uint8Array>;
  /** Deletes a file by the URI that `write` or `writeTemporary` returned. */
  remove(uri: string): Promise<void>;
}
