import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface GoodsBarButtonProps {
  icon: GlyphName;
  title: string;
  onPress?(): void;
  testID?: string;
}

/** One entry of a bill's goods bar. The entries share its width. */
export function GoodsBarButton({ icon, title, onPress, testID }: GoodsBarButtonProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role="button"
      testID={testID}
      disabled={!onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      onPress={() => onPress?.()}
    >
      <IconFont
        name={icon}
        size={28}
        color={onPress ? colors.primaryThemeColor : colors.secondaryInfoColor}
      />
      <EText numberOfLines={2} style={styles.title}>
        {title}
      </EText>
    </Pressable>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    button: { flex: 1, minHeight: 60, paddingVertical: 6, paddingHorizontal: 2, alignItems: 'center' },
    pressed: { backgroundColor: colors.unableBackgroundColor },
    title: { textAlign: 'center', fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
