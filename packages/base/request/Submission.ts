import { RESUBMITTED } from '@client/contract/bills';
import { alertHelper } from '../dialogs/alertHelper';
import { randomUuid } from '../util/randomUuid';
import { KWError } from './KWError';

/** The service holds this submission already: an earlier response was lost. */
export const isStoredAlready = (error: unknown): error is KWError =>
  error instanceof KWError && error.msgId === RESUBMITTED;

/** Sends a request under the same key until it is stored, so that a repeated one is not booked twice. */
export class Submission {
  /** Store it with a form's draft, so that the restored form is the same submission. */
  hashkey = randomUuid();

  /** If an earlier response was lost and the service holds the data already, the user is told so. */
  async send<Answer>(request: (hashkey: string) => Promise<Answer>): Promise<Answer | undefined> {
    const answer = await request(this.hashkey).catch((error) => {
      if (!isStoredAlready(error)) throw error;
      alertHelper.alert(error);
      return undefined;
    });
    this.hashkey = randomUuid();
    return answer;
  }
}
