import { singleton } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import type { SyncRow, SyncType } from '@client/contract/baseData';
import { crashReport } from '@client/platform/crash-report';
import type { Repository } from 'typeorm';
import { connect } from './connection';
import { DBApi } from './DBApi';
import { DBConfigure } from './DBConfigure';
import { LoadProgress } from './LoadProgress';
import { replaceStatements } from './replaceStatements';
import { SyncQueue } from './SyncQueue';
import { syncOneTable } from './syncOneTable';
import { noteSyncedShop, noteSyncTime, RELOADING, readSyncedShop, readSyncTime } from './syncRecords';
import { GOODS_TABLES } from './syncTables';

/** Each request costs the server and the client a fixed time, which smaller pages would add up. */
const PAGE_SIZE = 5000;

const { t } = i18n;
const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));
const clearCachePlace = () => `[${t('settings')}->${t('_setting.cacheClear')}]`;

/** Keeps the local tables in sync with the server. */
@singleton()
export class DBSyncSvc {
  readonly progress = new LoadProgress();
  private readonly syncQueues: Map<SyncType, SyncQueue>;
  /** The shop that all goods tables are known to have the rows of. */
  private shopOfGoods = '';

  constructor(
    private readonly config: DBConfigure,
    private readonly api: DBApi,
  ) {
    this.syncQueues = new Map(
      config.tableTypes.map((type) => [
        type,
        new SyncQueue(
          (clear, requestTime) => this.execSyncDataWithType(type, clear, requestTime),
          () => loganLogger.log(LogTypeEnum.DataBaseLog, `-->sync from queue: ${type}`),
        ),
      ]),
    );
  }

  /** If a sync of this table is running, another follows it. `clear` forces a full reload. */
  async syncDataWithType(type: SyncType, clear = false): Promise<void> {
    await this.queueOf(type).request(clear);
  }

  async syncDataWithTypes(types: readonly SyncType[], clear = false): Promise<void> {
    const start = Date.now();
    const seconds = () => Math.floor(Date.now() / 1000);
    kwlog(`syn time --> all syn all table start beginTime = ${seconds()}`);
    const failed = await this.failuresOf(
      types,
      (type) => this.syncDataWithType(type, clear),
      (type, error) => loganLogger.log(LogTypeEnum.CrashLog, `${type} error: ${messageOf(error)}`),
    );
    kwlog(`syn time --> all table end: ${seconds()}  diff = ${Date.now() - start}`);
    if (failed)
      throw new Error(
        failed +
          t('updateDataFailedSuffix') +
          t('syncFailedGoToPrefix') +
          clearCachePlace() +
          t('retryUpdateSuffix'),
      );
  }

  syncData(clear = false): Promise<void> {
    return this.syncDataWithTypes(this.config.tableTypes, clear);
  }

  /** Empties every table. */
  async clearData(): Promise<void> {
    const failed = await this.failuresOf(
      this.config.tableTypes,
      (type) => this.clearDataWithType(type),
      (type, error) => {
        loganLogger.log(LogTypeEnum.CrashLog, `-->clear ${type} error: ${messageOf(error)}`);
        crashReport.captureException(error, {
          fingerprint: ['database-clear-error'],
          tags: { type: 'database' },
        });
      },
    );
    if (failed)
      throw new Error(
        failed +
          t('clearDataFailedSuffix') +
          t('clearFailedGoToPrefix') +
          clearCachePlace() +
          t('retryClearingSuffix'),
      );
  }

  /** Whether any table has never been synchronised. False if the database cannot be opened. */
  async hasUnsyncedTables(): Promise<boolean> {
    const { dbName, epid, tableTypes } = this.config;
    try {
      const database = await connect(dbName);
      const times = await Promise.all(tableTypes.map((type) => readSyncTime(database, epid, type)));
      return times.some((time) => !time);
    } catch (error) {
      kwlog(`hasUnsyncedTables: ${error}`);
      return false;
    }
  }

  /** Whether the goods tables have the goods and prices of the user's shop. False until a change of shop has been loaded. */
  async hasGoodsOfShop(): Promise<boolean> {
    const { dbName, epid } = this.config;
    const shopId = this.config.shopOf('dres_style');
    if (!shopId || shopId === this.shopOfGoods) return true;
    const database = await connect(dbName);
    const held = await Promise.all(GOODS_TABLES.map((type) => readSyncedShop(database, epid, type)));
    const isOfShop = held.every((shop) => shop === shopId);
    if (isOfShop) this.shopOfGoods = shopId;
    return isOfShop;
  }

  /** The SKUs of the account set have never been synchronised. */
  async isWholeSync(): Promise<boolean> {
    try {
      const database = await connect(this.config.dbName);
      const time = await readSyncTime(database, this.config.epid, 'dres_style_detail');
      kwlog(`开始数据同步校验 ${time}`);
      return !time;
    } catch (error) {
      kwlog(`数据同步校验失败 ${error}`);
      return false;
    }
  }

  /**
   * Checks that every id that was looked up has a row. If some are missing, offers a full reload. If the user
   * accepts, resolves to false and the caller should stop.
   */
  async checkResultCoverQuery(ids: readonly unknown[], rows: readonly unknown[]): Promise<boolean> {
    if (ids.length === rows.length) return true;
    kwlog(`查询结果不完整,idArr:${ids},resultArr:${JSON.stringify(rows)}`);
    const isWanted = await new Promise<boolean>((resolve) =>
      alertHelper.alertConfirm(
        t('updateIncompleteData'),
        () => resolve(true),
        () => resolve(false),
      ),
    );
    if (!isWanted) return true;
    await runWithLoading(() => this.syncData(true));
    return false;
  }

  /** Writes server rows to the repository's table. */
  async writeTask(type: SyncType, rows: readonly SyncRow[], repository: Repository<object>): Promise<void> {
    const { entity } = this.config.tables[type];
    try {
      for (const statement of replaceStatements(type, entity, rows, this.config.insertChunk)) {
        await repository.query(statement);
      }
    } catch (error) {
      loganLogger.log(LogTypeEnum.DataBaseLog, `DataBaseLog --> ${type}:${messageOf(error)}`);
      throw error;
    }
  }

  private queueOf(type: SyncType): SyncQueue {
    const queue = this.syncQueues.get(type);
    if (!queue) throw new Error(`There is no table to synchronise for ${type}`);
    return queue;
  }

  /** Runs the task for all types concurrently. Returns the names of the tables that failed, if any. */
  private async failuresOf(
    types: readonly SyncType[],
    task: (type: SyncType) => Promise<void>,
    onFailure: (type: SyncType, error: unknown) => void,
  ): Promise<string> {
    const outcomes = await Promise.allSettled(types.map(task));
    const failed = types.filter((type, index) => {
      const outcome = outcomes[index]!;
      if (outcome.status === 'rejected') onFailure(type, outcome.reason);
      return outcome.status === 'rejected';
    });
    return failed.map((type) => this.config.tables[type]?.name ?? type).join(punctuate`、`);
  }

  private async execSyncDataWithType(type: SyncType, clear: boolean, requestTime: number): Promise<void> {
    const { entity, events } = this.config.tables[type];
    const { dbName, epid } = this.config;
    const isGoingOn = this.config.watchSession();
    const failIfOver = () => {
      if (!isGoingOn()) throw new Error(`The session ended while ${type} was loaded`);
    };
    const database = await connect(dbName);
    const shopId = this.config.shopOf(type);
    const isOfOtherShop = shopId !== '' && shopId !== (await readSyncedShop(database, epid, type));
    const lastTime = await readSyncTime(database, epid, type);
    // Recorded first, so that the next run is still a full load if this one fails.
    if (clear || isOfOtherShop) {
      await database.write(async (manager) => {
        await noteSyncTime(manager, epid, type, lastTime && !isOfOtherShop ? RELOADING : '');
        if (isOfOtherShop) await noteSyncedShop(manager, epid, type, '');
      });
    }
    if (isOfOtherShop) this.shopOfGoods = '';
    const lastSyncTime = clear || isOfOtherShop || lastTime === RELOADING ? '' : lastTime;
    // A full load may also remove rows.
    let isChanged = !lastSyncTime;
    if (!lastSyncTime) this.progress.report(type, 0);
    try {
      await syncOneTable({
        database,
        entity,
        isWhole: !lastSyncTime,
        rowsPerWrite: this.config.rowsPerWrite,
        fetchPage: async (afterKey) => {
          failIfOver();
          const { data } = await this.api.sync({ table: type, lastSyncTime, afterKey, pagesize: PAGE_SIZE });
          // If the user switched account set during the request, these rows may belong to the new one.
          failIfOver();
          if (!data) throw new Error(`The server sent no rows of ${type}`);
          return data;
        },
        writeRows: (rows, manager) => this.writeTask(type, rows, manager.getRepository(entity)),
        noteTime: async (time, manager) => {
          await noteSyncTime(manager, epid, type, time);
          if (shopId) await noteSyncedShop(manager, epid, type, shopId);
        },
        onReceive: (received, total) => {
          if (!lastSyncTime) this.progress.report(type, received, total);
        },
        onChange: () => {
          isChanged = true;
        },
      });
      loganLogger.log(
        LogTypeEnum.DataBaseLog,
        `-->synced ${type} ${Date.now() - requestTime} ms after the request`,
      );
    } finally {
      this.progress.end(type);
      if (isChanged) for (const event of events) EventBus.emit(event);
    }
  }

  private async clearDataWithType(type: SyncType): Promise<void> {
    const { entity, events } = this.config.tables[type];
    await this.queueOf(type).whenFree(async () => {
      const { dbName, epid } = this.config;
      const database = await connect(dbName);
      await database.write(async (manager) => {
        await manager.query(`DELETE FROM "${entity.tableName}"`);
        await noteSyncTime(manager, epid, type, '');
      });
    });
    for (const event of events) EventBus.emit(event);
  }
}
