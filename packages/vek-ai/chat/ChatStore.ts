import { injectable } from '@client/base/container/storeContainer';
import { type AiMessage, MessageType, type QuickAction } from '@client/contract/ai';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { fetchMessageList, getPrompt, loadConfig, saveMessage } from '../aiApi';
import { askAssistant } from './askAssistant';

const PAGE_SIZE = 20;

type Person = { userId?: Id; zrCode?: Id; shopId?: Id };

/** A message that is shown. Until the server has it, it has an id of the page. */
export interface ShownMessage extends Omit<AiMessage, 'optime'> {
  /** Why there is no answer to it. It can be sent again. */
  error?: string;
}

/** The conversation of one user with the assistant. */
@injectable()
export class ChatStore {
  /** The oldest first. */
  @observable.ref messages: readonly ShownMessage[] = [];
  @observable.ref quickActions: readonly QuickAction[] = [];
  @observable isLoaded = false;
  @observable private isAnswering = false;
  @observable private hasOlder = false;
  private isLoadingOlder = false;
  private numSent = 0;
  private person: Person = {};
  /** Kept in memory only. */
  private config?: Promise<{ answerUrl: string; token: string }>;

  constructor() {
    makeObservable(this);
  }

  @computed get enableSend(): boolean {
    return this.isLoaded && !this.isAnswering;
  }

  get isWaiting(): boolean {
    return this.isAnswering;
  }

  async load({ userId, zrCode, shopId }: Person): Promise<void> {
    this.person = { userId, zrCode, shopId };
    const [rows, prompts] = await Promise.all([
      this.fetchBefore(),
      // The conversation also works without suggestions.
      getPrompt(this.person).catch(() => undefined),
    ]);
    runInAction(() => {
      this.messages = rows;
      this.quickActions = prompts?.data?.rows ?? [];
      this.isLoaded = true;
    });
  }

  /** Puts the messages before the first one on top of the conversation. */
  async loadOlder(): Promise<void> {
    const [first] = this.messages;
    if (!first || !this.hasOlder || this.isLoadingOlder) return;
    this.isLoadingOlder = true;
    try {
      const rows = await this.fetchBefore(first.id);
      runInAction(() => {
        this.messages = [...rows, ...this.messages];
      });
    } finally {
      this.isLoadingOlder = false;
    }
  }

  private async fetchBefore(beforeId?: string): Promise<AiMessage[]> {
    const { data } = await fetchMessageList({
      ...this.person,
      pageSize: PAGE_SIZE,
      ...(beforeId && { beforeId }),
    });
    const rows = data?.rows ?? [];
    runInAction(() => {
      this.hasOlder = rows.length === PAGE_SIZE;
    });
    return [...rows].reverse();
  }

  /** Sends a text as it is. A failure stays with the message. */
  async send(content: string, type = MessageType.text): Promise<void> {
    if (!this.enableSend) return;
    this.numSent += 1;
    const message: ShownMessage = { id: `new${this.numSent}`, type, content, isFromSelf: 1 };
    this.add(message);
    await this.answer(message);
  }

  async retry(message: ShownMessage): Promise<void> {
    if (this.enableSend) await this.answer(message);
  }

  @action private async answer(message: ShownMessage) {
    this.isAnswering = true;
    this.replace(message.id, { ...message, error: undefined });
    let sent = message;
    try {
      // A message that the server has already is not stored again.
      if (message.id.startsWith('new')) {
        const { type, content } = message;
        const { data } = await saveMessage({ ...this.person, type, content, isFromSelf: 1 });
        sent = { ...message, id: data!.id, error: undefined };
        this.replace(message.id, sent);
      }
      const content = await askAssistant(await this.loadedConfig(), { question: message.content });
      const reply = { type: MessageType.text, content, isFromSelf: 0 } as const;
      // The answer is shown also if it can't be stored.
      const stored = await saveMessage({ ...this.person, ...reply }).catch(() => undefined);
      this.add({ id: stored?.data?.id ?? `answer to ${sent.id}`, ...reply });
    } catch (error) {
      this.replace(sent.id, { ...sent, error: (error as Error).message });
    } finally {
      runInAction(() => {
        this.isAnswering = false;
      });
    }
  }

  private loadedConfig() {
    this.config ??= loadConfig(this.person).then(
      ({ data }) => data!,
      (error) => {
        this.config = undefined;
        throw error;
      },
    );
    return this.config;
  }

  @action private add(message: ShownMessage) {
    this.messages = [...this.messages, message];
  }

  @action private replace(id: string, message: ShownMessage) {
    this.messages = this.messages.map((one) => (one.id === id ? message : one));
  }
}
