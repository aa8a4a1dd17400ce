import { singleton } from '@client/base/container/storeContainer';
import type { SyncType } from '@client/contract/baseData';
import { databaseFiles } from '@client/platform/database';
import { notWritten } from '@/core/notWritten';
import { reconnect } from './connection';
import { DBConfigure } from './DBConfigure';
import { singleFlight } from './singleFlight';

/** The local database as pages and stores hold it. */
@singleton()
export class DBSvc {
  constructor(private readonly config: DBConfigure) {}

  /** Opens the file of the session's account set anew. */
  async configureDB(): Promise<void> {
    const name = this.config.dbName;
    await singleFlight(`configure ${name}`, () => reconnect(name));
  }

  async dbFilePath(): Promise<string> {
    return databaseFiles.pathOf(this.config.dbName);
  }

  async syncDataWithTypes(_types: readonly SyncType[], _clear = false): Promise<void> {
    notWritten('syncDataWithTypes');
  }

  async syncDataWithType(_type: SyncType, _clear = false): Promise<void> {
    notWritten('syncDataWithType');
  }

  async syncData(_clear = false): Promise<void> {
    notWritten('syncData');
  }

  async clearData(): Promise<void> {
    notWritten('clearData');
  }
}
