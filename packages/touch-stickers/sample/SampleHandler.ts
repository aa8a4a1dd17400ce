/*
 * Implements the handler's operations on a map of stickers in memory, starting with one. Binding,
 * saving, removing and sorting replace entries in that map, and the loading methods read from it,
 * so a change shows up at the next load. Statistics are fixed, and the generated text is packed
 * into a data URL instead of coming from a server.
 */
import { Handler } from '../contract/Handler';
import type { Shop, SSEConfig, StatItem, Sticker, StickerDetails, StickerFunc } from '../contract/records';
import { ActionType } from '../stores/ActionType';

const shops: Shop[] = [
  { id: '1', name: 'Harbour Street' },
  { id: '2', name: 'Mill Lane' },
  { id: '3', name: 'Station Road' },
];

/**
 * Builds fresh objects on each call, so two stickers never share a function list.
 */
const ofSticker = (code: string, name: string, shopName: string): StickerDetails => ({
  code,
  name,
  shopName,
  subTitle: 'Beside the till',
  link: `https://example.com/${code}`,
  shopInfo: { shopName, shopAddr: '', shopCategory: '' },
  funcs: [
    { type: ActionType.FOLLOW_DOUYIN, title: 'Follow us', subTitle: 'New looks every week', link: '' },
    { type: ActionType.WIFI, title: 'Free Wi-Fi', subTitle: '' },
    { type: ActionType.MOMENTS, title: 'Tell your friends', subTitle: 'And get a coupon' },
  ],
});

/** Offers every operation from memory, for the gallery and for tests. The host has no page of its own after a bind. */
export class SampleHandler extends Handler {
  /**
   * Keyed by sticker code. A map keeps insertion order, so the list shows stickers in the order
   * they were first bound.
   */
  readonly stickers = new Map([['S1', ofSticker('S1', 'Till', 'Harbour Street')]]);

  /**
   * Replaces the sticker with a copy that has the new function list and leaves the old object
   * untouched. An unknown code is ignored.
   */
  private change(code: string, funcs: (old: StickerFunc[]) => StickerFunc[]) {
    const sticker = this.stickers.get(code);
    if (sticker) this.stickers.set(code, { ...sticker, funcs: funcs(sticker.funcs ?? []) });
  }

  /**
   * Ignores the request. The rows differ on purpose of variety: a count as text, a negative
   * number, and none at all.
   */
  override async post(): Promise<{ data: { rows: StatItem[] } }> {
    const rows = [
      { title: 'Touches', totalCnt: 1284, yesterdayCnt: '12' },
      { title: 'New followers', totalCnt: 96, yesterdayCnt: -3 },
      { title: 'Wi-Fi', totalCnt: 310 },
    ];
    return { data: { rows } };
  }

  /**
   * Binding a known code again resets its functions to the initial three. An unknown shopId leaves
   * the shop name empty.
   */
  override async bindTouchSticker({ code, shopId }: { code: string; shopId?: string }) {
    const shop = shops.find(({ id }) => id === shopId);
    this.stickers.set(code, ofSticker(code, code, shop?.name ?? ''));
  }

  override async loadStickerList(): Promise<{ data: { rows: Sticker[] } }> {
    return { data: { rows: [...this.stickers.values()] } };
  }

  /**
   * Leaves out shops that already have a sticker, compared by name. At the start that removes
   * Harbour Street and returns the other two.
   */
  override async loadShopList() {
    const bound = [...this.stickers.values()].map(({ shopName }) => shopName);
    return shops.filter(({ name }) => !bound.includes(name));
  }

  override async shareToFriends() {}
  override async shareToMoment() {}
  override async buy() {}

  /**
   * Derived from the number of stickers: with one present it returns S2. Nothing is stored, so
   * scanning again gives S2 until a sticker is bound.
   */
  override async scan() {
    return `S${this.stickers.size + 1}`;
  }

  override async loadDetails({ code }: { code: string }) {
    return { data: this.stickers.get(code) };
  }

  override async loadUsableFuncs() {
    return { data: { rows: Object.values(ActionType) } };
  }

  /**
   * Keeps one function per type: a known type is replaced in its place, a new one goes to the end.
   */
  override async saveFunc({ code, func }: { code: string; func: StickerFunc }) {
    this.change(code, (funcs) =>
      funcs.some(({ type }) => type === func.type)
        ? funcs.map((old) => (old.type === func.type ? func : old))
        : [...funcs, func],
    );
  }

  override async removeFunc({ code, type }: { code: string; type: ActionType }) {
    this.change(code, (funcs) => funcs.filter((func) => func.type !== type));
  }

  /**
   * Rebuilds the list in the order of types. A function whose type is not listed drops out, so the
   * caller has to pass all of them.
   */
  override async sortTouchStickerFuncs({ code, types }: { code: string; types: readonly ActionType[] }) {
    this.change(code, (funcs) => types.flatMap((type) => funcs.filter((func) => func.type === type)));
  }

  override async getSimulatePrompt({ aiPromptConfig }: { aiPromptConfig: { theme: string } }) {
    return aiPromptConfig.theme;
  }

  /**
   * Sends each word as an event of its own. The space after the word matters: textOf strips only
   * the one after the colon and joins events with nothing between them. The prompt 'tea' gives six
   * events, which read as 'Just in: tea. Come and see! '.
   */
  override async loadSSEConfig({ prompt }: { prompt: string }): Promise<SSEConfig> {
    const words = `Just in: ${prompt || 'something new'}. Come and see!`.split(' ');
    const events = words.map((word) => `data: ${word} \n\n`).join('');
    return { url: `data:text/event-stream;charset=utf-8,${encodeURIComponent(events)}` };
  }

  override customTutorialJump() {}
}
