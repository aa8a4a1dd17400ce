import { i18n } from '@client/base/i18n/i18n';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

interface SheetButtonsProps {
  /** Of the first button, which resets unless it says otherwise. */
  title?: string;
  onPress(): void;
  onConfirm(): void;
  disabled?: boolean;
  titleStyle?: StyleProp<TextStyle>;
  confirmTitleStyle?: StyleProp<TextStyle>;
}

/** The two buttons that end a sheet: one takes back, one confirms. */
export function SheetButtons({ title = i18n.t('reset'), ...props }: SheetButtonsProps) {
  const styles = useKitStyles(getStyles);
  return (
    <View style={styles.buttons}>
      <ActionButton
        size="large"
        title={title}
        buttonStyle={styles.reset}
        titleStyle={[styles.resetText, props.titleStyle]}
        onPress={props.onPress}
      />
      <ActionButton
        size="large"
        title={i18n.t('confirm').trim()}
        buttonStyle={styles.button}
        titleStyle={props.confirmTitleStyle}
        disabled={props.disabled}
        onPress={props.onConfirm}
      />
    </View>
  );
}

const getStyles = ({ colors }: KitTheme) =>
  StyleSheet.create({
    buttons: { flexDirection: 'row', gap: 10 },
    button: { flex: 1 },
    reset: { flex: 1, backgroundColor: colors.cancelButtonBackgroundColor },
    resetText: { color: colors.primaryInfoColor },
  });
