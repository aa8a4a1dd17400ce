/*
 * Lets the user change a draft of one function and writes it to the shared store only once the
 * host has saved it. The header and the editor both work on the same draft, and open inputs are
 * ended through a shared context before the draft is read. For MOMENTS the unsaved draft can also
 * be tried out in a dialog that generates a sample text.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import {
  useTouchStickerConstant,
  useTouchStickerHandler,
  useTouchStickerThemedStyle,
} from '../contract/useTouchSticker';
import { CommonHeader } from '../controls/CommonHeader';
import { GradientShapButton } from '../controls/GradientShapButton';
import { OpenEdits, OpenEditsContext } from '../controls/OpenEdits';
import { ThrottleButton } from '../controls/ThrottleButton';
import { FuncDraft } from '../editors/FuncDraft';
import { FuncEditor, NO_PROMPT } from '../editors/FuncEditor';
import { ActionType, ActionTypeLabels } from '../stores/ActionType';
import { useTouchStickerStore } from '../stores/TouchStickerStore';
import { useHostCall } from '../useHostCall';
import { usePackageNavigation, usePageParams } from '../usePackageNavigation';
import { SimulateGenerate } from './SimulateGenerate';
import { TouchStickerPage } from './TouchStickerPage';

/** Edits one function of a sticker, or adds it. */
export const EditScreen = observer(function EditScreen() {
  const { code, type } = usePageParams('TouchStickerEdit');
  const store = useTouchStickerStore();
  const handler = useTouchStickerHandler();
  const { common, edit } = useTouchStickerConstant();
  const styles = useTouchStickerThemedStyle().edit;
  const navigation = usePackageNavigation();
  const call = useHostCall();
  // Created once and kept for the life of the page, so the inputs below and the two actions here
  // share the same object.
  const [edits] = useState(() => new OpenEdits());
  // The initializer runs only on the first render, so later changes in the store do not overwrite
  // what the user is typing. A type the sticker does not hold yet starts with its label as title
  // and an empty subtitle.
  const [draft] = useState(() => {
    const held = store.funcs.find((func) => func.type === type);
    return new FuncDraft(held ?? { type, title: ActionTypeLabels[type], subTitle: '' }, store.shopInfo);
  });

  // Open edits end first, so that whatever they hand over is already in the draft when func and
  // shopInfo are taken from it.
  async function save() {
    edits.end();
    const { func, shopInfo } = draft;
    // Spreading false adds no properties, so shopInfo is part of the request for SHOP_INFO alone.
    const ofShop = type === ActionType.SHOP_INFO && { shopInfo };
    const { ok } = await call(() => handler.saveFunc({ code, func, ...ofShop }));
    // A failed save leaves the store untouched and the page open, with the draft as it was.
    if (!ok) return;
    store.putFunc(func);
    store.setShopInfo(shopInfo);
    navigation.goBack();
  }

  async function preview() {
    edits.end();
    const { aiPromptConfig = NO_PROMPT } = draft.func;
    // Both requests run inside one host call because the second needs the prompt from the first.
    // If either fails, stream.ok is false and no dialog opens.
    const stream = await call(async () => {
      const prompt = await handler.getSimulatePrompt({ code, type, aiPromptConfig });
      return handler.loadSSEConfig({ code, prompt });
    });
    if (stream.ok) modalPortal.show(<SimulateGenerate title={edit.previewTitle} source={stream.value} />);
  }

  return (
    <OpenEditsContext value={edits}>
      <TouchStickerPage title={ActionTypeLabels[type]}>
        <CommonHeader
          title={draft.func.title}
          subTitle={draft.func.subTitle}
          onValueChange={(title, subTitle) => draft.change({ title, subTitle })}
        />
        <FuncEditor draft={draft} />
        {type === ActionType.MOMENTS && (
          <ThrottleButton style={styles.tipsLink} onPress={preview}>
            <EText style={styles.link}>{edit.preview}</EText>
          </ThrottleButton>
        )}
        <GradientShapButton title={common.saveBtnTitle} onPress={save} />
      </TouchStickerPage>
    </OpenEditsContext>
  );
});
