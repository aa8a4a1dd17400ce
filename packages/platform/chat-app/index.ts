/*
 * Shares content through the native share sheet. Images and a document first pass through
 * `toCache`, which gives the sheet addresses that other apps can open. Title, text and link are
 * joined into one message, without the empty ones.
 */
import { File, Paths } from 'expo-file-system';
import { ShareSheetChatApp } from './ShareSheetChatApp';
import type { ChatApp, SharedContent } from './types';

/** The cache is the only folder of the client that other apps can read. */
async function toCache(address: string, name: string): Promise<string> {
  if (address.startsWith('data:')) return address;
  const target = new File(Paths.cache, name);
  // Names such as `shared_1.jpg` recur with each share, so both the download and the copy must
  // replace an existing file.
  if (/^https?:/i.test(address)) await File.downloadFileAsync(address, target, { idempotent: true });
  else
    await new File(address.startsWith('/') ? `file://${address}` : address).copy(target, { overwrite: true });
  return target.uri;
}

async function openShareSheet({ title, text, url, images = [], file }: SharedContent): Promise<void> {
  const { default: Share } = await import('react-native-share');
  // The document's spread comes after that of the images, so its `type` wins if both are present.
  // With `failOnCancel`, closing the sheet rejects.
  await Share.open({
    title,
    message: [title, text, url].filter(Boolean).join('\n') || undefined,
    ...(images.length > 0 && {
      urls: await Promise.all(images.map((image, index) => toCache(image, `shared_${index + 1}.jpg`))),
      type: 'image/*',
    }),
    ...(file && { url: await toCache(file.uri, file.name), type: file.type }),
    useInternalStorage: true,
    failOnCancel: true,
  });
}

export const chatApp: ChatApp = new ShareSheetChatApp(openShareSheet);
