import { RESUBMITTED } from '@client/contract/bills';
import { alertHelper } from '../dialogs/alertHelper';
import { i18n } from '../i18n/i18n';
import { randomUuid } from '../util/randomUuid';
import { isRefusal, KWError } from './KWError';

/** The service holds this submission already: an earlier response was lost. */
export const isStoredAlready = (error: unknown): error is KWError =>
  error instanceof KWError && error.msgId === RESUBMITTED;

/** Sends a request under the same key until it is stored, so that a repeated one is not booked twice. */
export class Submission {
  /** Store it with a form's draft, so that the restored form is the same submission. */
  hashkey = randomUuid();
  /** The fields of the first attempt without a response, as text. */
  private unanswered?: string;
  /** What `begin` was called with since the key is in use. */
  private readonly sentItems = new Set<string>();

  /**
   * For forms that stay open for the next record: call it before `send` with the keys of what is sent. If none of them was
   * sent before, it is another submission, also after a lost response.
   */
  begin(items: readonly string[]): void {
    if (this.unanswered === undefined) this.sentItems.clear();
    else if (!items.some((item) => this.sentItems.has(item))) this.renew();
    for (const item of items) this.sentItems.add(item);
  }

  /**
   * `request` gets `fields` with the key. If an earlier attempt is found to be stored, the user is told so, and also that
   * it lacks what `fields` have changed since. With `follow`, a changed submission is rejected instead: `follow` makes
   * the next save an edit of the stored record.
   */
  async send<Fields extends object, Answer>(
    fields: Fields,
    request: (fields: Fields & { hashkey: string }) => Promise<Answer>,
    follow?: (stored: KWError) => void,
  ): Promise<Answer | undefined> {
    // A warning that the user has passed over is no change of the content.
    const sent = JSON.stringify(fields, (name, value) => (name === 'skipMsgIds' ? undefined : value));
    let answer: Answer | undefined;
    try {
      answer = await request({ ...fields, hashkey: this.hashkey });
    } catch (error) {
      if (!isStoredAlready(error)) {
        if (!isRefusal(error)) this.unanswered ??= sent;
        throw error;
      }
      const isChanged = this.unanswered !== undefined && this.unanswered !== sent;
      this.renew();
      if (isChanged) error.message += `\n${i18n.t(follow ? 'saveAgainForChanges' : 'laterChangesNotSaved')}`;
      if (isChanged && follow) {
        follow(error);
        throw error;
      }
      alertHelper.alert(error);
      return undefined;
    }
    this.renew();
    return answer;
  }

  private renew() {
    this.hashkey = randomUuid();
    this.unanswered = undefined;
    this.sentItems.clear();
  }
}
