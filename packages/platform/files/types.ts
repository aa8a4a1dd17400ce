export interface Files {
  /** Folder that downloads go to; a browser has none. */
  readonly documents: string;
  /**
   * Downloads into the client's documents, over a file of the same name, and gives the file's address: "file://…" on
   * a device, one that lives as long as the page in a browser. Fails when the server answers with an error.
   */
  download(url: string, name: string): Promise<string>;
  /** Writes over what was there and gives the file's address, as `download` does. */
  write(path: string, content: Uint8Array): Promise<string>;
  /** The same for a file that the system may delete once space gets short. */
  writeTemporary(name: string, content: Uint8Array): Promise<string>;
  /** In bytes. */
  size(uri: string): Promise<number>;
  /** Deletes a file by the address that `write` or `writeTemporary` gave. */
  remove(uri: string): Promise<void>;
}
