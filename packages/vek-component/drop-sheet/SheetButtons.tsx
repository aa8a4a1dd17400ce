import { i18n } from '@client/base/i18n/i18n';
import { sharedSize } from '@client/base/theme/fitText';
import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import { fontScaleUtil } from '../text/fontScaleUtil';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

interface SheetButtonsProps {
  /** Title of the first button. Defaults to "reset". */
  title?: string;
  onPress(): void;
  onConfirm(): void;
  disabled?: boolean;
  titleStyle?: StyleProp<TextStyle>;
  confirmTitleStyle?: StyleProp<TextStyle>;
}

const GAP = 10;
/** Kept free beside a title. The buttons' padding is smaller, because the title's width is only estimated. */
const MARGIN = 12;
const PADDING = 4;
const SIZES = [16, 15];

/** The reset and confirm buttons at the bottom of a sheet. */
export function SheetButtons({ title = i18n.t('reset'), ...props }: SheetButtonsProps) {
  const styles = useKitStyles(getStyles);
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  const confirm = i18n.t('confirm').trim();
  const scale = fontScaleUtil.withSettingsFont(1);
  const room = (width - GAP) / 2 - 2 * MARGIN;
  // The buttons apply the font scale themselves.
  const size = { fontSize: (sharedSize([title, confirm], room, SIZES, scale) ?? 13) / scale };
  return (
    <View style={styles.buttons} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <ActionButton
        size="large"
        title={title}
        buttonStyle={styles.reset}
        titleStyle={[styles.resetText, size, props.titleStyle]}
        onPress={props.onPress}
      />
      <ActionButton
        size="large"
        title={confirm}
        buttonStyle={styles.button}
        titleStyle={[size, props.confirmTitleStyle]}
        disabled={props.disabled}
        onPress={props.onConfirm}
      />
    </View>
  );
}

const getStyles = ({ colors }: KitTheme) =>
  StyleSheet.create({
    buttons: { flexDirection: 'row', gap: GAP },
    button: { flex: 1, paddingHorizontal: PADDING },
    reset: { flex: 1, paddingHorizontal: PADDING, backgroundColor: colors.cancelButtonBackgroundColor },
    resetText: { color: colors.primaryInfoColor },
  });
