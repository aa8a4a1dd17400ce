import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';

interface CustomerAvatarProps {
  name?: string;
  size?: number;
  bgColor?: string;
  titleColor?: string;
}

/** A square with the last two characters of a name. */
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
        {String(name ?? '').slice(-2)}
      </EText>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
