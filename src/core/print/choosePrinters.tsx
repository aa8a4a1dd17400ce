/*
 * Asks the user which of the offered printers to use, in a bottom panel with checkboxes or in an
 * action sheet. The panel groups printers by scene, starts from the ids kept in local storage and
 * stays open after a confirmation until the caller closes it. The sheet takes a single tap, for
 * one printer or for the whole offer. Both hand full configurations to the caller's callback, and
 * both tell a dismissal by the user from an answer.
 */
import type { LayerHandle } from '@client/base/dialogs/layers';
import { slideModal } from '@client/base/dialogs/slideModal';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isId, listOf } from '@client/base/storage/shapes';
import type { PrinterConfig } from '@client/contract/printerConfig';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { PrinterChoicePanel, type PrinterChoicePanelProps, type PrinterGroup } from './PrinterChoicePanel';
import { programAddressOf, tagsOf } from './printerNames';
import type { PrintVariant } from './printVariant';

/** The ids last confirmed in a panel. Bills and labels share them. */
const CHOICE_KEY = 'printerIdsCacheKey';

const keyOf = ({ id }: PrinterConfig) => String(id);

/** Confirming leaves the panel open. `onCancel` is called when it closes other than by the returned `hide`. */
export function showBottomModalMenusPrinter({
  onCancel,
  ...props
}: Omit<PrinterChoicePanelProps, 'onCancel'> & { onCancel?(): void }): LayerHandle {
  // Tells the two ways of closing apart. The panel's own cancel calls `layer.hide()` directly and
  // leaves this false, so `onCancel` still runs.
  let isDone = false;
  const layer = slideModal.show(<PrinterChoicePanel {...props} onCancel={() => layer.hide()} />, {
    containerStyle: sheetColumn,
    onModalDidHidden: () => {
      if (!isDone) onCancel?.();
    },
  });
  return {
    hide() {
      // Set before hiding, so that the hidden callback finds it whenever it fires.
      isDone = true;
      return layer.hide();
    },
  };
}

/**
 * Groups follow the first appearance of a scene: printers with scenes A, B, A give group A with
 * two children, then group B with one.
 */
const groupsOf = (configs: readonly PrinterConfig[], variant: PrintVariant): PrinterGroup[] =>
  [...new Set(configs.map(({ scene }) => scene))].map((scene) => ({
    id: scene,
    title: variant.sceneDescOf(scene),
    children: configs
      .filter((config) => config.scene === scene)
      .map((config) => ({
        title: variant.titleOf(config),
        key: keyOf(config),
        tags: tagsOf(config),
        originData: config,
      })),
  }));

interface PanelChoice {
  /** Gets at least one printer, in the order of checking. Until it has finished or closed the panel, confirming does nothing. */
  onChoose(chosen: PrinterConfig[], closePanel: () => void): Promise<unknown>;
  onCancel?(): void;
}

/** Opens the panel with the remembered printers checked. */
export async function showPanel(
  offered: readonly PrinterConfig[],
  variant: PrintVariant,
  { onChoose, onCancel }: PanelChoice,
): Promise<void> {
  // Keeps the order of `ids`, not that of the offer, and drops ids that are no longer offered.
  // Both sides are compared as text, so a stored 7 finds the printer whose key is '7'.
  const configsOf = (ids: readonly unknown[]) =>
    ids.flatMap((id) => offered.filter((config) => keyOf(config) === String(id)));
  const remembered = (await loadStored(CHOICE_KEY, listOf(isId))) ?? [];
  let isBusy = false;
  let isClosed = false;

  function closePanel() {
    isClosed = true;
    void panel.hide();
  }

  async function onConfirm(checkedIds: string[]) {
    // `isClosed` catches a tap that lands after `closePanel`, when `isBusy` may already be false
    // again.
    if (isBusy || isClosed) return;
    // Saved before the check for an empty choice, so confirming with nothing checked also empties
    // the remembered list.
    void localStorage.save({ key: CHOICE_KEY, data: checkedIds });
    const chosen = configsOf(checkedIds);
    kwlog(`新打印开始：${JSON.stringify(chosen)}`);
    if (!chosen.length) return toast.show(i18n.t('printerRequired'));
    isBusy = true;
    await onChoose(chosen, closePanel);
    isBusy = false;
  }

  const panel = showBottomModalMenusPrinter({
    topTitle: i18n.t('selectPrinter'),
    options: groupsOf(offered, variant),
    defaultCheckedIds: configsOf(remembered).map(keyOf),
    onConfirm,
    onCancel,
  });
}

/** One entry per printer, and a last one for all of them. */
export function showPrinterSheet(
  offered: readonly PrinterConfig[],
  variant: PrintVariant,
  onChoose: (chosen: readonly PrinterConfig[]) => void,
  onCancel?: () => void,
): void {
  const hasSeveralScenes = new Set(offered.map(({ scene }) => scene)).size > 1;
  // Empty parts drop out: without an address the first tag stands in, and without either the title
  // is followed directly by the scene, if that is shown.
  const entryOf = (config: PrinterConfig) =>
    [
      variant.titleOf(config),
      programAddressOf(config) || tagsOf(config)?.[0]?.title,
      hasSeveralScenes && variant.sceneDescOf(config.scene),
    ]
      .filter(Boolean)
      .join(' · ');
  // With three printers, 0 to 2 are the printers, 3 is the batch entry and 4 means cancel.
  const cancelIndex = offered.length + 1;
  let isAnswered = false;
  const answer = (index: number) => {
    // The sheet still takes taps while it slides out.
    if (isAnswered) return;
    isAnswered = true;
    if (index === cancelIndex) onCancel?.();
    else onChoose(index === offered.length ? offered : offered.slice(index, index + 1));
  };
  actionSheet.showActionSheetWithOptions(
    {
      title: i18n.t('selectPrinter'),
      options: [...offered.map(entryOf), i18n.t('oneClickReturn.batchPrint')],
      cancelText: i18n.t('cancel'),
    },
    answer,
    () => answer(cancelIndex),
  );
}
