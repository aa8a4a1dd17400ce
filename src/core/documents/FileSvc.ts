import { singleton } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { DOC_URL_SEP } from '@client/contract/documents';
import { files } from '@client/platform/files';
import { saveToAlbum } from '@client/vek-component/image/saveToAlbum';

let made = 0;

/** A unique file name, with the extension by which the album distinguishes images from videos. */
function nameOf(url: string, ending: string): string {
  made += 1;
  const given = /\.(jpe?g|png|gif|webp|mp4|mov)(?:$|[?#])/i.exec(url)?.[1];
  return `${Date.now()}_${made}.${given ?? ending}`;
}

/** Downloads the service's images and videos to this device. An error's `message` can be shown to the user. */
@singleton()
export class FileSvc {
  /** The URI of the downloaded file, or undefined if the download fails. */
  async downLoadImage(url: string, fileName: string): Promise<string | undefined> {
    try {
      return await files.download(url, fileName);
    } catch (error) {
      kwlog(`downLoadImage error: ${error}`);
      return undefined;
    }
  }

  saveImage(url: string): Promise<void> {
    return this.save([url], 'jpg');
  }

  async saveImages(urls: string[]): Promise<void> {
    for (const url of urls) await this.saveImage(url);
  }

  saveVideo(url: string): Promise<void> {
    return this.save([url], 'mp4');
  }

  /** Uses the first of several joined URLs that responds. */
  highAvailabilityDownLoadImage(url: string): Promise<void> {
    return this.save(url.split(DOC_URL_SEP), 'jpg');
  }

  async highAvailabilityBatchDownLoadImage(urls: string[]): Promise<void> {
    for (const url of urls) await this.highAvailabilityDownLoadImage(url);
  }

  private async save(addresses: string[], ending: string): Promise<void> {
    for (const url of addresses) {
      const name = nameOf(url, ending);
      const file = await this.downLoadImage(url, name);
      if (!file) continue;
      try {
        await saveToAlbum(file, name);
      } finally {
        // The album has its own copy.
        files.remove(file).catch((error) => kwlog(`${name} not removed: ${error}`));
      }
      return;
    }
    throw new Error(i18n.t('_file.downloadFailed'));
  }
}
