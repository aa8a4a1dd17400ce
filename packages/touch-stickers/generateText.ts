import type { SSEConfig } from './contract/records';

const dataOf = (event: string): string =>
  event
    .split('\n')
    .filter((line) => line.startsWith('data:'))
    .map((line) => line.slice('data:'.length).replace(/^ /, ''))
    .join('\n');

/** The text of the complete events in a stream so far. An event with several lines of data holds line breaks. */
export const textOf = (stream: string): string =>
  stream.replaceAll('\r\n', '\n').split('\n\n').slice(0, -1).map(dataOf).join('');

interface Listeners {
  /** Called with the whole text so far. */
  onText(text: string): void;
  onEnd(error?: Error): void;
}

/** Reads generated text from a stream of events. Returns the function that ends it. */
export function generateText({ url, headers = {} }: SSEConfig, { onText, onEnd }: Listeners): () => void {
  // React Native's `fetch` delivers a response only as a whole.
  const request = new XMLHttpRequest();
  request.open('GET', url);
  for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
  request.onprogress = () => onText(textOf(request.responseText));
  request.onload = () => {
    if (request.status >= 400) return onEnd(new Error(`HTTP ${request.status}`));
    onText(textOf(`${request.responseText}\n\n`));
    onEnd();
  };
  request.onerror = () => onEnd(new Error(`no connection to ${url}`));
  request.send();
  return () => request.abort();
}
