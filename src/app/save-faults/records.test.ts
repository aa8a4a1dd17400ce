/*
 * Checks, for a table of edit forms, that saving a form opened before a colleague's save doesn't
 * undo that save. Each case tells how to open the form, what either person changes and what a
 * freshly opened form must show. The test opens two copies, saves the colleague's first and the
 * user's second, then reads a third. Stores whose saving method has another name or needs
 * arguments get a save of their own in open. The cases run in order against one service, so
 * records keep what earlier cases stored.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import type { SkuPriceRow } from '@client/contract/goods';
import { permissionMap } from '@client/contract/permissions';
import { findItem, type PermissionItem } from '@client/vek-component/position-edit/permissionTree';
import { when } from 'mobx';
import { SpecialGoodsDetailEditStore } from '@/billing/charges/SpecialGoodsDetailEditStore';
import type { FormEditStore } from '@/components/form-edit/FormEditStore';
import { sameValue } from '@/components/form-edit/formItem';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { GoodsFormStore } from '@/pages/goods-flow/form/GoodsFormStore';
import { listIn } from '@/pages/goods-flow/form/items/goodsFormItem';
import { GoodsSKUInvRemindStore } from '@/pages/goods-flow/form/stock-limits/GoodsSKUInvRemindStore';
import type { SkuBarcode } from '@/pages/goods-flow/record/goodsRequests';
import { CustomerEditStore } from '@/pages/information/customer-edit/CustomerEditStore';
import { ProviderEditStore } from '@/pages/information/provider-edit/ProviderEditStore';
import { SellerAuthEditStore } from '@/pages/login-flow/auth-mobiles/SellerAuthEditStore';
import { BrandDiscountEditStore } from '@/pages/mine/dictionaries/brand-discount/BrandDiscountEditStore';
import { CategoryStore } from '@/pages/mine/dictionaries/category/CategoryStore';
import { ColorSizeEditStore } from '@/pages/mine/dictionaries/color-size/ColorSizeEditStore';
import { EditType, itemsOf } from '@/pages/mine/dictionaries/color-size/colorSizeModel';
import { CustomerCateStore } from '@/pages/mine/dictionaries/entries/CustomerCateStore';
import type { DictionaryStore } from '@/pages/mine/dictionaries/entries/DictionaryStore';
import { EntryFormStore } from '@/pages/mine/dictionaries/entries/EntryFormStore';
import { logisListStore } from '@/pages/mine/dictionaries/entries/logisListStore';
import { AccountEditStore } from '@/pages/mine/finance/accounts/AccountEditStore';
import { IncomeExpenseCategoryStore } from '@/pages/mine/income-expense/categories/IncomeExpenseCategoryStore';
import { RecordPremissionsStore } from '@/pages/mine/position/data-rights/RecordPremissionsStore';
import { PositionEditStore } from '@/pages/mine/position/PositionEditStore';
import { PriceTypeStore } from '@/pages/mine/price-types/PriceTypeStore';
import { ProviderPriceRuleStore } from '@/pages/mine/price-types/ProviderPriceRuleStore';
import { CustomPropEditStore } from '@/pages/mine/properties/custom/CustomPropEditStore';
import { PropOwner } from '@/pages/mine/properties/propOwner';
import { SellerEditStore } from '@/pages/mine/seller/SellerEditStore';
import { ShopEditStore } from '@/pages/mine/shop/ShopEditStore';
import { StaffCommissionRuleConfigFormStore } from '@/pages/staff-commission/rule-form/StaffCommissionRuleConfigFormStore';
import { priceTypes } from '../../../local-server/seed/dictionaries';
import { TestService } from '../../../local-server/testing';

/**
 * The one method that the test calls on a store directly. Everything else goes through the
 * functions of the case.
 */
interface Editor {
  save(): Promise<unknown>;
}

/** A record form that two people have open. */
interface RecordForm<Store extends Editor> {
  /**
   * Runs three times per case: for the colleague, for the user and for the check at the end. It
   * must load the same record each time.
   */
  open(): Promise<Store>;
  /** What the colleague changes, who saves first. */
  colleague(store: Store): unknown;
  /**
   * Applied after the colleague has saved, to a form that still holds the record as it was before.
   */
  user(store: Store): unknown;
  /** What both have changed, as the form shows it when it is opened again. */
  shown(store: Store): unknown;
  /**
   * Compared by toEqual, so lists must match in order and length too.
   */
  expected: unknown;
}

/** A case of the table. Hides the type of the store. */
const form = <Store extends Editor>(tested: RecordForm<Store>) => tested as unknown as RecordForm<Editor>;

type Values = Record<string, string>;

/**
 * Fills the items one by one under their keys, as typing into the form would.
 */
function type(store: FormEditStore, values: Values) {
  for (const [key, value] of Object.entries(values)) store.updateItemPropsForKey(key, sameValue(value));
}

/** A form whose items hold texts. */
const itemForm = <Store extends FormEditStore>(open: () => Promise<Store>, colleague: Values, user: Values) =>
  form<Store>({
    open,
    colleague: (store) => type(store, colleague),
    user: (store) => type(store, user),
    // Reads just the keys that one of the two has changed, so the expected values are both sets
    // merged. For the staff member, { name: 'Vera' } and { mobile: '13900000003' } must both be
    // there. The sets must not share a key, or expected would hold just the user's value.
    shown: (store) =>
      Object.fromEntries(
        Object.keys({ ...colleague, ...user }).map((key) => [key, store.rowsMap.get(key)?.paramValue]),
      ),
    expected: { ...colleague, ...user },
  });

/**
 * Returns a function and not a store, so the container is asked and the record loaded at each
 * opening.
 */
const withId = (Store: StoreClass<FormEditStore>, id: string) => async () => {
  const store = container.resolve(Store);
  await store.setID(id);
  return store;
};

/**
 * Opens the first entry of a dictionary, which must have at least one. The entry has to stay first
 * after both saves, or the last opening would read another one.
 */
const firstEntry = (Dictionary: StoreClass<DictionaryStore>) => async () => {
  const dictionary = container.resolve(Dictionary);
  const [entry] = await dictionary.load(true);
  // A dictionary with loadEntry gets just the id. For the others, the form starts from the entry
  // that the list has brought.
  const store = new EntryFormStore(dictionary, 'loadEntry' in dictionary ? { id: entry!.id } : { entry });
  await store.loadGoodsForm();
  return store;
};

/**
 * Shared by two cases on the same customer. They change different fields, so the discount and
 * remark stored by the first don't disturb the addresses and contacts of the second.
 */
async function openCustomer() {
  const store = container.resolve(CustomerEditStore);
  await store.open({ id: '2003' });
  return store;
}

/**
 * The style, price, barcode and stock limit cases all edit this one style, each in fields of its
 * own.
 */
const STYLE = '10003';

async function openStyle() {
  const store = container.resolve(GoodsFormStore);
  await store.open({ id: STYLE });
  return store;
}

const skuPrices = ({ rowsMap }: GoodsFormStore) => listIn<SkuPriceRow>(rowsMap.get('skuPriceDTOList'));

/**
 * Replaces one row and hands over the whole list. The user's list therefore still has the old
 * price in row 0 when row 1 gets 352, and the save must not write that old price over the
 * colleague's 351.
 */
const setSkuPrice = (store: GoodsFormStore, at: number, price: string) =>
  store.updateItemPropsForKey('skuPriceDTOList', {
    paramValue: skuPrices(store).map((row, index) => (index === at ? { ...row, stdPrice1: price } : row)),
  });

const barcodes = ({ rowsMap }: GoodsFormStore) => listIn<SkuBarcode>(rowsMap.get('colorsizeBarCode'));

/**
 * Works like setSkuPrice: the other rows keep the codes they were loaded with.
 */
const setBarcode = (store: GoodsFormStore, at: number, code: string) =>
  store.setBarcodes(barcodes(store).map((row, index) => (index === at ? { ...row, code } : row)));

/**
 * Switches the store to colours first and then loads the groups, from which the colour and the
 * group case take their first entry.
 */
async function openColours() {
  const store = container.resolve(ColorSizeEditStore);
  store.open(EditType.EditTypeColor, true);
  await store.getBaseData();
  return store;
}

const { refund, add } = permissionMap.sale;
/**
 * The cases assign to checked on the item found, so it has to be the one in the store's tree. The
 * cast drops undefined: an unknown id would fail at that assignment.
 */
const tick = ({ permissions }: PositionEditStore, id: string) => findItem(id, permissions) as PermissionItem;

/**
 * Each key becomes the name of a test. Order matters where cases share a record: staff member 103
 * is first named Vera and later Eva.
 */
const forms = {
  'staff member': itemForm(withId(SellerEditStore, '103'), { name: 'Vera' }, { mobile: '13900000003' }),
  'posts of a staff member': form<SellerEditStore>({
    open: withId(SellerEditStore, '104') as () => Promise<SellerEditStore>,
    colleague: (store) => store.setRoles(['4', '3']),
    // Builds on the posts as the user's form loaded them, without the colleague's choice. The
    // expected 3, 4 and 5 show that the colleague's posts stay and the user's 5 is added to them.
    user: (store) => store.setRoles([...store.paramOf('roleids').split(','), '5']),
    // Sorted because the order in which the posts are stored doesn't matter here.
    shown: (store) => store.paramOf('roleids').split(',').sort(),
    expected: ['3', '4', '5'],
  }),
  'staff member to authorise': itemForm(
    withId(SellerAuthEditStore, '103'),
    { name: 'Eva' },
    { mobile: '13900000004' },
  ),
  shop: itemForm(withId(ShopEditStore, '1'), { name: 'Corner' }, { phone: '0571' }),
  account: itemForm(withId(AccountEditStore, '4'), { name: 'Safe' }, { nameshort: 'S' }),
  customer: itemForm(openCustomer, { discount: '0.7' }, { rem: 'Late' }),
  'addresses and contacts of a customer': form<CustomerEditStore>({
    open: openCustomer,
    // Takes the default mark from the main address and gives it to a new one. The new address has
    // the $$key '1', the same as the user's new address, yet the two must end up as separate
    // records.
    colleague(store) {
      const [main, ...others] = store.model!.otherAddress;
      const moved = { $$key: '1', addr: '2 Dock Road', defaultFlag: '1', flag: 1 };
      store.updateOtherAddress([{ ...main!, defaultFlag: '0' }, ...others, moved]);
      store.updateItemPropsForKey('phone', { extraItems: [{ inputVal1: 'Li', inputVal2: '0571' }] });
    },
    // Edits the text of the same main address from which the colleague has taken the default mark.
    // Both changes to that one record must survive: it reads 1 Mill Road, while 2 Dock Road is the
    // default.
    user(store) {
      const [main, ...others] = store.model!.otherAddress;
      const added = { $$key: '1', addr: '3 Bay Road', flag: 1 };
      store.updateOtherAddress([{ ...main!, addr: '1 Mill Road' }, ...others, added]);
      store.updateItemPropsForKey('phone', { extraItems: [{ inputVal1: 'Wu', inputVal2: '0572' }] });
    },
    // The addr item shows the default address, so it tells whose default mark was kept. The lists
    // then show that neither person's added address or contact was lost.
    shown: ({ model, rowsMap }) => [
      rowsMap.get('addr')?.paramValue,
      model?.otherAddress.map(({ addr }) => addr),
      model?.dwxxLinkmanList.map(({ name }) => name),
    ],
    expected: ['2 Dock Road', ['1 Mill Road', '3 Bay Road', '2 Dock Road'], ['Wu', 'Li']],
  }),
  provider: itemForm(
    async () => {
      const store = container.resolve(ProviderEditStore);
      await store.open({ id: '9001' });
      return store;
    },
    { vipcode: 'P7' },
    { rem: 'Late' },
  ),
  style: itemForm(openStyle, { stdprice1: '350', stdprice10: '77' }, { rem: 'Soft', stdprice11: '66' }),
  'prices of a style by colour and size': form<GoodsFormStore>({
    open: openStyle,
    // Both people turn on prices by colour and size and then price different rows, so the same
    // switch is set twice while rows 0 and 1 must come out as 351 and 352.
    colleague(store) {
      type(store, { multiSpecification: '1' });
      setSkuPrice(store, 0, '351');
    },
    user(store) {
      type(store, { multiSpecification: '1' });
      setSkuPrice(store, 1, '352');
    },
    shown: (store) =>
      skuPrices(store)
        .slice(0, 2)
        .map(({ stdPrice1 }) => stdPrice1),
    expected: ['351', '352'],
  }),
  'discount of a brand': itemForm(
    withId(BrandDiscountEditStore, '1'),
    { discount1: '0.71' },
    { discount2: '0.72' },
  ),
  'logistics company': itemForm(firstEntry(logisListStore), { linkman: 'Li' }, { tel: '0572' }),
  'category of customers': itemForm(firstEntry(CustomerCateStore), { name: 'Best' }, { extra1: '1' }),
  'category of expenses': itemForm(
    firstEntry(IncomeExpenseCategoryStore),
    { name: 'Coffee' },
    { isExpense: '0' },
  ),
  'category of goods': form({
    async open() {
      const store = container.resolve(CategoryStore);
      await store.getCategoryTree();
      // The code is compared as text, so it matches whether it comes as a number or as a string.
      store.edit(store.categoryList!.find(({ code }) => String(code) === '100'));
      // Adds save to the store itself, so the functions of the case still work on the store and
      // the test can call save like on any other form.
      return Object.assign(store, { save: () => store.saveCategory() });
    },
    colleague: (store) => store.change({ value: 'Knits' }),
    user: (store) => store.change({ showorder: '7' }),
    shown: ({ currentItem: { value, showorder } }) => [value, showorder],
    expected: ['Knits', '7'],
  }),
  colour: form({
    async open() {
      const store = await openColours();
      const [group] = store.groupDatas;
      const item = itemsOf(group!)[0]!;
      // Copies the colour into the inputs, which the changes then edit. The save below needs the
      // item itself again.
      store.fillFrom(item);
      return Object.assign(store, { save: () => store.onEditItem(item, false, false, false) });
    },
    colleague: (store) => store.setInputText('name', 'Jade'),
    user: (store) => store.setInputText('code', 'J1'),
    // The filter keeps the order of the inputs, so the expected list relies on the name standing
    // before the code.
    shown: ({ inputs }) =>
      inputs.filter(({ key }) => ['name', 'code'].includes(key)).map(({ value }) => value),
    expected: ['Jade', 'J1'],
  }),
  'group of colours': form({
    async open() {
      const store = await openColours();
      // Makes the first group the current one, which setCurrentGroup then changes in part: the
      // colleague the name, the user the parent type.
      store.openGroup(store.groupDatas[0]!);
      return Object.assign(store, { save: () => store.onEditGroup(true) });
    },
    colleague: (store) => store.setCurrentGroup({ name: 'Gems' }),
    user: (store) => store.setCurrentGroup({ parenttypeid: 1 }),
    shown: ({ currentGroup }) => [currentGroup?.name, currentGroup?.parenttypeid],
    expected: ['Gems', 1],
  }),
  'barcodes of a style': form<GoodsFormStore>({
    async open() {
      const store = await openStyle();
      // The barcodes may arrive after the style has opened. Without the wait, setBarcode would map
      // an empty list and the case would change nothing.
      await when(() => barcodes(store).length > 0);
      return store;
    },
    colleague: (store) => setBarcode(store, 0, 'A100'),
    user: (store) => setBarcode(store, 1, 'A101'),
    shown: (store) =>
      barcodes(store)
        .slice(0, 2)
        .map(({ code }) => code),
    expected: ['A100', 'A101'],
  }),
  'stock limits of a style': form({
    // Two stores work together here: the limits are edited in one, while the style's form saves
    // them. The style has to be open first, since the limits are set up from its skuAxes.
    async open() {
      const [store, limits] = [await openStyle(), container.resolve(GoodsSKUInvRemindStore)];
      await limits.setRouteParam({ ...store.skuAxes, styleid: STYLE });
      const save = () => {
        // Passes the rows as edited along with the rows as loaded, then saves the style. Without
        // this step the style's form wouldn't know of the edits.
        store.setStockLimits(limits.rows, limits.loadedRows);
        return store.save();
      };
      // The limits store is returned because the changes and the check read its rows. The style's
      // form stays reachable through save alone.
      return Object.assign(limits, { save });
    },
    colleague: (limits) => limits.setItemValueForKey(limits.rows[0]!.key, 'maxstock', '70'),
    user: (limits) => limits.setItemValueForKey(limits.rows[1]!.key, 'maxstock', '71'),
    shown: ({ rows }) => rows.slice(0, 2).map(({ maxstock }) => maxstock),
    expected: ['70', '71'],
  }),
  'price type': form<PriceTypeStore>({
    async open() {
      const store = container.resolve(PriceTypeStore);
      await store.getPriceTypeListData();
      // The list has to be loaded before a type can be picked from it, and the type has to be
      // selected before editing starts.
      store.select(store.priceList.find(({ sid }) => sid === '3'));
      store.startEdit({ isEdit: true, isDefault: false });
      return store;
    },
    colleague: (store) => store.change({ rate: '1.7' }),
    user: (store) => store.change({ name: 'Friends' }),
    shown: ({ currentPriceTypeItem }) => [currentPriceTypeItem?.rate, currentPriceTypeItem?.name],
    expected: ['1.7', 'Friends'],
  }),
  'price rules of a provider': form<ProviderPriceRuleStore>({
    async open() {
      const store = container.resolve(ProviderPriceRuleStore);
      // A different provider from the one in the provider case, so the two don't touch the same
      // record.
      await store.load('9002');
      return store;
    },
    colleague: (store) => store.onRateChange(store.rows[0]!, '3'),
    user: (store) => store.onRateChange(store.rows[1]!, '4'),
    shown: ({ rows }) => rows.slice(0, 2).map(({ rate }) => rate),
    expected: ['3', '4'],
  }),
  'custom property': form<CustomPropEditStore>({
    async open() {
      const store = container.resolve(CustomPropEditStore);
      await store.open(PropOwner.goods, '2');
      return store;
    },
    colleague: (store) => store.updateChild(0, 'One'),
    user: (store) => store.updateChild(1, 'Two'),
    shown: ({ children }) => children.slice(0, 2).map(({ name }) => name),
    expected: ['One', 'Two'],
  }),
  'commission rule': form<StaffCommissionRuleConfigFormStore>({
    async open() {
      const store = container.resolve(StaffCommissionRuleConfigFormStore);
      await store.setup('1');
      return store;
    },
    colleague(store) {
      type(store, { name: 'Spring' });
      // The colleague changes an item and a row of the details in one save. The user changes just
      // the next row, so both the item and row 0 must survive.
      store.setPercent(0, '11');
    },
    user: (store) => store.setPercent(1, '12'),
    // The percents go in as texts and are compared as numbers, so '11' and 11 count as equal.
    shown: ({ rowsMap, ruleConfigDetails }) => [
      rowsMap.get('name')?.paramValue,
      ...ruleConfigDetails.slice(0, 2).map(({ percent }) => Number(percent)),
    ],
    expected: ['Spring', 11, 12],
  }),
  'kind of charge': form<SpecialGoodsDetailEditStore>({
    async open() {
      const { dataList } = await container.resolve(SaleFlowApi).fetchSpecialGoods({});
      const store = container.resolve(SpecialGoodsDetailEditStore);
      // Takes the last charge of a freshly fetched list, so renaming it must not move it from the
      // end.
      store.open(dataList!.at(-1));
      return store;
    },
    colleague: (store) => type(store, { name: 'Tape' }),
    user: (store) => type(store, { code: 'T1' }),
    shown: ({ model }) => [model?.name, model?.code],
    expected: ['Tape', 'T1'],
  }),
  'job role': form({
    async open() {
      const store = container.resolve(PositionEditStore);
      await store.open('3');
      // Both parts must be loaded before the test goes on, because saveAll is what this case calls
      // as its save.
      await when(() => store.isLoaded('notify') && store.isLoaded('cloudBill'));
      return Object.assign(store, { save: () => store.saveAll() });
    },
    colleague(store) {
      tick(store, refund.id).checked = false;
      store.setRoleParam('show_money', '0');
    },
    user(store) {
      tick(store, add.id).checked = false;
      store.setRoleParam('show_customer_balance', '0');
    },
    // Two ticks and two parameters, one of each from either person. The parameters are found by
    // code across all sections. Both are '0', so their order doesn't matter.
    shown: (store) => [
      ...[refund, add].map(({ id }) => tick(store, id).checked),
      ...store.roleParamSections
        .flatMap(({ items }) => items)
        .filter(({ code }) => ['show_money', 'show_customer_balance'].includes(code))
        .map(({ curval }) => curval),
    ],
    expected: [false, false, '0', '0'],
  }),
  'data permissions of a job role': form<RecordPremissionsStore>({
    async open() {
      const store = container.resolve(RecordPremissionsStore);
      // The role has to be set before init, which takes no argument to tell it which role to load.
      store.roleId = '3';
      await store.init();
      return store;
    },
    colleague: (store) => store.checkItem(0, 1),
    user: (store) => store.checkItem(1, 1),
    // Lists every child row, so the case also relies on there being exactly two.
    shown: (store) => store.childRows1.map(({ checked }) => Boolean(checked)),
    expected: [false, false],
  }),
};

let service: TestService;
// The added price type copies an existing row under a new id, sid and name. It enters the server's
// table after the session has loaded, so loadPriceTypeItems must come last for the app to know it.
beforeAll(async () => {
  service = await TestService.start();
  const params = { sc_enableSkuPrice: '1', sales_show_ext_price: '1' };
  const types = (await startLoadedTestSession(service, { params })).table(priceTypes);
  types.add({ ...types.get('6'), id: '7', sid: '11', name: 'Export' });
  await container.resolve(UserStore).loadPriceTypeItems();
});
afterAll(() => service.stop());

test.each(Object.entries(forms))(
  '%s: a save keeps what a colleague has changed meanwhile',
  async (_, { open, colleague, user, shown, expected }) => {
    // Both forms open before either is saved, so the user's form holds outdated values in the
    // fields that the colleague changes. Opening it later would prove nothing.
    const [theirs, own] = [await open(), await open()];
    colleague(theirs);
    await theirs.save();
    user(own);
    await own.save();
    // A third form is opened for the check, because the user's own form could show values that the
    // server doesn't hold.
    expect(shown(await open())).toEqual(expected);
  },
);
