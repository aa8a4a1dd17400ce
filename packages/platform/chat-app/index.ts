import { File, Paths } from 'expo-file-system';
import { ShareSheetChatApp } from './ShareSheetChatApp';
import type { ChatApp, SharedContent } from './types';

/** The cache is the only folder of the client that other apps can read. */
async function toCache(address: string, index: number): Promise<string> {
  if (address.startsWith('data:')) return address;
  const target = new File(Paths.cache, `shared_${index + 1}.jpg`);
  if (/^https?:/i.test(address)) await File.downloadFileAsync(address, target, { idempotent: true });
  else
    await new File(address.startsWith('/') ? `file://${address}` : address).copy(target, { overwrite: true });
  return target.uri;
}

async function openShareSheet({ title, text, url, images = [] }: SharedContent): Promise<void> {
  const { default: Share } = await import('react-native-share');
  await Share.open({
    title,
    message: [title, text, url].filter(Boolean).join('\n') || undefined,
    ...(images.length > 0 && { urls: await Promise.all(images.map(toCache)), type: 'image/*' }),
    useInternalStorage: true,
    failOnCancel: true,
  });
}

export const chatApp: ChatApp = new ShareSheetChatApp(openShareSheet);
