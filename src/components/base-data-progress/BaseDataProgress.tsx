import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { hexToRGBA } from '@client/base/util/appUtils';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { type Theme, useTheme } from '@/theme/useTheme';

/** Clears the tab bar or a page's footer. */
const BOTTOM = 72;

/** Shows the progress of the first sync of goods and customers, without blocking the client. */
export const BaseDataProgress = observer(function BaseDataProgress() {
  const { percent } = useGlobalData(DBSyncSvc).progress;
  const { t } = useTranslation();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const styles = useMemo(() => getStyles(theme), [theme]);

  if (percent === undefined) return null;
  return (
    <View style={[styles.place, { bottom: bottom + BOTTOM }]}>
      <View
        style={styles.box}
        role="progressbar"
        aria-valuenow={percent}
        aria-label={t('localDataProgress', { percent })}
      >
        <EText style={styles.text}>{t('localDataProgress', { percent })}</EText>
        <View style={styles.track}>
          <View style={[styles.bar, { width: `${percent}%` }]} />
        </View>
      </View>
    </View>
  );
});

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    place: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
    box: {
      maxWidth: 320,
      borderRadius: radius.radiusSm,
      paddingHorizontal: 12,
      paddingVertical: 8,
      gap: 6,
      backgroundColor: hexToRGBA(colors.primaryInfoColor, 0.92),
    },
    text: { color: colors.navNormalInfoColor, fontSize: fonts.sizeAssist, textAlign: 'center' },
    track: { height: 3, borderRadius: 1.5, backgroundColor: hexToRGBA(colors.navNormalInfoColor, 0.3) },
    bar: { height: 3, borderRadius: 1.5, backgroundColor: colors.primaryThemeColor },
  });
