/*
 * Lists the stickers held in the shared list store, and offers to buy one or to scan one for
 * binding. The load fills the store and returns only a flag, so other pages that read the store
 * see the same list. Coming back to the page loads it again.
 */
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useInsets } from '@client/base/window/useInsets';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EText } from '@client/vek-component/text/EText';
import { useFocusEffect } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { RecordItemCell } from '../cells/RecordItemCell';
import {
  useTouchStickerConstant,
  useTouchStickerHandler,
  useTouchStickerThemedStyle,
} from '../contract/useTouchSticker';
import { ThrottleButton } from '../controls/ThrottleButton';
import { useTouchStickerListStore } from '../stores/TouchStickerListStore';
import { useHostCall } from '../useHostCall';
import { usePackageNavigation } from '../usePackageNavigation';
import { TouchStickerPage } from './TouchStickerPage';

/** The user's stickers. */
export const RecordScreen = observer(function RecordScreen() {
  const handler = useTouchStickerHandler();
  const { common, record } = useTouchStickerConstant();
  const styles = useTouchStickerThemedStyle();
  const { items, setItems } = useTouchStickerListStore();
  const navigation = usePackageNavigation();
  const call = useHostCall();
  const { bottom } = useInsets();
  // The list itself lives in the store; the returned true only tells the page that loading is
  // done. A response without rows gives an empty list, which shows the hint instead of an error.
  const { value, error, reload } = useLoaded(async () => {
    const { data } = await handler.loadStickerList({});
    setItems(data?.rows ?? []);
    return true;
  });
  // A sticker may have been bound on the page before.
  useFocusEffect(
    useLatestCallback(() => {
      // On the first focus value is still undefined, so the initial load is not doubled; later
      // visits reload. The braces matter: the callback returns nothing, whereas useFocusEffect
      // would take a returned function as its cleanup.
      if (value) reload();
    }),
  );

  // Opens the bind page only with a code in hand. A scan that succeeds with an empty value, like
  // one that fails, leaves the user on this list.
  async function bind() {
    const scanned = await call(() => handler.scan());
    if (scanned.ok && scanned.value) navigation.navigate('TouchStickerBind', { code: scanned.value });
  }

  // The bar adds the bottom inset to its own padding: an inset of 34 gives 12 + 34 = 46. As fixed
  // content it appears only after the list has loaded.
  return (
    <TouchStickerPage
      title={record.title}
      status={{ loading: !value, error, onRetry: reload }}
      fixed={
        <View style={[styles.record.bar, { paddingBottom: 12 + bottom }]}>
          <ThrottleButton
            style={[styles.record.barButton, styles.record.buyButton]}
            onPress={() => call(() => handler.buy())}
          >
            <EText style={styles.record.buyButtonText}>{record.buyBtnTitle}</EText>
          </ThrottleButton>
          <ThrottleButton style={[styles.record.barButton, styles.record.bindButton]} onPress={bind}>
            <EText style={styles.record.bindButtonText}>{record.bindBtnTitle}</EText>
          </ThrottleButton>
        </View>
      }
    >
      {items.map((item) => (
        <RecordItemCell key={item.code} item={item} />
      ))}
      {!items.length && <EText style={styles.common.hintText}>{common.noSticker}</EText>}
    </TouchStickerPage>
  );
});
