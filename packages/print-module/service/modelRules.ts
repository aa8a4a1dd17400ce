/*
 * Derives from a printer model id how long its connection is kept after a print, which uses it
 * offers and which model families it belongs to. The family checks and the delay rules are built
 * from the same id lists, so adding a model to a list can change several answers at once. Scene
 * ids 1 to 4 have two sets of texts, one for listed tasks and one for the uses on offer.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { DisconnectDelay, PrinterModelId } from '@client/contract/printers';
import { osRules } from '../sdk/osRules';
import { DeviceType as Model } from '../sdk/printerModels';

type Id = PrinterModelId | undefined;

/**
 * An undefined id belongs to no group, since none of the lists holds undefined.
 */
const oneOf =
  (...ids: Id[]) =>
  (id: Id): boolean =>
    ids.includes(id);

const OLDER_ZK = [Model.PRINTER_ZK_80, Model.PRINTER_CS_3, Model.PRINTER_ZK_110, Model.ZK_CC3, Model.ZK_CC4];
const RELEASED_AT_ONCE = [
  Model.SPRT_TL_36,
  Model.SPRT_L53I,
  Model.SPRT_TL54,
  Model.SPRT_TL54_80,
  Model.ZR_98,
];

export const isSprtModel = oneOf(...RELEASED_AT_ONCE, Model.SPRT_890, Model.SPRT_587);
export const isZkModel = oneOf(...OLDER_ZK, Model.ZK_CD41, Model.ZR_Z4);
/** After a firmware upgrade these must be removed from the system's paired devices. */
export const mustUnpairAfterUpgrade = oneOf(...OLDER_ZK);

const hasShortDelay = oneOf(...OLDER_ZK, Model.ZR_Z4);
const isReleasedAtOnce = oneOf(...RELEASED_AT_ONCE);

const DEFAULT_DELAY_MS = 3000;

/** How long a printer stays connected after a print, in milliseconds. */
export function disconnectDelay(id: Id, serverRows: readonly DisconnectDelay[]): number {
  // Comes before the server rows, so a row cannot lengthen the connection of these models.
  if (isReleasedAtOnce(id)) return 0;
  const { delayField, shortDisconnectDelayMs } = osRules();
  const row = serverRows.find(({ printerType }) => printerType === id);
  // `??` keeps a server value of 0; `||` would turn it into the fallback delay.
  return row?.[delayField] ?? (hasShortDelay(id) ? shortDisconnectDelayMs : DEFAULT_DELAY_MS);
}

const SCENE_NAMES: Partial<Record<number, TextKey>> = {
  1: '_print.scene.receipt',
  2: '_print.scene.barcode',
  3: '_print.scene.express',
  4: '_print.scene.sticker',
};

/** What the task list calls a print of this scene. */
export function sceneNameOf(scene: number | string | undefined): string | undefined {
  // '2' and 2 find the same text. An undefined scene becomes NaN, which has no entry, so the
  // result is undefined.
  const key = SCENE_NAMES[Number(scene)];
  return key && i18n.t(key);
}

export interface PrintUse {
  /** The scene id. */
  type: string;
  name: string;
}

const USE_TEXTS = {
  1: '_print.use.receipt',
  2: '_print.use.barcode',
  3: '_print.use.express',
  4: '_print.use.sticker',
} as const;

const USES_BY_MODEL = new Map<Id, (keyof typeof USE_TEXTS)[]>([
  [Model.SPRT_L53I, [1]],
  [Model.SPRT_TL58, [1, 2]],
  [Model.SPRT_TL_36, [1, 2]],
  [Model.ZR_Z4, [1, 2]],
  [Model.ZR_98, [1, 2, 4]],
]);

/**
 * A model without an entry, or no model at all, gets all four uses.
 */
export const printUsesOf = (id: Id): PrintUse[] =>
  (USES_BY_MODEL.get(id) ?? ([1, 2, 3, 4] as const)).map((scene) => ({
    type: String(scene),
    name: i18n.t(USE_TEXTS[scene]),
  }));
