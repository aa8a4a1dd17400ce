import { container } from '@client/base/container/storeContainer';
import type { GoodsRow } from '@client/contract/selectMats';
import { PartnerKind } from '@client/contract/values';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { NavigationContext } from '@react-navigation/native';
import { renderHook } from '@testing-library/react-native';
import { when } from 'mobx';
import type { ReactNode } from 'react';
import { addFromPictureSearch } from '@/billing/goods/addFromPictureSearch';
import type { SelectMatDetailParams, SelectMatsParams } from '@/billing/goods/pickingParams';
import { BLACK, S, type TestGoods } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import { type BillLine, setsPrice } from '@/billing/lines/billLine';
import { findGroup } from '@/billing/lines/groups';
import { lineAmount } from '@/billing/money/lineAmount';
import type { ProviderBillStore } from '@/billing/purchase/ProviderBillStore';
import { purchaseOpening } from '@/billing/purchase/purchaseOpening';
import { CustomerBillStore } from '@/billing/sales/CustomerBillStore';
import { salesOpening } from '@/billing/sales/salesOpening';
import type { ScanBillingParams } from '@/billing/scan/ScanBillingParams';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { ModifyPriceModalStore } from '@/billing/tools/batch/ModifyPriceModalStore';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { Navigation } from '@/core/navigation/Navigation';
import { PurchaseBillFormStore } from '@/pages/purchase-flow/purchase-bill-form/PurchaseBillFormStore';
import { PurchaseOrderBillFormStore } from '@/pages/purchase-flow/purchase-order-form/PurchaseOrderBillFormStore';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { SaleOrderBillFormStore } from '@/pages/sale-flow/sale-order-form/SaleOrderBillFormStore';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { ScanBillingFlow } from '@/pages/scan/scan-billing/ScanBillingFlow';
import { ScanBillingStore } from '@/pages/scan/scan-billing/ScanBillingStore';
import type { BillKind } from '../../../local-server/book/Bill';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { purchaseOrderKind } from '../../../local-server/book/kinds/purchaseOrder';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { saleOrderKind } from '../../../local-server/book/kinds/saleOrder';
import { Dice } from '../../../local-server/core/random';
import { skuPrices, skus } from '../../../local-server/seed/goods';
import { SelectMatDetailStore } from './detail/SelectMatDetailStore';
import { itemOf } from './detail/testDetailStore';
import { handOversOf } from './entry/handOver';
import { SelectMatsFlow } from './goods-list/SelectMatsFlow';
import { SelectMatsStore } from './list/SelectMatsStore';
import { changeQuickQuantity } from './quick-billing/changeQuickQuantity';

const STEPS = 10;

/** "200" tries the first 200 bills, and "17-17" the 17th. */
const [from, to] = (process.env['ROADS'] ?? '8').split('-').map(Number) as [number, number?];
const FIRST = to === undefined ? 1 : from;
const LAST = to ?? from;

const FORMS = [SaleBillFormStore, SaleOrderBillFormStore, PurchaseBillFormStore, PurchaseOrderBillFormStore];

const session = salesSession();
// On a pad the colour and size page opens in a side panel.
beforeEach(() => jest.replaceProperty(deviceInfoUtil, 'isTablet', false));

const netPrice = ({ realprice }: BillLine) => Number(realprice);

/** A page that closes, and opens no other. */
const closing = { canGoBack: () => true, goBack() {}, getState: () => ({ routes: [], index: 0 }) };

/** The route that `open` goes to, with its parameters. */
async function routeOf<Params>(open: (navigation: Navigation) => unknown): Promise<Params> {
  const opened: unknown[] = [];
  const note = (_: string, params: unknown) => opened.push(params);
  const spies = (['push', 'navigate'] as const).map((way) =>
    jest.spyOn(masterNavigator, way).mockImplementation(note as never),
  );
  await open({ navigate: note, push: note } as unknown as Navigation);
  for (const spy of spies) spy.mockRestore();
  expect(opened).toHaveLength(1);
  return opened[0] as Params;
}

/** Adds a piece on the colour and size page. */
async function enterPiece(params: SelectMatDetailParams) {
  const page = container.resolve(SelectMatDetailStore);
  page.setRouteParams(params);
  await page.loadLocalCache();
  await page.loadData();
  page.startEntry();
  await when(() => page.loadLastPriceFlag !== false);
  page.addNumForSizeItem(1, itemOf(page, `${BLACK}_${S}`));
  handOversOf(page, closing as unknown as Navigation).add(page.checkedColorSizeItems, false, {});
  page.dispose();
}

async function openList(params: SelectMatsParams) {
  const store = container.resolve(SelectMatsStore);
  const flow = new SelectMatsFlow(store, undefined, false);
  flow.start(params);
  await when(() => flow.firstPage === 'loaded');
  await when(() => [...store.itemsMap.values()].every((row) => row.special === '1' || row.loadLastPriceFlag));
  return flow;
}

type TradeForm = CustomerBillStore | ProviderBillStore;

interface Partner {
  id: string;
  name: string;
}

/** One bill, to which random goods are added in random ways. */
class RandomBill {
  readonly log: string[] = [];
  /** What each style costs, from its first piece or from the last typed price on. */
  private readonly prices = new Map<string, number>();

  constructor(
    private readonly dice: Dice,
    private form: TradeForm,
    private readonly partner: Partner,
    private readonly styles: readonly string[],
  ) {}

  private get entry() {
    const { form } = this;
    return (navigation: Navigation) =>
      renderHook(() => useGoodsEntry(form), {
        wrapper: ({ children }: { children: ReactNode }) => (
          <NavigationContext.Provider value={navigation as never}>{children}</NavigationContext.Provider>
        ),
      }).result.current;
  }

  /** Notes what the goods list shows, which is what new goods cost. */
  async readList() {
    const { store } = await openList(await this.listParams());
    const fresh = this.styles.filter((id) => !findGroup(this.form.spus, id)?.details.some(setsPrice));
    for (const id of fresh) this.prices.set(id, Number(store.itemOf(id)?.price));
  }

  private listParams() {
    return routeOf<SelectMatsParams>((navigation) => this.entry(navigation).openGoodsList());
  }

  private scanParams() {
    return routeOf<ScanBillingParams>((navigation) => this.entry(navigation).openScanPage());
  }

  private readonly roads: Record<string, (id: string) => Promise<unknown>> = {
    scan: (id) => this.form.scanner.add(`B${id}`),
    camera: async (id) => {
      const page = container.resolve(ScanBillingStore);
      page.setBillingParam(await this.scanParams());
      await page.setupSKUFormCode(`B${id}`);
    },
    'camera and page': async (id) => {
      const page = container.resolve(ScanBillingStore);
      page.setBillingParam({ ...(await this.scanParams()), isAddGoodsDirectory: false });
      await new ScanBillingFlow(page, enterPiece).takeCode(`B${id}`);
    },
    page: async (id) => {
      const group = findGroup(this.form.spus, id) ?? { id };
      await enterPiece(await routeOf((navigation) => this.entry(navigation).gotoSelectMatDetail(group)));
    },
    list: async (id) => {
      const flow = await openList(await this.listParams());
      await enterPiece(await routeOf(() => flow.openEntry(flow.store.itemOf(id)!)));
      flow.leave();
    },
    'quick billing': async (id) => {
      const { store, bill } = await openList(await this.listParams());
      await changeQuickQuantity(store, store.itemOf(id) as GoodsRow, { opType: 'plus' });
      bill.handOver();
    },
    photo: (id) => addFromPictureSearch(this.form, [{ id, __number: 1 }], { merge: true }),
  };

  private reopen(pk?: string) {
    return session.open(this.form.constructor as new () => TradeForm, pk);
  }

  private get netPrices() {
    return this.form.spus.map(({ details }) => details.map(netPrice));
  }

  private readonly changes: Record<string, () => unknown> = {
    'typed price': () => {
      const group = this.dice.pick(this.form.spus);
      const price = this.dice.int(100, 9999) / 100;
      this.form.updateSPUPriceForID(group.mat_propdres_styleid, price);
      this.prices.set(String(group.mat_propdres_styleid), price);
    },
    gift: async () => {
      this.form.updateSPUPriceForID(this.dice.pick(this.form.spus).mat_propdres_styleid, 0);
      // The next pieces cost what new goods do.
      await this.readList();
    },
    save: async () => {
      const { pk } = await this.form.save();
      this.form = await this.reopen(pk);
    },
    'prices of one style': () => {
      const batch = container.resolve(ModifyPriceModalStore);
      batch.setParams({ billFormStore: this.form, modifyType: 'modifyPrice' });
      batch.copySpuList(this.form.spus);
      const place = this.dice.int(0, this.form.spus.length - 1);
      const styleId = String(this.form.spus[place]!.mat_propdres_styleid);
      const others = () =>
        this.form.skus.filter(({ mat_propdres_styleid: id }) => String(id) !== styleId).map(netPrice);
      const before = others();
      const price = this.dice.int(1, 99);
      batch.updateItemCheckStatus(place);
      batch.batchModifyPrice({ isReplace: true, num: price });
      batch.passValue();
      expect(others()).toEqual(before);
      if (styleId !== this.styles.at(-1)) this.prices.set(styleId, price);
    },
    'discount, then partner': async () => {
      const [id] = this.styles as [string];
      const form = await this.reopen();
      this.form = form;
      await form.scanner.add(`B${id}`);
      form.prices.reprice(() => ({ discount: 0.8 }));
      if (form instanceof CustomerBillStore) {
        await form.chooseCustomer(this.partner);
        await form.caculatePriceDiscountForCustomerChanged(true);
      } else {
        await form.chooseProvider(this.partner);
        await form.customerDidChanged();
      }
      expect(form.skus).toMatchObject([{ discount: 0.8 }]);
      await this.readList();
      this.prices.set(id, Number(form.skus[0]?.price));
    },
    draft: async () => {
      const draft = this.form.buildDraft();
      this.form = await this.reopen();
      this.form.restoreDraft(draft);
      if (this.form instanceof CustomerBillStore) await this.form.reloadCustomer();
    },
    copy: async () => {
      const former = this.form;
      const form = await this.reopen();
      this.form = form;
      if (form instanceof CustomerBillStore) {
        const opening = salesOpening(form, { isFromCopy: true, customerItem: this.partner });
        await opening.takeLines?.(former.getCopySaleData('SaleBillForm'));
        await opening.afterNew?.();
      } else {
        await purchaseOpening(form, { isFromCopy: true }).takeLines?.(former.getCopyData().skus);
        await form.chooseProvider(this.partner);
      }
      // The new bill has the price type of its customer.
      await this.readList();
    },
  };

  async step() {
    const { dice, form } = this;
    if (form.spus.length && dice.chance(0.3)) {
      const change = dice.pick(Object.keys(this.changes));
      this.log.push(change);
      await this.changes[change]!();
    } else {
      const road = dice.pick(Object.keys(this.roads));
      const id = dice.pick(this.styles);
      this.log.push(`${road} ${this.styles.indexOf(id)}`);
      const { totalnum } = form;
      const { netPrices } = this;
      await this.roads[road]!(id);
      expect(form.totalnum).toBe(totalnum + 1);
      expect(netPrices.map((ofStyle, at) => this.netPrices[at]?.slice(0, ofStyle.length))).toEqual(netPrices);
    }
    const { skus, sysSetting } = this.form;
    const shown = skus
      .filter(setsPrice)
      .map((line) => [line.mat_propdres_styleid, Number(line.price), line.total]);
    const expected = skus
      .filter(setsPrice)
      .map((line) => [
        line.mat_propdres_styleid,
        this.prices.get(String(line.mat_propdres_styleid)),
        lineAmount(line, sysSetting.skuPriceRound),
      ]);
    expect(shown).toEqual(expected);
  }
}

/** Each is sold in one colour and size, with prices of its own if `skuPriceFlag` is 1. */
function addStyles(goods: TestGoods, partner: string, skuPriceFlag: string, kinds: BillKind[], dice: Dice) {
  return ['0', '0', '1'].map((special) => {
    const style = { colorids: BLACK, sizeids: S, discount: '0.6', special, skuPriceFlag };
    const styleid = goods.addStyle(style);
    const table = goods.set.table(skus);
    const sku = {
      ...table.get('500001'),
      id: '',
      styleid,
      colorid: BLACK,
      sizeid: S,
      barcode: `B${styleid}`,
    };
    const { id } = table.add(sku);
    const prices = goods.set.table(skuPrices);
    const own = {
      id,
      skuId: id,
      styleId: styleid,
      stdPrice1: '100',
      stdPrice2: '200',
      stdPrice3: '300',
      purPrice: '40',
    };
    prices.add({ ...prices.all()[0]!, ...own });
    for (const [index, kind] of kinds.entries()) {
      const line = { num: 1, price: 250 + index, discount: 0.8 };
      if (dice.chance(0.5)) goods.post(partner, styleid, [line], { kind });
    }
    return styleid;
  });
}

const seeds = Array.from({ length: LAST - FIRST + 1 }, (_, index) => FIRST + index);

test.each(seeds)(
  'goods cost what they cost on the bill, and new ones what the list shows, whatever way they are added (bill %d)',
  async (seed) => {
    const dice = new Dice(`road ${seed}`);
    const params = {
      sales_discount_mode: dice.pick(['0', '1', '2']),
      sales_fix_discount: dice.pick(['0', '1']),
      sales_discounted_price_mode: dice.pick(['0', '1']),
      sales_special_stdprice: '1',
      sc_enableSkuPrice: dice.pick(['0', '1']),
    };
    const { goods } = await session.start(params);
    const kind = dice.pick(FORMS);
    const form: TradeForm = await session.open<TradeForm>(kind as never);
    const sells = form instanceof CustomerBillStore;
    const dwxzcode = sells ? PartnerKind.customer : PartnerKind.provider;
    const partner = { id: goods.addPartner({ dwxzcode, pricetype: '3', discount: '0.7' }), name: 'Ann' };
    const kinds = sells ? [saleKind, saleOrderKind] : [purchaseKind, purchaseOrderKind];
    const styles = addStyles(goods, partner.id, params.sc_enableSkuPrice, kinds, dice);
    await goods.sync();
    if (sells) {
      await form.chooseCustomer(partner);
      form.updateFormItemPropsForKey('maindiscount', sameValue('0.5'));
      if (dice.chance(0.3)) form.updatePriceSid('2');
    } else await form.chooseProvider(partner);

    const bill = new RandomBill(dice, form, partner, styles);
    try {
      await bill.readList();
      for (let step = 0; step < STEPS; step++) await bill.step();
    } catch (error) {
      const settings = `${kind.name} ${JSON.stringify(params)}`;
      throw new Error(`${settings}\n${bill.log.join('\n')}\n${error}`);
    }
  },
  60_000,
);
