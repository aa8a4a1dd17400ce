import { waitFor } from '@testing-library/react-native';
import { pressText } from './pressText';
import { currentRoute } from './renderPage';

/** Presses a form item that opens a page, and an entry of that page. */
export async function choose(item: string | RegExp, entry: string): Promise<void> {
  const { name: form } = currentRoute();
  await pressText(item);
  await waitFor(() => expect(currentRoute().name).not.toBe(form));
  await pressText(entry);
  await waitFor(() => expect(currentRoute().name).toBe(form));
}
