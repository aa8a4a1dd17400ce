export interface Files {
  /**
   * Downloads into the client's documents, over a file of the same name, and gives the file's address: "file://…" on
   * a device, one that lives as long as the page in a browser. Fails when the server answers with an error.
   */
  download(url: string, name: string): Promise<string>;
}
