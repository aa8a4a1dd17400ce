import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { keptPasswords } from './keptPasswords';

export interface BiometryConfig {
  isOpenBiometry: boolean;
  /** The account has a password. */
  hasPwd: boolean;
  /** Sent as the login password after a successful check. */
  password?: string;
  /** How many more times the home screen may offer biometric login. */
  notiTimes: number;
}

export interface BiometryInfo {
  /** Mobile number of the account last used. */
  account?: string;
  /** What the device offers, or why it offers nothing. */
  biometryType?: string;
  configByUser: Record<string, BiometryConfig>;
}

export const defaultBiometryConfig: BiometryConfig = { isOpenBiometry: false, hasPwd: false, notiTimes: 3 };

const key = 'biometryInfo';

/** Drops undefined fields, so that they keep their value in a merge. */
const present = <Part extends object>(part: Part) =>
  Object.fromEntries(Object.entries(part).filter(([, value]) => value !== undefined)) as Part;

/** Biometric login settings of this device. Independent of sessions, because the login page reads them. */
class Biometry {
  @observable.ref info: BiometryInfo = { configByUser: {} };
  /** Resolves when the stored settings have loaded. */
  readonly loaded: Promise<void>;
  /** Changes made before loading finished. They are reapplied to the stored settings. */
  private early?: (() => void)[] = [];

  constructor() {
    makeObservable(this);
    this.loaded = this.load();
  }

  set(part: Partial<Omit<BiometryInfo, 'configByUser'>>) {
    this.change((info) => ({ ...info, ...present(part) }));
  }

  setConfig(account: string, part: Partial<BiometryConfig>) {
    this.change(({ configByUser, ...info }) => {
      const config = { ...defaultBiometryConfig, ...configByUser[account], ...present(part) };
      return { ...info, configByUser: { ...configByUser, [account]: config } };
    });
    if (part.password !== undefined) keptPasswords.set(account, part.password);
  }

  remove(account: string) {
    this.change(({ configByUser: { [account]: _, ...configByUser }, ...info }) => ({
      ...info,
      configByUser,
    }));
    keptPasswords.set(account, undefined);
  }

  private change(step: (info: BiometryInfo) => BiometryInfo) {
    const run = action(() => {
      this.info = step(this.info);
    });
    run();
    this.early?.push(run);
    this.keep();
  }

  private async load() {
    const kept = await loadStored(key, recordOf<BiometryInfo>({ configByUser: recordOf() }));
    const configs = await Promise.all(
      Object.entries(kept?.configByUser ?? {}).map(
        async ([account, config]) =>
          [account, { ...config, password: await keptPasswords.get(account) }] as const,
      ),
    );
    runInAction(() => {
      this.info = { ...kept, configByUser: Object.fromEntries(configs) };
      for (const run of this.early ?? []) run();
      this.early = undefined;
    });
  }

  private async keep() {
    await this.loaded;
    const configByUser = Object.fromEntries(
      Object.entries(this.info.configByUser).map(([account, { password, ...config }]) => [account, config]),
    );
    // Not awaited; a failure is logged.
    localStorage.save({ key, data: { ...this.info, configByUser } });
  }
}

export const biometry = new Biometry();
