import { useTranslation } from '@client/base/i18n/localization';
import { type GuideEntry, useNewGuide } from '@client/vek-component/guide/useNewGuide';
import { Animated, StyleSheet } from 'react-native';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { MyAssistantStore } from '@/pages/mine/settings/service/MyAssistantStore';
import { AssistantGuide } from './AssistantGuide';
import { FloatingButton, leftOfFloatingButtons } from './FloatingButton';

/** How far the button rises after its guide. */
const RISE = -12;
const NO_OVERLAY: readonly GuideEntry[] = [];

interface AssistantButtonProps {
  store: MyAssistantStore;
  /** Whether the search stands beside it. One above the other, they would cover functions on a low screen. */
  hasSearch: boolean;
}

/** Opens the assistant's page. A note beside it explains it once. */
export function AssistantButton({ store, hasSearch }: AssistantButtonProps) {
  const { t } = useTranslation();
  const { shouldShow, close } = useNewGuide({ guides: NO_OVERLAY, seenKey: 'assistantGuideSeen' });
  const translateY = store.floatAnimatedValue.interpolate({ inputRange: [0, 1], outputRange: [0, RISE] });

  function closeGuide() {
    close();
    store.handleAssistantGuideClick();
  }

  function open() {
    if (shouldShow) close();
    master_navigate('MyCustomerService');
  }

  return (
    <Animated.View
      style={[
        StyleSheet.absoluteFill,
        styles.layer,
        hasSearch && leftOfFloatingButtons,
        { transform: [{ translateY }] },
      ]}
    >
      <FloatingButton
        label={t('_settings.assistant')}
        icon="chat"
        level={0}
        testID="home_assistant_btn"
        onPress={open}
      />
      {shouldShow && <AssistantGuide onPress={closeGuide} />}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ layer: { pointerEvents: 'box-none' } });
