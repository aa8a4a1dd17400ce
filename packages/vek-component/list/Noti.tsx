import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

/** A one-line warning above a list. */
export function Noti({ text, style }: { text: string; style?: StyleProp<ViewStyle> }) {
  const styles = useKitStyles(getStyles);
  return (
    <View role="alert" style={[styles.notice, style]}>
      <IconFont name="warning" size={16} color={styles.text.color} />
      <EText style={styles.text}>{text}</EText>
    </View>
  );
}

const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    notice: {
      minHeight: 32,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      paddingHorizontal: 10,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.orangeColor,
    },
    text: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.depthBgInfoColor },
  });
