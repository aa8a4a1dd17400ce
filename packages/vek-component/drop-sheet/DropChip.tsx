import type { ReactNode, Ref } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type View,
  type ViewStyle,
} from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import { fontScaleUtil } from '../text/fontScaleUtil';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';

interface DropChipProps {
  children: string;
  onPress(): void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  icon?: ReactNode;
  testID?: string;
  ref?: Ref<View>;
}

/** Shows the current choice. A press opens the sheet to change it. */
export function DropChip({ children, style, textStyle, icon, ...rest }: DropChipProps) {
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  return (
    <Pressable {...rest} role="button" hitSlop={8} style={[styles.chip, style]}>
      <EText numberOfLines={1} style={[styles.text, textStyle]}>
        {children}
      </EText>
      {icon ?? (
        <IconFont
          name="unfold"
          size={fontScaleUtil.withSettingsFont(16)}
          color={colors.secondaryInfoColor}
          style={styles.icon}
        />
      )}
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    chip: {
      minHeight: 30,
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-start',
      gap: 4,
      paddingHorizontal: 10,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    icon: { flexShrink: 0 },
    text: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
