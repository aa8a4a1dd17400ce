import { container } from '@client/base/container/storeContainer';
import { type Layer, layers } from '@client/base/dialogs/layers';
import { toastMessage } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import type { LogisticsBill } from '@client/contract/logistics';
import type { Operation } from '@client/contract/operation';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { act, screen, waitFor } from '@testing-library/react-native';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { RouteName } from '@/core/navigation/RouteParamList';
import { UserStore } from '@/core/session/UserStore';
import type { Bill, BillKind } from '../../../local-server/book/Bill';
import type { ReceivedCall } from '../../../local-server/core/http';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { TestShop } from '../../../local-server/TestShop';
import { logIn } from './logIn';
import { pressShownText, pressText } from './pressText';
import { currentRoute, killAndRelaunch, renderPage } from './renderPage';

/** One attempt and its two retries. */
const ATTEMPTS = 3;

/** A form, how a user gets from its opening to a saved document, and that document. */
export interface SavingForm {
  route: RouteName;
  /** The route's parameters. Runs before the app starts, so it can add data, too. */
  params?(shop: TestShop): object;
  /** Fills in what the parameters do not set. */
  fill?(shop: TestShop): Promise<unknown>;
  /** The buttons that lead from the complete form to the request. */
  buttons: readonly (string | RegExp)[];
  save: Pick<Operation, 'id'>;
  /** The kind of bill, or how to find the documents that are no bills. */
  kind: BillKind | ((shop: TestShop) => readonly { id: string }[]);
  /** What the document must have. */
  saved: Partial<Bill> | Partial<LogisticsBill>;
  /** Only for forms that store a draft: texts that the complete draft contains. */
  draft?: readonly string[];
  /** The message of the repeated save, if it is neither refused by its `hashkey` nor finished. */
  repeated?: RegExp;
  /** Only for a document that is made from another one: what a colleague does to that one while the form is open. */
  changeSource?(shop: TestShop): unknown;
}

const goTo = (route: RouteName, params?: object) =>
  act(async () => (masterNavigator.navigate as (name: RouteName, params?: object) => void)(route, params));

/** Empty if the form sends none. */
const hashkeyOf = ({ params }: ReceivedCall) => JSON.stringify(params).match(/"hashkey":"([^"]+)/)?.[1] ?? '';

/** Waits until no loading toast blocks the page. */
const idle = () => waitFor(() => expect(toastMessage.getSnapshot()?.blocking ?? false).toBe(false));

/** Presses each button twice. Skips the first ones if an earlier attempt has already passed them. */
async function pressThrough(buttons: SavingForm['buttons'], isDone: () => boolean) {
  await waitFor(() => expect(buttons.some((text) => screen.queryAllByText(text).length)).toBe(true));
  const first = buttons.findIndex((text) => screen.queryAllByText(text).length);
  for (const text of buttons.slice(first)) {
    await waitFor(() => expect(isDone() || screen.queryAllByText(text).length > 0).toBe(true));
    await idle();
    for (const _ of [1, 2]) {
      if (isDone()) return;
      if (screen.queryAllByText(text).length) pressShownText(text);
    }
  }
}

const messageOf = ({ element }: Layer) => (element.props as { message?: string }).message ?? '';
const openMessages = () => layers.staying.map(messageOf);

/** Waits for a message and presses its button. Cancels the questions that the form has asked meanwhile. */
async function dismiss(message: RegExp, button = 'Confirm') {
  await waitFor(() => expect(openMessages()).toContainEqual(expect.stringMatching(message)));
  for (let top = layers.staying.at(-1); top; top = layers.staying.at(-1)) {
    const { id } = top;
    const isQuestion = !message.test(messageOf(top)) && screen.queryAllByText('Cancel').length > 0;
    await pressText(isQuestion ? 'Cancel' : button);
    await waitFor(() => expect(layers.getSnapshot().some((layer) => layer.id === id)).toBe(false));
  }
}

const storedDraft = (texts: readonly string[]) =>
  [...keyValueStore.values.values()].find((value) => texts.every((text) => value.includes(text)));

/** A new bill is opened without the lines that it has started with, and one that is made from another document with its id. */
async function restoreDraft({ route }: SavingForm, { id }: { id?: string }) {
  await goTo(route, id ? { id } : undefined);
  await dismiss(/unsaved|unfinished/, 'Carry on');
  await screen.findAllByTestId(/^(spu|goods)_/);
}

/** Opens the form and fills it in. `documents` returns what was saved since. */
async function openForm({ route, kind, ...form }: SavingForm) {
  let shop!: TestShop;
  const params = {};
  const service = await renderPage(route, params as never, {
    login: ENGLISH_LOGIN,
    beforeLaunch(started) {
      shop = new TestShop(started);
      Object.assign(params, form.params?.(shop));
    },
  });
  // Some documents wait for an approval.
  const allDocuments = () => (typeof kind === 'function' ? kind(shop) : shop.book.bills(kind));
  const earlier = new Set(allDocuments().map(({ id }) => id));
  const documents = () => allDocuments().filter(({ id }) => !earlier.has(id));
  await idle();
  await form.fill?.(shop);
  return { service, shop, params, documents };
}

/**
 * The app is killed, the session ends during a save, every button is pressed twice and the response to the save is
 * lost, which makes the lists load again. In the end the user has saved one document.
 */
async function saveUnderFaults(form: SavingForm): Promise<void> {
  const { route, buttons, save, draft, repeated = /already been saved/ } = form;
  const { service, shop, params, documents } = await openForm(form);
  const requests = () => service.callsOf(save);

  if (draft) {
    await waitFor(() => expect(storedDraft(draft)).toBeDefined());
    await killAndRelaunch(ENGLISH_LOGIN);
    await restoreDraft(form, params);
  }

  service.state.endSession(String(container.resolve(UserStore).user?.sessionid));
  const sessionEnded = /登录已失效|session has ended/;
  await pressThrough(buttons, () => openMessages().some((message) => sessionEnded.test(message)));
  await waitFor(() => expect(masterNavigator.knows(route)).toBe(false));
  await dismiss(sessionEnded);
  expect(documents()).toEqual([]);
  await logIn(ENGLISH_LOGIN);
  if (draft) await restoreDraft(form, params);
  else {
    await goTo(route, params);
    await idle();
    await form.fill?.(shop);
  }

  service.reset();
  service.loseAnswer(save, ATTEMPTS);
  const reloadLists = jest.fn();
  const listener = EventBus.addListener('ChangeWithoutAnswer', reloadLists);
  await pressThrough(buttons, () => requests().length > 0);
  await dismiss(/network|connect/i);
  expect(requests()).toHaveLength(ATTEMPTS);
  expect(reloadLists).toHaveBeenCalled();
  listener.remove();
  // After a kill, the restored form is recognised as the same submission.
  if (draft) expect(storedDraft([...draft, hashkeyOf(requests()[0]!)])).toBeDefined();

  // A bill form finishes an unchanged bill that is stored already, and removes its draft.
  const isFinished = () =>
    screen.queryAllByText(repeated).length > 0 ||
    currentRoute().name === 'BillSuccess' ||
    Boolean(draft && !storedDraft(draft));
  await pressThrough(buttons, isFinished);
  await waitFor(() => expect(isFinished()).toBe(true));
  expect(openMessages()).not.toContainEqual(expect.stringMatching(/changed since/));
  expect(documents()).toMatchObject([form.saved]);
}

/** The save is refused, and the user is told who was faster. */
async function saveOutdated({ buttons, changeSource, ...form }: SavingForm): Promise<void> {
  const { shop, documents } = await openForm({ buttons, ...form });
  await changeSource?.(shop);
  const before = documents().length;
  const isRefused = () => screen.queryAllByText(/ meanwhile, by /).length > 0;
  await pressThrough(buttons, isRefused);
  await waitFor(() => expect(isRefused()).toBe(true));
  expect(documents()).toHaveLength(before);
}

/** A test for each form, and one more for each that follows another document. */
export function testSaves(forms: Record<string, SavingForm>) {
  const all = Object.entries(forms);
  test.each(all)('%s: one document in spite of all faults', (_, form) => saveUnderFaults(form), 180_000);
  const following = all.filter(([, { changeSource }]) => changeSource);
  if (following.length) {
    test.each(following)('%s: refused after a change of its source', (_, form) => saveOutdated(form), 90_000);
  }
}
