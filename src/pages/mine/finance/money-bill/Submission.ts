import { alertHelper } from '@client/base/dialogs/alertHelper';
import { isStoredAlready, newHashKey } from '@/billing/save/BillSaver';
import type { UserStore } from '@/core/session/UserStore';

/** Sends one form's bill under the same key until it is stored, so that a repeated save is not booked twice. */
export class Submission {
  private hashkey?: string;

  constructor(private readonly userStore: UserStore) {}

  /** If an earlier response was lost and the service holds the bill already, the user is told so. */
  async send<Answer>(request: (hashkey: string) => Promise<Answer>): Promise<Answer | undefined> {
    this.hashkey ??= newHashKey(this.userStore.getUserIdentifier());
    const answer = await request(this.hashkey).catch((error) => {
      if (!isStoredAlready(error)) throw error;
      alertHelper.alert(error);
      return undefined;
    });
    this.hashkey = undefined;
    return answer;
  }
}
