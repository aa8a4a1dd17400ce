import { useTranslation } from '@client/base/i18n/localization';
import { useGuideTargets } from '@client/vek-component/guide/useGuideTargets';
import { useNewGuide } from '@client/vek-component/guide/useNewGuide';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { useEffect, useMemo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { MyAssistantStore } from '@/pages/mine/settings/service/MyAssistantStore';
import { AssistantGuide } from './AssistantGuide';
import { FloatingButton } from './FloatingButton';

const GUIDE_WIDTH = 200;
/** How far the button rises after its guide. */
const RISE = -12;

interface AssistantButtonProps {
  store: MyAssistantStore;
  /** Its place in the column of floating buttons. */
  level: number;
}

/** Opens the assistant's page. Render it last on the home, which its guide covers. */
export function AssistantButton({ store, level }: AssistantButtonProps) {
  const { t } = useTranslation();
  const guides = useMemo(() => [{ title: t('_home.assistantGuide'), width: GUIDE_WIDTH }], [t]);
  const guider = useNewGuide({ guides, seenKey: 'assistantGuideSeen' });
  const targetRef = useGuideTargets(guider);
  const { setRender } = guider;
  useEffect(() => {
    setRender(
      () => (
        <View style={styles.copy}>
          <IconFont name="chat" size={24} color="#333333" />
        </View>
      ),
      { index: 0 },
    );
  }, [setRender]);

  const translateY = store.floatAnimatedValue.interpolate({ inputRange: [0, 1], outputRange: [0, RISE] });
  return (
    <>
      <Animated.View style={[StyleSheet.absoluteFill, styles.layer, { transform: [{ translateY }] }]}>
        <FloatingButton
          ref={targetRef(0)}
          label={t('_settings.assistant')}
          icon="chat"
          level={level}
          testID="home_assistant_btn"
          onPress={() => master_navigate('MyCustomerService')}
        />
      </Animated.View>
      <AssistantGuide guider={guider} onClose={store.handleAssistantGuideClick} />
    </>
  );
}

const styles = StyleSheet.create({
  layer: { pointerEvents: 'box-none' },
  copy: { alignItems: 'center' },
});
