import type { ElementHandle } from 'playwright-core';
import type { ClientPage } from '../ClientPage';

const QUIET_MS = 300;

/** Everything that takes text except searches. */
const FIELDS =
  'input:not([type=checkbox], [role=searchbox], [readonly], [disabled]), textarea:not([readonly])';

const isInReach = (node: Node) => {
  const element = node as Element;
  const { x, y, width, height } = element.getBoundingClientRect();
  return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
};

type Field = ElementHandle<Node>;

async function lastField({ page }: ClientPage): Promise<Field | undefined> {
  const fields = await page.locator(FIELDS).elementHandles();
  for (const field of fields.reverse()) if (await field.evaluate(isInReach)) return field;
  return undefined;
}

/**
 * Types into a field of the open page and goes back. What was typed must be asked about, or be there when `reopen` has
 * opened the page again.
 */
export async function leavingFaults(client: ClientPage, reopen: () => Promise<unknown>): Promise<string[]> {
  const field = await lastField(client);
  if (!field) return [];
  const before = await field.inputValue();
  await field.fill(before === '7' ? '8' : '7');
  await client.settle(QUIET_MS);
  const typed = await field.inputValue().catch(() => before);
  if (typed === before) return [];

  await client.page.evaluate('history.back()');
  await client.settle(QUIET_MS);
  if (await client.page.locator('[aria-modal=true]').count()) return [];

  await reopen();
  await client.settle(QUIET_MS);
  const again = await (await lastField(client))?.inputValue();
  return again === typed ? [] : ['drops what was typed without a question'];
}
