/*
 * Imitates the camera, the picture library, the image editor and the media library. Each picture
 * made here is the same tiny image stored in `files` under a new address, while its reported size
 * is merely a pair of numbers. Editing goes from a `Context`, which changes those numbers, through
 * `renderAsync` to an `EditedPicture`, whose `saveAsync` stores another file. Saving to the media
 * library just notes a system call.
 */
import { SharedObject } from '../native/expo/sharedObjects';
import { host } from '../native/host';
import { files } from '../native/storage';
import { granted } from './permission';

/** A white pixel. */
const PICTURE =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8////fwAJ+wP9CNHoHgAAAABJRU5ErkJggg==';
/**
 * The size that is reported for a taken picture, whatever the stored image measures.
 */
const SIZE = { width: 1200, height: 1600 };

/**
 * Shared by all folders, so no two pictures get the same number.
 */
let count = 0;

/**
 * Stores a picture and returns its address. If the first goes to ImagePicker and the second to
 * ImageManipulator, they end in "ImagePicker/1.jpg" and "ImageManipulator/2.jpg".
 */
export function addPicture(folder: string): string {
  count += 1;
  const uri = `file:///data/cache/${folder}/${count}.jpg`;
  files.set(uri, new Uint8Array(host.bytes.fromBase64(PICTURE)));
  return uri;
}

const taken = () => ({ uri: addPicture('ImagePicker'), ...SIZE, type: 'image' });

class EditedPicture extends SharedObject {
  width = SIZE.width;
  height = SIZE.height;

  async saveAsync(): Promise<object> {
    return { uri: addPicture('ImageManipulator'), width: this.width, height: this.height };
  }
}

/** Only notes the size: the picture stays the same. */
class Context extends SharedObject {
  /**
   * One picture per context: `crop` and `resize` change it in place, and `renderAsync` returns
   * this same object.
   */
  private readonly picture = new EditedPicture();

  crop(part: { width: number; height: number }): this {
    Object.assign(this.picture, { width: part.width, height: part.height });
    return this;
  }

  /**
   * A missing side follows from the ratio. From 1200 × 1600, a width of 600 gives a height of 800,
   * and a height of 800 gives a width of 600.
   */
  resize({ width, height }: { width?: number | null; height?: number | null }): this {
    const { picture } = this;
    // Taken before the width changes, since the height below depends on the old ratio.
    const ratio = picture.height / picture.width;
    picture.width = width ?? Math.round((height ?? picture.height) / ratio);
    picture.height = height ?? Math.round(picture.width * ratio);
    return this;
  }

  rotate(): this {
    return this;
  }

  async renderAsync(): Promise<EditedPicture> {
    return this.picture;
  }
}

class Asset extends SharedObject {
  static async create(uri: string): Promise<Asset> {
    // Leaves a trace of the save, as no file is written.
    host.noteSystemCall(`save ${uri}`);
    return new Asset();
  }
}

/** The camera takes one picture, and the user picks two. */
export const pictureModules = {
  ExponentImagePicker: {
    requestCameraPermissionsAsync: granted,
    getCameraPermissionsAsync: granted,
    launchCameraAsync: async () => ({ canceled: false, assets: [taken()] }),
    launchImageLibraryAsync: async () => ({ canceled: false, assets: [taken(), taken()] }),
  },
  ExpoImageManipulator: { manipulate: () => new Context(), Context, Image: EditedPicture },
  ExpoCamera: {
    requestCameraPermissionsAsync: granted,
    getCameraPermissionsAsync: granted,
    scanFromURLAsync: async () => [],
  },
  ExpoMediaLibraryNext: { Asset },
};
