/*
 * Offers the personal settings of the user store without their hidden entries, and passes changes
 * back to that store. It keeps no state of its own.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { PersonalSettingGroup } from '@/core/session/personalSettings';
import { UserStore } from '@/core/session/UserStore';

const LANGUAGE = 'language_preference';

@injectable()
export class PersonalSettingStore {
  constructor(private readonly userStore: UserStore) {}

  get groups(): PersonalSettingGroup[] {
    const groups = this.userStore.personal_setting ?? [];
    // A group whose entries are all hidden stays in the list, with empty data.
    return groups.map(({ title, data }) => ({ title, data: data.filter(({ hiden }) => !hiden) }));
  }

  /** The change holds on this device even if the request fails. */
  setSwitch(code: string, isOn: boolean): Promise<void> {
    return this.userStore.setValueByCode(code, isOn ? 1 : 0);
  }

  async chooseOption(code: string, option: string): Promise<void> {
    await this.userStore.chooseOption(code, option);
    // Runs after the option is saved, so a rejected save leaves the language as it is.
    if (code === LANGUAGE) await this.userStore.updateUserLanguage();
  }
}
