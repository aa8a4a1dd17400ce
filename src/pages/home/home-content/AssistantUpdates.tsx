import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { useFocusEffect } from '@/hooks/useFocusEffect';
import type { MyAssistantStore } from '@/pages/mine/settings/service/MyAssistantStore';

/** Loads the assistant's switch, which is changed on another page. Renders nothing; see `FigureUpdates`. */
export function AssistantUpdates({ store }: { store: MyAssistantStore }) {
  const isFocused = useScreenFocus();
  useFocusEffect(isFocused, () => void store.loadSwitch());
  useEvent(EventBus, EventTypes.DBSyncFirstTimeFinished, () => void store.loadSwitch());
  return null;
}
