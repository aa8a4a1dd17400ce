/** The user does not let the client save into his photos. */
export class AlbumClosedError extends Error {
  override readonly name = 'AlbumClosedError';
}

export interface PhotoAlbum {
  /** Whether the client may save into the album. Asks for the permission when needed. */
  isAllowed(): Promise<boolean>;
  /** Adds a picture or video, given by the address of a file of the client. Asks for the permission when needed. */
  save(fileUri: string, name: string): Promise<void>;
}
