/** The user denied permission to save to the album. */
export class AlbumClosedError extends Error {
  override readonly name = 'AlbumClosedError';
}

export interface PhotoAlbum {
  /** Whether the client may save into the album. Asks for the permission when needed. */
  isAllowed(): Promise<boolean>;
  /** Adds an image or video from a local file URI. Requests permission if needed. */
  save(fileUri: string, name: string): Promise<void>;
}
