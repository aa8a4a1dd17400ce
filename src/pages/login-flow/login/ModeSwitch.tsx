/*
 * Renders a small button that flips the login between two application modes. The icon, the label
 * and the target of the next press derive from one value, the store's loginMode, and the observer
 * wrapper redraws the button when that value changes. A press first clears the remembered user and
 * then sets the new mode.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { AppMode } from '@client/contract/values';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet } from 'react-native';
import type { AppStore } from '@/core/app/AppStore';
import type { UserStore } from '@/core/session/UserStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface ModeSwitchProps {
  appStore: AppStore;
  userStore: UserStore;
  disabled: boolean;
}

/**
 * Enlarges the touch area beyond the drawn shape: a height of 36 plus 20 above and 30 below can be
 * touched over 86.
 */
const HIT_AREA = { top: 20, left: 20, right: 30, bottom: 30 };

/** Switches to the login of the other application: shop or extended warehouse. */
export const ModeSwitch = observer(function ModeSwitch({ appStore, userStore, disabled }: ModeSwitchProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const isWarehouse = appStore.loginMode === AppMode.WMS_PRO;

  const change = async () => {
    kwlog('切换登录模式：清除上次登录用户，防止重开APP按旧模式自动恢复');
    // Awaited so that the clearing is over before the mode changes. A failure is swallowed,
    // otherwise it would stop the switch.
    await userStore.clearLastUserMessage().catch(() => {});
    const mode = isWarehouse ? AppMode.VEK : AppMode.WMS_PRO;
    // Both modes get the same value, so the login and the running application agree after a press.
    appStore.setLoginMode(mode);
    appStore.setCurrentAppMode(mode);
  };

  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      hitSlop={HIT_AREA}
      style={styles.switch}
      onPress={change}
    >
      <IconFont name={isWarehouse ? 'shop' : 'warehouse'} size={20} color={colors.navKeyInfoColor} />
      <EText style={styles.title}>{isWarehouse ? t('shopApp') : t('warehouseApp')}</EText>
    </Pressable>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    switch: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      minHeight: 36,
      marginHorizontal: space.hSpacingSm,
      paddingHorizontal: 12,
      borderRadius: 18,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
  });
