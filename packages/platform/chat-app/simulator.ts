/*
 * Stands in for the chat app and records in memory what is shared or opened. The share and launch
 * methods pass through `keep`, which either throws the configured failure or appends to one of
 * three lists. Login and the installed check return the fields as they are at the time of the
 * call, so a test can change them between steps.
 */
import {
  CHAT_APP_SUCCESS,
  type ChatApp,
  type ChatAppAnswer,
  type MiniProgram,
  type MiniProgramCard,
  type SharedContent,
  type ShareTarget,
} from './types';

interface Share {
  content: SharedContent;
  targets: readonly number[];
}

/** A phone with the chat app installed. A test sets its user and failures. */
class ChatAppSimulator implements ChatApp {
  installed = true;
  opensCards = true;
  answer: ChatAppAnswer = {
    code: CHAT_APP_SUCCESS,
    user: { unionid: 'union-1', openid: 'open-1', name: 'Anna' },
  };
  /** If set, every share or open call fails with this error. */
  failure?: unknown;
  /**
   * Each entry holds a list of targets, so `share` and `shareBoard` record the same shape.
   */
  readonly shares: Share[] = [];
  readonly cards: MiniProgramCard[] = [];
  readonly launched: MiniProgram[] = [];
  setUp?: { appKey: string; channel: string };

  initAfterAgreePrivacyAgreement(appKey: string, channel: string) {
    this.setUp = { appKey, channel };
  }

  isInstalled = async () => this.installed;
  authorise = async () => this.answer;

  async share(content: SharedContent, target: ShareTarget) {
    this.keep(this.shares, { content, targets: [target] });
  }

  async shareBoard(content: SharedContent, targets: readonly number[]) {
    this.keep(this.shares, { content, targets });
  }

  async shareMiniProgram(card: MiniProgramCard) {
    this.keep(this.cards, card);
  }

  async launchMiniProgram(program: MiniProgram) {
    this.keep(this.launched, program);
  }

  /** Restores the initial state. */
  reset() {
    this.installed = true;
    this.opensCards = true;
    this.failure = undefined;
    // Emptying the arrays in place keeps references that a test already holds valid.
    for (const list of [this.shares, this.cards, this.launched]) list.length = 0;
  }

  /**
   * Throws before adding, so a failed call leaves no record. Its callers are async, which turns
   * the throw into a rejection.
   */
  private keep<Item>(list: Item[], item: Item) {
    // Compared with undefined, so even null or an empty string counts as a failure.
    if (this.failure !== undefined) throw this.failure;
    list.push(item);
  }
}

export const chatApp = new ChatAppSimulator();
