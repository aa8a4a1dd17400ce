/*
 * Draws a rounded square in the theme's colours, or the caller's, and writes at most two
 * characters taken from a name in its middle.
 */
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';

interface CustomerAvatarProps {
  name?: string;
  size?: number;
  bgColor?: string;
  titleColor?: string;
}

/**
 * A name counts as spelled if it starts with a letter in the range and holds no character from
 * U+3000 to U+D7FF, such as Chinese ones. Only its first two runs of letters matter: "Ann Lee"
 * gives "AL" and "Ann" gives "A". Other names keep their end, so "12345" gives "45" and an empty
 * name gives an empty text.
 */
function lettersOf(name: string): string {
  const [first = '', second = ''] = /^[A-Za-zÀ-ӿ]/.test(name) ? (name.match(/[A-Za-zÀ-ӿ]+/g) ?? []) : [];
  const isSpelled = first !== '' && !/[\u3000-\ud7ff]/.test(name);
  return isSpelled ? `${first.charAt(0)}${second.charAt(0)}`.toUpperCase() : name.slice(-2);
}

/** A square with the last two characters of a name, or with the initials of a Latin or Cyrillic one. */
export function CustomerAvatar({ name, size = 40, bgColor, titleColor }: CustomerAvatarProps) {
  const { colors, radius } = useTheme();
  return (
    <View
      style={[
        styles.badge,
        {
          width: size,
          height: size,
          borderRadius: radius.radiusXs,
          backgroundColor: bgColor ?? colors.primaryThemeColor,
        },
      ]}
    >
      <EText
        disableScale
        numberOfLines={1}
        style={{ fontSize: 0.35 * size, fontWeight: '600', color: titleColor ?? colors.depthBgInfoColor }}
      >
        {lettersOf(String(name ?? ''))}
      </EText>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
