/*
 * Renders the panel from which a user picks an app mode. The rows come from the fixed
 * `AppModeList`, cut down to the modes that `AppStore` grants, and a press writes the choice back
 * to that store. As an observer, the panel draws its check mark from the store's current mode and
 * keeps no selection of its own.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { AppStore } from '@/core/app/AppStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { AppModeList } from './AppModeList';

/** The mode switcher, for users with several modes. */
export const SwitchAppMode = observer(function SwitchAppMode() {
  const appStore = useGlobalData(AppStore);
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // Filtering the fixed list, not the granted modes, keeps the rows in one order and drops a
  // granted mode that has no title here.
  const offered = AppModeList.filter(({ appMode }) => appStore.accessModes.includes(appMode));
  return (
    <View style={styles.panel}>
      {offered.map(({ title, subTitle, appMode }, index) => {
        // Drives the check icon, the title's colour and the radio state together, so these can't
        // disagree.
        const isCurrent = appMode === appStore.currentMode;
        return (
          <Pressable
            key={appMode}
            accessibilityRole="radio"
            aria-checked={isCurrent}
            style={[styles.row, index > 0 && styles.line]}
            onPress={() => {
              // The panel is dismissed before the mode changes, so closing it doesn't depend on
              // what the change sets off. Pressing the current mode takes the same path and in
              // effect just closes the panel.
              modalPortal.hide();
              appStore.setCurrentAppMode(appMode);
            }}
          >
            <View style={styles.texts}>
              <EText style={[styles.title, isCurrent && styles.current]}>{title}</EText>
              <EText style={styles.subTitle}>{subTitle}</EText>
            </View>
            {isCurrent && <IconFont name="check" size={20} color={colors.navKeyInfoColor} />}
          </Pressable>
        );
      })}
    </View>
  );
});

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    panel: {
      width: 300,
      borderRadius: radius.radiusModal,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: { minHeight: 60, flexDirection: 'row', alignItems: 'center', paddingVertical: 8 },
    line: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.divideLineColor },
    texts: { flex: 1 },
    title: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    current: { color: colors.navKeyInfoColor },
    subTitle: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
