import type { ElementHandle } from 'playwright-core';
import type { ClientPage } from '../ClientPage';
import type { RouteSample } from '../routeSamples/RouteSample';

const QUIET_MS = 300;

const isInReach = (node: Node) => {
  const element = node as Element;
  const { x, y, width, height } = element.getBoundingClientRect();
  return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
};

type Field = ElementHandle<Node>;

interface InputKind {
  selector: string;
  read(field: Field): Promise<string | null>;
  change(field: Field): Promise<void>;
}

const inputKinds: Record<string, InputKind> = {
  ticked: {
    selector: '[role=checkbox]:not([aria-disabled=true])',
    read: (field) => field.getAttribute('aria-checked'),
    change: (field) => field.click(),
  },
  typed: {
    // Everything that takes text except searches.
    selector:
      'input:not([type=checkbox], [role=searchbox], [readonly], [disabled]), textarea:not([readonly])',
    read: (field) => field.inputValue(),
    change: async (field) => field.fill((await field.inputValue()) === '7' ? '8' : '7'),
  },
};

async function lastField({ page }: ClientPage, { selector }: InputKind): Promise<Field | undefined> {
  const fields = await page.locator(selector).elementHandles();
  for (const field of fields.reverse()) if (await field.evaluate(isInReach)) return field;
  return undefined;
}

/**
 * Changes a field of the open page and goes back. The change must be asked about, or be there when `reopen` has opened the
 * page again. Resolves with undefined if there is nothing to change.
 */
async function isKept(
  client: ClientPage,
  kind: InputKind,
  reopen: () => Promise<unknown>,
): Promise<boolean | undefined> {
  const field = await lastField(client, kind);
  if (!field) return undefined;
  const before = await kind.read(field);
  await kind.change(field);
  await client.settle(QUIET_MS);
  const changed = await kind.read(field).catch(() => before);
  if (changed === before) return true;

  await client.page.evaluate('history.back()');
  await client.settle(QUIET_MS);
  if (await client.page.locator('[aria-modal=true]').count()) return true;

  await reopen();
  await client.settle(QUIET_MS);
  const again = await lastField(client, kind);
  return again !== undefined && (await kind.read(again)) === changed;
}

/** Ticks a check box of a page and leaves it, then types into the page and leaves it. */
export async function leavingFaults(
  client: ClientPage,
  { mayDropTicks }: RouteSample,
  reopen: () => Promise<unknown>,
): Promise<string[]> {
  const faults: string[] = [];
  let isChanged = false;
  for (const [what, kind] of Object.entries(inputKinds)) {
    if (kind === inputKinds.ticked && mayDropTicks) continue;
    if (isChanged) {
      await client.goHome();
      await reopen();
      await client.settle(QUIET_MS);
    }
    const kept = await isKept(client, kind, reopen);
    isChanged = kept !== undefined;
    if (kept === false) faults.push(`drops what was ${what} without a question`);
  }
  return faults;
}
