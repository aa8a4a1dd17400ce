import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { useEffect, useState } from 'react';
import { MyAssistantStore } from '@/pages/mine/settings/service/MyAssistantStore';

/** The assistant's switch as the home follows it. It is changed on another page. */
export function useAssistant(): MyAssistantStore {
  const [store] = useState(() => container.resolve(MyAssistantStore));
  const isFocused = useScreenFocus();
  useEffect(() => {
    if (isFocused) void store.loadSwitch();
  }, [store, isFocused]);
  useEvent(EventBus, EventTypes.DBSyncFirstTimeFinished, () => void store.loadSwitch());
  return store;
}
