/*
 * Shows a round picture, or an icon on a coloured disc if there is no address or loading failed.
 * The size comes from the font setting and can be overridden by the caller's style, which applies
 * to both variants. The wrapper is a Pressable in both cases, but without a click handler it is
 * disabled and hidden from accessibility as a button.
 */
import { KWImage } from '@client/ui/image/KWImage';
import { useState } from 'react';
import {
  type ImageStyle,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
} from 'react-native';
import { IconFont } from '../icon/IconFont';
import { fontScaleUtil } from '../text/fontScaleUtil';
import { useKitTheme } from '../theme/useKitTheme';

interface UserAvatarProps
  extends Pick<PressableProps, 'style' | 'testID' | 'accessibilityLabel' | 'hitSlop'> {
  uri?: string;
  /** The icon that replaces a missing or failed image. */
  placeholder?: 'shop' | 'customer';
  imageStyle?: StyleProp<ImageStyle>;
  onClick?(): void;
}

/** A round image. A button if `onClick` is set. */
export function UserAvatar({
  uri,
  placeholder = 'shop',
  imageStyle,
  onClick,
  ...pressable
}: UserAvatarProps) {
  const { colors } = useKitTheme();
  // Holds the address that failed, so another `uri` is tried at once.
  const [failed, setFailed] = useState<string>();
  const side = fontScaleUtil.withSettingsFont(27);
  // Flattened because the icon's size is read from the final width: 50 gives an icon of 30. The
  // width therefore has to be a number, not a percentage. The radius follows the default side, so
  // a larger `imageStyle` needs its own.
  const shape = StyleSheet.flatten([{ width: side, height: side, borderRadius: side / 2 }, imageStyle]);

  const picture =
    uri && uri !== failed ? (
      <KWImage source={uri} style={shape} onError={() => setFailed(uri)} />
    ) : (
      <View style={[styles.placeholder, { backgroundColor: colors.lightOrangeBackgColor }, shape]}>
        <IconFont name={placeholder} size={0.6 * Number(shape.width)} color={colors.navKeyInfoColor} />
      </View>
    );
  const hasAction = onClick !== undefined;
  return (
    <Pressable
      hitSlop={10}
      {...pressable}
      accessible={hasAction}
      accessibilityRole={hasAction ? 'button' : undefined}
      accessibilityLabel={hasAction ? pressable.accessibilityLabel : undefined}
      disabled={!hasAction}
      onPress={onClick}
    >
      {picture}
    </Pressable>
  );
}

const styles = StyleSheet.create({ placeholder: { alignItems: 'center', justifyContent: 'center' } });
