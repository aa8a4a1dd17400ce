import { useGlobalData } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useEffect, useState } from 'react';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';

/** For a page that reads the local tables: calls `reload` when their first sync ends. Returns whether it is running. */
export function useFirstSync(reload: () => void): boolean {
  const sync = useGlobalData(DBSyncSvc);
  const [state, setState] = useState<'unknown' | 'running' | 'over'>('unknown');

  useEffect(() => {
    sync.hasUnsyncedTables().then((isRunning) => {
      if (isRunning) setState((known) => (known === 'over' ? known : 'running'));
    });
  }, [sync]);
  useEvent(EventBus, EventTypes.DBSyncFirstTimeFinished, () => {
    setState('over');
    reload();
  });
  return state === 'running';
}
