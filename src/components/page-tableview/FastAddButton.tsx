import { useTranslation } from '@client/base/i18n/localization';
import { isDuoHardware } from '@client/base/window/duoHardware';
import { useScreenKeyboardOpen } from '@client/base/window/pageSize';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** In rem units, like the constants below. */
export const FAST_ADD_BTN_SIZE = 55;
export const FAST_ADD_BTN_BOX = 59;
/** Reserved below the last row, so that the button never covers it. */
export const FAST_ADD_BTN_RESERVED_HEIGHT = 170;

/** A foldable's screen width changes while the app runs, so there the button is not scaled with it. */
const sizeOf = (size: number, { remStyle }: Theme) => (isDuoHardware() ? size : remStyle(size));

interface FastAddButtonProps {
  onPress(): void;
  testID?: string;
}

/** The floating button that adds a record to a list. Above an on-screen keyboard it would cover the few rows left. */
export function FastAddButton({ onPress, testID }: FastAddButtonProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const theme = useTheme();
  if (useScreenKeyboardOpen()) return null;
  return (
    <Pressable role="button" aria-label={t('add')} style={styles.box} testID={testID} onPress={onPress}>
      <View style={styles.inner}>
        <View style={styles.circle}>
          <IconFont
            name="add"
            size={sizeOf(FAST_ADD_BTN_SIZE, theme) / 2}
            color={theme.colors.depthBgInfoColor}
          />
        </View>
      </View>
    </Pressable>
  );
}

const getStyles = (theme: Theme) => {
  const { colors } = theme;
  const size = sizeOf(FAST_ADD_BTN_SIZE, theme);
  const box = sizeOf(FAST_ADD_BTN_BOX, theme);
  return StyleSheet.create({
    box: { position: 'absolute', right: 18, bottom: 109, width: box, height: box },
    inner: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    circle: {
      width: size,
      height: size,
      borderRadius: size / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.primaryThemeColor,
      boxShadow: `0 2px 8px ${colors.borderShadowColor}`,
    },
  });
};
