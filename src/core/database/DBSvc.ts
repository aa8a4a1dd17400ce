import { onGlobalDataClear, singleton } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import type { SyncType } from '@client/contract/baseData';
import type { DatabasePart } from '@client/platform/database/types';
import { SYNC_DB_INTERVAL } from '@/core/documents/appConstants';
import { connect, reconnect } from './connection';
import { DBConfigure } from './DBConfigure';
import { DBSyncSvc } from './DBSyncSvc';
import { within } from './newRecords';
import { singleFlight } from './singleFlight';

/** The interval after a failed sync. */
const RETRY_INTERVAL = 60_000;
/** Bills that are begun within this time share an update of the prices. */
const PRICES_FRESH_FOR = 10_000;
/** A scan waits no longer for it. */
const LONGEST_PRICE_UPDATE = 3000;

/** The local database's entry point for pages and stores. */
@singleton()
export class DBSvc {
  private run?: () => Promise<void>;
  private timer?: ReturnType<typeof setTimeout>;
  /** When the next run is due. Infinite during a run. */
  private dueAt = Number.POSITIVE_INFINITY;
  private pricesAskedAt = 0;
  /** Set during an update of the prices, unless it takes too long. Never rejects. */
  pricesUpdate?: Promise<unknown>;
  private isOver = false;

  constructor(
    private readonly config: DBConfigure,
    private readonly syncSvc: DBSyncSvc,
  ) {
    const stopListening = onGlobalDataClear(() => {
      stopListening();
      this.isOver = true;
      this.stopSync();
    });
  }

  /** Keeps the tables in sync with the server until the session ends. Called at the start of each session. */
  startSync(): void {
    this.stopSync();
    // The user may have logged out while the session was still being loaded.
    if (this.isOver) return;
    // Billing needs the database, so show the error immediately.
    connect(this.config.dbName).catch((error: Error) => alertHelper.alert(error.message));
    let runs = 0;
    let hasAll = false;
    const run = async () => {
      this.dueAt = Number.POSITIVE_INFINITY;
      const hadAll = hasAll;
      let isDone = false;
      try {
        await this.syncData();
        hasAll = true;
        isDone = true;
      } catch (error) {
        kwlog(`background sync: ${error}`);
      }
      // A device that has the data from an earlier run keeps working, so its user is not disturbed.
      const lacksData = runs === 0 && !hasAll && (await this.syncSvc.hasUnsyncedTables());
      if (this.run !== run) return;
      if (lacksData) this.offerRetry();
      runs += 1;
      // Emitted again after a failed first attempt, so that pages can load what they missed.
      if (runs === 1 || hasAll !== hadAll) EventBus.emit(EventTypes.DBSyncFirstTimeFinished);
      const pause = isDone ? SYNC_DB_INTERVAL : RETRY_INTERVAL;
      this.dueAt = Date.now() + pause;
      this.timer = setTimeout(run, pause);
    };
    this.run = run;
    run();
  }

  /** For an app that comes to the foreground, because timers rest in the background. */
  resumeSync(): void {
    if (!this.run || Date.now() < this.dueAt) return;
    clearTimeout(this.timer);
    this.updatePrices();
    this.run();
  }

  /** Fetches prices that were changed on other devices, unless that was done within `freshFor`. Waits for nothing. */
  updatePrices(freshFor = PRICES_FRESH_FOR): void {
    if (!this.run || Date.now() - this.pricesAskedAt < freshFor) return;
    this.pricesAskedAt = Date.now();
    const update = within(
      LONGEST_PRICE_UPDATE,
      this.syncSvc
        .syncDataWithTypes(this.config.priceTables)
        .catch((error) => kwlog(`update of prices: ${error}`)),
    ).finally(() => {
      if (this.pricesUpdate === update) this.pricesUpdate = undefined;
    });
    this.pricesUpdate = update;
  }

  private offerRetry(): void {
    const retry = () => this.startSync();
    alertHelper.alertConfirm(i18n.t('localDataFailed'), retry, undefined, { confirmTitle: i18n.t('retry') });
  }

  stopSync(): void {
    this.run = undefined;
    clearTimeout(this.timer);
  }

  /** Reopens the file of the session's account set. */
  async configureDB(): Promise<void> {
    const name = this.config.dbName;
    await singleFlight(`configure ${name}`, () => reconnect(name));
  }

  /** While logged out, the path for the most recently used account set. */
  async dbFilePath(): Promise<string> {
    const { databaseFiles } = await import('@client/platform/database');
    return databaseFiles.pathOf(this.config.dbName || databaseFiles.newest() || '');
  }

  /** The contents of that file and its companion files. Empty if nobody has logged in on this device. */
  async readFiles(): Promise<DatabasePart[]> {
    const { databaseFiles } = await import('@client/platform/database');
    const name = this.config.dbName || databaseFiles.newest();
    return name ? databaseFiles.read(name) : [];
  }

  syncDataWithTypes(types: readonly SyncType[], clear = false): Promise<void> {
    return this.syncSvc.syncDataWithTypes(types, clear);
  }

  syncDataWithType(type: SyncType, clear = false): Promise<void> {
    return this.syncSvc.syncDataWithType(type, clear);
  }

  syncData(clear = false): Promise<void> {
    return this.syncSvc.syncData(clear);
  }

  clearData(): Promise<void> {
    return this.syncSvc.clearData();
  }
}
