/*
 * Checks the printer's firmware through the service and runs the upgrade, either after a question
 * to the user or directly. Both ways share one check and one upgrade method. During the transfer,
 * progress events set the two observables that the dialog needs.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { FirmwareCheck } from '@client/contract/printers';
import { toError } from '@client/platform/crash-report/toError';
import { Emitter } from '@client/platform/Emitter';
import { action, makeObservable, observable } from 'mobx';
import { Constants } from '../sdk/constants';
import type { ProgressEmitter } from '../sdk/firmware/transferFirmware';
import { mustUnpairAfterUpgrade } from '../service/modelRules';
import type { PrintBleSvc } from '../service/PrintBleSvc';
import { tell } from './notices';

/**
 * `Number` matters for a flag that comes as text: "0" alone would be truthy. A flag without an
 * address counts as no upgrade.
 */
const hasUpgrade = ({ upgradeFlag, upgradeUrl }: FirmwareCheck) => Boolean(Number(upgradeFlag) && upgradeUrl);

/** Checks and upgrades the matched printer's firmware for the scan screen. */
export class FirmwareStore {
  /** The progress dialog is shown. */
  @observable modalShow = false;
  /** From 0 to 1. */
  @observable updateProgress = 0;

  constructor(private readonly service: PrintBleSvc) {
    makeObservable(this);
  }

  /** Checks, and asks before upgrading. */
  async handleFirmwareUpgrade(): Promise<void> {
    // Without a model nothing can be checked, which is not the same as having the newest firmware.
    if (!this.service.getUserSelectedPrinterTypeId()) return tell(i18n.t('_print.connect.noPrinter'));
    const result = await this.check();
    // The check has already shown its failure, so nothing is added here.
    if (!result) return;
    if (!hasUpgrade(result)) return tell(i18n.t('_print.firmware.upToDate'));
    const upgrade = () => void this.onEnsureFirewareUpgrade(result);
    alertHelper.alertConfirm(i18n.t('_print.firmware.warning'), upgrade, undefined, {
      title: i18n.t('_print.notice'),
    });
  }

  /** Checks and upgrades without a question. Only a failure is shown. */
  async firmwareUpgrade(): Promise<void> {
    const result = await this.check();
    // A printer that is up to date passes without a message.
    if (result && hasUpgrade(result)) await this.onEnsureFirewareUpgrade(result, true);
  }

  async onEnsureFirewareUpgrade({ name, upgradeUrl = '' }: FirmwareCheck, silent = false): Promise<void> {
    // `modalShow` doubles as the lock: it is set before the first await, so a second call returns
    // while an upgrade runs.
    if (this.modalShow) return;
    const emitter: ProgressEmitter = new Emitter();
    // Added before the transfer starts, so that no early step is missed.
    emitter.addListener(Constants.SYNC_FIRMWARE_UPGRADE_PROGRESS, (fraction) => this.show(true, fraction));
    this.show(true, 0);
    try {
      await this.service.upgradeFirmware(name, upgradeUrl, emitter);
      const mustUnpair = mustUnpairAfterUpgrade(this.service.getUserSelectedPrinterTypeId());
      if (!silent) tell(i18n.t(mustUnpair ? '_print.firmware.doneForget' : '_print.firmware.done'));
    } catch (error) {
      tell(toError(error).message);
    } finally {
      // Runs after a failure too, which closes the dialog and lets the next upgrade start from 0.
      this.show(false, 0);
    }
  }

  private async check(): Promise<FirmwareCheck | undefined> {
    const failure = ({ message }: Error) => tell(message);
    return (await runWithLoading(() => this.service.checkFirmwareUpgrade(), { failure })).value;
  }

  @action private show(modalShow: boolean, updateProgress: number): void {
    this.modalShow = modalShow;
    this.updateProgress = updateProgress;
  }
}
