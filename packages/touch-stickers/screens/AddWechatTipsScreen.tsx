/*
 * Shows a card over a mask that explains where two kinds of QR code can be found, with a path and
 * a tip for each. The texts come from the constants and the look from the theme, so there is no
 * state, and the only action is to close the page.
 */
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { ThrottleButton } from '../controls/ThrottleButton';
import { usePackageNavigation } from '../usePackageNavigation';

/** Where to find the QR code of a contact. */
export function AddWechatTipsScreen() {
  const styles = useTouchStickerThemedStyle().addWechatTips;
  // The QR image encodes the same path text that is printed below it, so it serves as an
  // illustration and not as a contact's code.
  const { common } = useTouchStickerConstant();
  // Only the cross goes back. The mask is a plain view, so a press beside the card does nothing
  // here.
  const navigation = usePackageNavigation();
  return (
    <View style={styles.mask}>
      <View style={styles.card}>
        <ThrottleButton
          aria-label={common.cancelBtnTitle}
          hitSlop={16}
          style={styles.close}
          onPress={() => navigation.goBack()}
        >
          <EText style={styles.closeText}>×</EText>
        </ThrottleButton>
        <View style={styles.sample}>
          <KWQRCodeImage value={common.wechatPersonalCodeSavePath} size={140} />
        </View>
        <EText style={styles.heading}>{common.wechatPersonalCodeSavePath}</EText>
        <EText style={styles.text}>{common.wechatPersonalCodeSaveTips}</EText>
        <EText style={styles.heading}>{common.wechatLiveCodeSavePath}</EText>
        <EText style={styles.text}>{common.wechatLiveCodeSaveTips}</EText>
      </View>
    </View>
  );
}
