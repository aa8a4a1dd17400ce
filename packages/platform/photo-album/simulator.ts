import { AlbumClosedError, type PhotoAlbum } from './types';

class PhotoAlbumSimulator implements PhotoAlbum {
  readonly saved: string[] = [];
  isOpen = true;

  async isAllowed() {
    return this.isOpen;
  }

  async save(fileUri: string) {
    if (!this.isOpen) throw new AlbumClosedError();
    this.saved.push(fileUri);
  }
}

export const photoAlbum = new PhotoAlbumSimulator();
