/*
 * Draws a card with a QR code and turns that view into an image when the user presses a button.
 * The three buttons share one path: capture the card, then hand the image to the host's friend or
 * moment sharing, or to the image saver. They stay busy until the QR code reports that it is
 * drawn, and the card's width follows the window.
 */
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { captureView } from '@client/platform/view-capture';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { saveImage } from '@client/vek-component/image/saveImage';
import { EText } from '@client/vek-component/text/EText';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerHandler } from '../contract/useTouchSticker';
import { ThrottleButton } from '../controls/ThrottleButton';
import { useThemedStyles } from '../theme/createThemedStyles';
import { shareStyle } from '../theme/styles/shareStyle';
import { useHostCall } from '../useHostCall';
import { usePackageNavigation, usePageParams } from '../usePackageNavigation';
import { useStickerDetails } from '../useStickerDetails';
import { TouchStickerPage } from './TouchStickerPage';

/**
 * Taken off the window's width and height alike before the card is sized, which leaves 32 on each
 * side of a centred card.
 */
const MARGIN = 64;
/** On a pad the card must leave room for the buttons. */
const WIDEST_CARD = 400;
/**
 * Subtracted twice from the card's width to size the QR code.
 */
const CARD_PADDING = 24;

/** A card with the sticker's QR code, which the user shares or saves as a picture. */
export function ShareScreen() {
  const { code } = usePageParams('TouchStickerShare');
  const handler = useTouchStickerHandler();
  const { common, details, share } = useTouchStickerConstant();
  const styles = useThemedStyles(shareStyle);
  const navigation = usePackageNavigation();
  const call = useHostCall();
  // Points at the view to capture. That view sets collapsable to false, because Android may
  // otherwise drop a plain layout view from the native tree and leave nothing to capture.
  const card = useRef<View>(null);
  // Without this flag an early press could produce a picture that lacks the code.
  const [isDrawn, setIsDrawn] = useState(false);
  const { value, error, reload } = useStickerDetails(code);
  const { width, height } = useWindowDimensions();
  const { bottom } = useInsets();
  // The height counts too, so the square code fits a window that is wider than tall. A 390 by 844
  // window gives min(326, 780, 400) = 326 and a code of 326 - 48 = 278; a 1024 by 768 one gives
  // 400 and 352.
  const cardWidth = Math.min(width - MARGIN, height - MARGIN, WIDEST_CARD);

  // Builds a button around what is to be done with the image. The capture happens at the press and
  // inside the host call, so a failure to capture takes the same route as a failure to share. If
  // the card is not mounted, use is not called.
  const button = (icon: GlyphName, title: string, use: (image: string) => Promise<unknown>) => (
    <ThrottleButton
      busy={!isDrawn}
      style={styles.button}
      onPress={() => call(async () => card.current && use(await captureView(card.current)))}
    >
      <IconFont name={icon} size={24} color={styles.buttonText.color} />
      <EText style={styles.buttonText}>{title}</EText>
    </ThrottleButton>
  );

  // The code encodes the sticker's link and falls back to its bare code when there is none. The
  // buttons lie in the fixed slot, outside the captured view, and so are not in the picture.
  return (
    <TouchStickerPage
      title={share.title}
      status={{ loading: !value, error, onRetry: reload }}
      fixed={
        <View style={[styles.sheet, { paddingBottom: bottom }]}>
          <View style={styles.buttons}>
            {button('customer', share.friends, (image) => handler.shareToFriends({ code, image }))}
            {button('share', share.moments, (image) => handler.shareToMoment({ code, image }))}
            {button('picture', share.download, saveImage)}
          </View>
          <ThrottleButton style={styles.cancel} onPress={() => navigation.goBack()}>
            <EText style={styles.cancelText}>{common.cancelBtnTitle}</EText>
          </ThrottleButton>
        </View>
      }
    >
      <View style={styles.content}>
        <View ref={card} collapsable={false} style={[styles.card, { width: cardWidth }]}>
          <View style={styles.logo}>
            <IconFont name="rfid" size={24} color={styles.logoText.color} />
            <EText style={styles.logoText}>{details.title}</EText>
          </View>
          <EText style={styles.shop}>{value?.shopName}</EText>
          <KWQRCodeImage
            value={value?.link ?? code}
            size={cardWidth - 2 * CARD_PADDING}
            onDrawn={() => setIsDrawn(true)}
          />
          <EText style={styles.slogan}>{share.slogan}</EText>
        </View>
      </View>
    </TouchStickerPage>
  );
}
