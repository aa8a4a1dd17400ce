/*
 * Loads the shops and the user's stickers side by side, lets the user pick one of each on sheets
 * that hand the choice back through a callback, and sends the choice with the scanned code to the
 * host. The stickers go into the shared list store, from which the copy section here and its sheet
 * both read. After a successful bind the screen either gives its place to the package's own
 * success page or leaves and lets the host jump.
 */
import { useParams } from '@client/vek-component/flow/useParams';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { View } from 'react-native';
import { isOffered } from '../contract/Handler';
import type { Shop, Sticker } from '../contract/records';
import { useTouchSticker, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { GradientShapButton } from '../controls/GradientShapButton';
import { SelectionButton } from '../controls/SelectionButton';
import { ShapButton } from '../controls/ShapButton';
import { useTouchStickerListStore } from '../stores/TouchStickerListStore';
import { failureText, useHostCall } from '../useHostCall';
import { usePackageNavigation, usePageParams } from '../usePackageNavigation';
import { TouchStickerPage } from './TouchStickerPage';

/** Binds a new sticker to a shop. */
export const BindScreen = observer(function BindScreen() {
  const { code } = usePageParams('TouchStickerBind');
  const { config, other } = useTouchSticker();
  const { handler, canUseShopSelection, constant } = config;
  const { bind, common } = constant;
  const styles = useTouchStickerThemedStyle().bind;
  const navigation = usePackageNavigation();
  const exitFlow = useParams()?.onBack;
  const call = useHostCall();
  const { items: stickers, setItems } = useTouchStickerListStore();
  // Both choices start undefined and return to it when cleared. The sheets get the setters as
  // onSelect, so a confirmed choice lands here while this screen waits beneath.
  const [shop, setShop] = useState<Shop>();
  const [original, setOriginal] = useState<Sticker>();

  const {
    value: shops,
    error,
    reload,
  } = useLoaded(async () => {
    // A failed shop list fails the whole load, while a failed sticker list becomes undefined and
    // then an empty one, which just hides the copy section. Without shop selection the result is
    // [], which is truthy, so the page still counts as loaded.
    const [unbound, list] = await Promise.all([
      canUseShopSelection ? handler.loadShopList() : [],
      // Without the user's stickers there is only nothing to copy from.
      handler.loadStickerList({}).catch(() => undefined),
    ]);
    setItems(list?.data?.rows ?? []);
    return unbound;
  }, code);

  // Going back from the first page exits the flow only after a render, when the next page may be open already.
  const leave = () => (navigation.getState().index === 0 && exitFlow ? exitFlow() : navigation.goBack());

  // A shop is required only where the host lets the user select one; elsewhere shopId goes out as
  // undefined. copyFrom is optional in both cases.
  async function confirm() {
    if (canUseShopSelection && !shop) return other.Alert.alert({ title: '', message: bind.noShop });
    const { ok } = await call(() =>
      handler.bindTouchSticker({ code, shopId: shop?.id, copyFrom: original?.code }),
    );
    // After a failure the form stays open with both choices kept, so the user can press the button
    // again.
    if (!ok) return;
    // Replacing the form, rather than opening a page over it, keeps a bound code from being
    // submitted again by going back.
    if (!isOffered(handler, 'bindSuccessJump'))
      return navigation.replace('TouchStickerBindSuccess', { code });
    // Going back from the sticker's page must not lead to this form.
    leave();
    handler.bindSuccessJump(code);
  }

  // A load error is drawn here and not passed on in status, because this page offers a way back
  // beside the retry button.
  if (error) {
    return (
      <TouchStickerPage title={bind.title}>
        <View style={styles.error}>
          <EText style={styles.errorTitle}>{bind.failedTitle}</EText>
          <EText style={styles.errorMessage}>{failureText(error, constant)}</EText>
          <View style={styles.errorButtons}>
            <GradientShapButton title={common.retryBtnTitle} onPress={reload} />
            <ShapButton
              title={common.backBtnTitle}
              style={styles.cancel}
              textStyle={styles.cancelText}
              onPress={leave}
            />
          </View>
        </View>
      </TouchStickerPage>
    );
  }

  return (
    <TouchStickerPage title={bind.title} status={{ loading: !shops, onRetry: reload }}>
      {canUseShopSelection && (
        <>
          <EText style={styles.title}>{bind.shopTitle}</EText>
          <EText style={styles.desc}>{bind.shopDesc}</EText>
          <SelectionButton
            value={shop?.name}
            onClear={() => setShop(undefined)}
            onSelect={() =>
              navigation.navigate('TouchStickerShopSelection', {
                shops: shops ?? [],
                chosenId: shop?.id,
                onSelect: setShop,
              })
            }
          />
        </>
      )}
      {stickers.length > 0 && (
        <>
          <EText style={styles.desc}>{bind.copyFrom}</EText>
          <SelectionButton
            value={original?.name}
            onClear={() => setOriginal(undefined)}
            onSelect={() => navigation.navigate('TouchStickerSelection', { onSelect: setOriginal })}
          />
        </>
      )}
      <GradientShapButton title={bind.bindBtnTitle} onPress={confirm} />
      <ShapButton
        title={common.cancelBtnTitle}
        style={styles.cancel}
        textStyle={styles.cancelText}
        onPress={leave}
      />
    </TouchStickerPage>
  );
});
