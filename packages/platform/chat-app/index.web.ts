/*
 * Shares content through the browser's Web Share API. Images and a document are fetched into
 * `File` objects first, since the API takes files and not addresses. If the user's press has
 * expired by then, the prepared share travels in a `PressNeededError`, to be run from a new press.
 */
import { UnavailableError } from '../unavailable';
import { ShareSheetChatApp } from './ShareSheetChatApp';
import { type ChatApp, PressNeededError, type SharedContent } from './types';

const unavailable = () => new UnavailableError('chat-app');

async function toFile(address: string, index: number): Promise<File> {
  const response = await fetch(address);
  // `fetch` also resolves on an HTTP error, whose body would otherwise be shared as a picture.
  if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
  const picture = await response.blob();
  // A blob of another type, such as a generic binary one, is labelled as JPEG.
  const type = picture.type.startsWith('image/') ? picture.type : 'image/jpeg';
  return new File([picture], `${index + 1}.${type === 'image/png' ? 'png' : 'jpg'}`, { type });
}

async function openShareSheet({ title, text, url, images = [], file }: SharedContent): Promise<void> {
  // The Web Share API is also missing on plain HTTP pages.
  if (!navigator.share) throw unavailable();
  const files = await Promise.all(images.map(toFile));
  if (file) files.push(new File([await (await fetch(file.uri)).blob()], file.name, { type: file.type }));
  const content = { title, text, url, ...(files.length > 0 && { files }) };
  // Browsers that share text may still refuse files, so only content with files needs this check.
  if (files.length > 0 && !navigator.canShare?.(content)) throw unavailable();
  const share = () => navigator.share(content);
  // User activation expires after a few seconds, and loading images may take longer.
  if (navigator.userActivation?.isActive === false) throw new PressNeededError(share);
  await share();
}

export const chatApp: ChatApp = new ShareSheetChatApp(openShareSheet);
