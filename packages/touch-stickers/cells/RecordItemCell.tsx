/*
 * Shows a sticker as a card: its name, shop and subtitle above three buttons that lead to the
 * sharing, statistics and details pages. The texts on the buttons come from the config's
 * constants, the looks from the record style group.
 */
import { EText } from '@client/vek-component/text/EText';
import { memo } from 'react';
import { View } from 'react-native';
import type { Sticker } from '../contract/records';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { ThrottleButton } from '../controls/ThrottleButton';
import { usePackageNavigation } from '../usePackageNavigation';

/** One of the user's stickers, with the ways to its pages. */
export const RecordItemCell = memo(function RecordItemCell({ item }: { item: Sticker }) {
  // The memo around the component compares item by identity, so a changed sticker has to arrive as
  // a new object; a change made in place would not show. A change of config still gets through, by
  // way of these hooks.
  const styles = useTouchStickerThemedStyle().record;
  const { record } = useTouchStickerConstant();
  const navigation = usePackageNavigation();
  // Only the code travels to the next page, which gets no name or shop from here.
  const { code } = item;
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <EText numberOfLines={1} style={styles.name}>
          {item.name}
        </EText>
        <EText numberOfLines={1} style={styles.shop}>
          {item.shopName}
        </EText>
      </View>
      <EText style={styles.subTitle}>{item.subTitle}</EText>
      <View style={styles.buttons}>
        <ThrottleButton
          style={styles.button}
          onPress={() => navigation.navigate('TouchStickerShare', { code })}
        >
          <EText style={styles.buttonText}>{record.qrCode}</EText>
        </ThrottleButton>
        <ThrottleButton
          style={styles.button}
          onPress={() => navigation.navigate('TouchStickerStat', { code })}
        >
          <EText style={styles.buttonText}>{record.data}</EText>
        </ThrottleButton>
        <ThrottleButton
          style={[styles.button, styles.editButton]}
          onPress={() => navigation.navigate('TouchStickerDetails', { code })}
        >
          <EText style={[styles.buttonText, styles.editButtonText]}>{record.edit}</EText>
        </ThrottleButton>
      </View>
    </View>
  );
});
