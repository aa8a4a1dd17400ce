/*
 * Draws a page title with a back button, pushed down by the top window inset. Colours and styles
 * come from the theme, the button's label from the texts, and a press goes back through the
 * package navigation.
 */
import { useInsets } from '@client/base/window/useInsets';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { usePackageNavigation } from '../usePackageNavigation';
import { ThrottleButton } from './ThrottleButton';

/** The header of the package's pages. */
export function NavigationHeader({ title }: { title: string }) {
  const { navigationHeader } = useTouchStickerThemedStyle().common;
  // The back button shows only an icon, so its accessible name has to come from these texts.
  const { common } = useTouchStickerConstant();
  const navigation = usePackageNavigation();
  // Applied as a margin after the theme's bar style, so it replaces a marginTop set there. An
  // inset of 44 starts the bar 44 units down.
  const { top } = useInsets();
  return (
    <View style={[navigationHeader.bar, { marginTop: top }]}>
      <EText role="heading" numberOfLines={1} style={navigationHeader.title}>
        {title}
      </EText>
      <ThrottleButton
        aria-label={common.backBtnTitle}
        hitSlop={20}
        style={navigationHeader.back}
        onPress={() => navigation.goBack()}
      >
        <IconFont name="back" size={24} color={navigationHeader.title.color} />
      </ThrottleButton>
    </View>
  );
}
