/*
 * Maps route names to the way a test can open each page: ready params, or an `open` function that
 * walks there with the client. Params serve pages whose input can be written down beforehand;
 * `open` serves those that need an id from the running service, a login of their own or clicks on
 * an earlier page. Ids such as `10001` and `2002` are fixed, so they must match the records of the
 * service under test. `builtRoutesWithoutSample` compares the map with the app's routes and lists
 * the built ones that have no entry.
 */
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { saleOrderOps } from '@client/contract/saleOrders';
import { boundSampleTags, unboundSampleTags } from '@client/platform/rfid-reader/sampleTags';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { testRequester } from '../local-server/testRequester';
import { allRoutes } from '../src/app/routes/allRoutes';
import { notBuilt } from '../src/app/routes/route';
import { BillType } from '../src/billing/BillType';
import { testLine } from '../src/billing/lines/testLines';
import { StatementsType } from '../src/pages/information/statements/StatementsType';
import type { Surroundings } from './browserTest';

/**
 * `undefined extends Params` asks whether the route can be opened without params: if so, `params`
 * may be left out, otherwise the compiler demands it. The default `unknown` makes it optional,
 * while `never` makes the first form impossible to fill and leaves only `open`. `open?: undefined`
 * in the first form lets code test `sample.open` to tell the two forms apart.
 */
export type RouteSample<Params = unknown> = {
  /** The route exists only before a login. */
  loggedOut?: true;
} & (
  | ((undefined extends Params ? { params?: Params } : { params: Params }) & { open?: undefined })
  /** For a page that takes a live store or a generated address: the steps that lead to it from the home tab. */
  | { open(surroundings: Surroundings): Promise<void> }
);

/**
 * Fills the callback params that pages require. What a page hands back is dropped, so these
 * samples can show that it opens, not what it returns.
 */
const ignore = () => {};

/** The id of a sales bill that was corrected, shared and partly delivered. */
async function deliveredSaleId({ service }: Surroundings): Promise<string> {
  // `testRequester` gets no login here and so uses its default. The first delivery in the reply is
  // taken, whichever it is; an empty reply leaves `dataList[0]` undefined and the next line
  // throws, since `!` is only a promise to the compiler.
  const { dataList = [] } = await testRequester(service)(saleDeliveryOps.list, {});
  // `salesBillInfos` is JSON text inside the reply, so it needs a parse of its own:
  // `[{"salesBillId":"12"}]` gives `12`. Only the first sales bill of the delivery is used, and an
  // empty array throws.
  return JSON.parse(dataList[0]!.salesBillInfos)[0].salesBillId;
}

/**
 * Both history pages take the same params, so only the route differs. `RouteSample<never>` rules
 * out the form with ready params and leaves a value that fits the entry of either route.
 */
const historySample = (route: 'BillChangeHistory' | 'BillChangeTrack'): RouteSample<never> => ({
  // The id is fetched when the sample is opened, not when this module loads, because it has to
  // come from the running service.
  open: async (surroundings) =>
    surroundings.client.navigate({
      route,
      params: { billid: await deliveredSaleId(surroundings), billType: 21 },
    }),
});

/**
 * Ids and names are comma-separated lists paired by position: color 2 is Blue, size 3 is L. Two
 * colors and three sizes give six combinations. Keep the lists of each pair equally long.
 * `GoodsBarCodeInput` and `GoodsSKUInvRemind` spread this object into their params.
 */
const skuAxes = { colorIds: '1,2', colorNames: 'Red,Blue', sizeIds: '1,2,3', sizeNames: 'S,M,L' };

/** How the tests in `everyRoute` open each built route, as the owner of the first sample company. Keep it sorted. */
export const routeSamples: { [Name in RouteName]?: RouteSample<RouteParams<Name>> } = {
  AccountAuthList: {},
  AddPrinterScreen: {},
  AgencyRecieveMoneyList: {},
  AggregatePay: {},
  AggregateSearch: {},
  AllFunction: {},
  ApplicationTab: {},
  AuthcodeDetailsPro: {},
  AuthcodeManager: {},
  AuthcodeManagerPro: {},
  AuthDeviceManage: {},
  AuthDevicePage: {
    params: { device: { deviceIdentity: 'd', deviceName: 'Pixel 8', staffId: '104', epid: '7001' } },
  },
  BatchPrintBarCode: {
    params: {
      skus: [
        {
          overData: { styleId: '10001', styleCode: 'A1', styleName: 'Shirt' },
          data: [{ colorId: '1', sizeId: '1', colorName: 'Red', sizeName: 'M', num: 2 }],
        },
      ],
    },
  },
  BillChangeHistory: historySample('BillChangeHistory'),
  BillChangeTrack: historySample('BillChangeTrack'),
  BillSettlement: {
    async open({ client }) {
      await client.navigate({ route: 'SaleBillForm', params: { skus: [testLine({ sku: '10001_1_1' })] } });
      // The name is matched in English and Chinese, so the sample works in either language. The
      // anchors keep out longer names that merely contain the word, and `last` takes the latest
      // match in the document when there are several such buttons.
      await client.page
        .getByRole('button', { name: /^(Settle|结算)$/ })
        .last()
        .click();
      // A click does not wait for the settlement to appear; without this line `open` could finish
      // while the sales form is still shown.
      await client.page.getByTestId('amount-due').waitFor();
    },
  },
  BillSuccess: {
    params: {
      config: {
        title: 'Saved',
        items: [{ title: 'Bill number', value: 1 }],
        bottomItems: [{ type: 'backRoot', title: 'Home' }],
      },
    },
  },
  BillVertifyList: { params: { dwid: '2002', defaultCheckedIds: [], completeHanlder: ignore } },
  BindStaff: {},
  BindStaffPro: {},
  BrandDiscount: {},
  BrandDiscountEditScreen: { params: { action: 'edit', id: '1' } },
  BrandEdit: {},
  BrandList: {},
  BrandSelect: { params: { completeHanlder: ignore } },
  Category: {},
  CloudBill: {},
  CloudBillTab: {},
  CustomerProperty: {},
  CustomerPropsCustom: {},
  CustomPropEdit: { params: { parentid: '1', id: '2' } },
  CustomPropList: { params: { parentid: '1' } },
  EditShopQRCode: { params: { item: { qrContent: 'https://example.com/pay' }, completeHandler: ignore } },
  Finance: {},
  GoodsPropsCustom: {},
  HomeBillGroup: {},
  HomeInvGroup: {},
  HomeMessageList: {},
  HomeSumGroup: {},
  MatProperty: {},
  Organization: {},
  PriceTypeEdit: { params: { isEdit: false, isDefault: false } },
  PriceTypeList: {},
  CategoryArea: {},
  CategoryEdit: {},
  CategoryImport: {},
  CategoryMultiCheck: { params: { selectedItems: [{ code: 101, value: 'T' }], callback: ignore } },
  CategoryParent: {},
  CitySelect: { params: { completeHanlder: ignore } },
  ClassSelect: { params: { completeHanlder: ignore } },
  ColorSizeEdit: { params: { editType: 0, ids: '2,3', callback: ignore } },
  ColorSizeGroupEdit: {
    // The group editor is entered through a button of the color and size page, so no params for it
    // have to be made up here.
    async open({ client }) {
      await client.waitForLocalData();
      await client.navigate({ route: 'ColorSizeEdit', params: { editType: 1 } });
      // Matches `Edit 字母码` as well as `编辑 字母码`. The pattern has no end anchor, so text after the
      // group's name does not matter, but a group of this name must exist in the sample data.
      await client.page.getByRole('button', { name: /^(Edit|编辑) 字母码/ }).click();
    },
  },
  CurrentAccount: {},
  ConnectBluePrinter: {},
  CustomerBillFlow: { params: { dwId: '2002', dwName: 'Sample' } },
  CustomerAccount: { params: { dwid: '2002' } },
  CustomerAdd: {},
  CustomerCate: {},
  CustomerCateEdit: {},
  CustomerCateSelect: { params: { completeHanlder: ignore } },
  CustomerDetail: { params: { id: '2002', name: 'Ann' } },
  CustomerExportSetting: { params: { completeHanlder: ignore } },
  CustomerInfoClassic: { params: { id: '2002' } },
  CustomerInfoNew2: { params: { id: '2002' } },
  CustomerList: {},
  CustomerSaleFlow: { params: { dwid: '2002' } },
  CustomerSaleHistory: { params: { dwid: '2002' } },
  CustomerSetting: {},
  CustomerTakeGoodsFlow: { params: { dwid: '2002' } },
  CustomerScoreSetting: {},
  CustomerScoreAdjustEdit: { params: { dwid: '2002', show_dwid: 'Ann' } },
  CustomerScoreDetails: { params: { dwid: '2002', show_dwid: 'Ann' } },
  CustomerSelect: { params: { completeHanlder: ignore } },
  CustomerStatistics: { params: { id: '2002', showPortrait: true } },
  DataClean: {},
  DepartmentMultiCheck: { params: { callback: ignore } },
  ESignature: {},
  EWebView: { params: { route: '/help' } },
  FastSearch: {},
  FunctionCustomer: {},
  GatherFunction: {},
  GoodsExecStandardList: {},
  GoodsExecStandEdit: {},
  GoodsSafeClassEdit: {},
  GoodsPurchaseDetail: {
    params: {
      styleId: '10001',
      code: 'A1',
      name: 'Shirt',
      fileid: '',
      scope: { dwId: '9001', startDate: '', endDate: '' },
    },
  },
  GoodsSafeClassList: {},
  GoodsAnalysis: {},
  GoodsBatchAdjustHistory: {},
  GoodsBarCodeInput: {
    params: { ...skuAxes, items: [{ key: '1_1', code: 'A100' }], completeHandler: ignore },
  },
  GoodsCustomerBuyDetails: {
    params: {
      ...{ clientid: '2002', styleid: '10001', shopid: '0', prodate1: '2020-01-01', prodate2: '2099-12-31' },
      ...{ dwxxname: 'Ann', main_optime: '', marketdate: '', salenum: '3', saleSum: '240', buytimes: '2' },
      ...{ backnum: '0', backSum: '0' },
    },
  },
  GoodsCustomerBuyFlow: {
    params: {
      ...{ styleid: '10001', dwid: '2002', colorid: '1', sizeid: '1' },
      goodsInfo: {
        code: 'A1',
        name: 'Shirt',
        fileid: '',
        shopid: '0',
        prodate1: '2020-01-01',
        prodate2: '2099-12-31',
      },
    },
  },
  GoodsDesignerList: {},
  GoodsDetails: { params: { id: '10003' } },
  GoodsStatisticsScreen: { params: { param: { id: '10001' } } },
  SellerAdd: { params: { id: '103' } },
  SellerDetail: { params: { id: '103' } },
  SellerList: {},
  SeparateStore: { params: { shopId: '1' } },
  ShopAdd: { params: { id: '1' } },
  ShopInfo: { params: { id: '1' } },
  ShopList: {},
  ShopQRCode: { params: { code: 'https://example.com/pay', tip: 'Pay' } },
  StaffSearch: {},
  TaskTab: {},
  TaskView: {},
  TotalGoodsInv: { params: { pk: '10001' } },
  GoodsForm: { params: { id: '10003' } },
  GoodsList: {},
  GoodsPropertyEditHistory: {},
  GoodsSKUInvRemind: { params: { ...skuAxes, styleid: '10003' } },
  GoodsWashingList: {},
  HomeCustom: {},
  HomeFuncSort: {},
  HomeTab: {},
  ImageBrowser: { params: { medias: [] } },
  HotGoodsSetting: {},
  IMWebView: {},
  industry: {
    loggedOut: true,
    // Although marked `loggedOut`, this sample needs an account: it starts without a session and
    // then logs in with a number of its own. The login must come before `goTo`.
    async open({ client }) {
      await client.logIn('13800000007');
      await client.goTo({ route: 'industry' });
    },
  },
  IssueWebView: {},
  // Every start passes through it.
  KnowledgeWebView: {},
  InvDistribution: { params: { styleid: '10001', styleCodeName: 'Shirt/A1' } },
  Launch: { loggedOut: true, open: ({ client }) => client.goTo() },
  Login: { loggedOut: true },
  LogisEdit: { params: { id: '701' } },
  LogisList: {},
  LogUpload: {},
  MultiImgsEditScreen: { params: { onConfirm: ignore } },
  MixScan: {},
  NewBillDetail: {
    open: async (surroundings) =>
      surroundings.client.navigate({
        route: 'NewBillDetail',
        params: { id: await deliveredSaleId(surroundings) },
      }),
  },
  PackageStatusEdit: {},
  PackageStatusSetting: {},
  PackStatusSelect: { params: { completeHanlder: ignore } },
  MyCustomerService: {},
  NetworkLine: {},
  ParamGroup: {},
  ParamSetting: { params: { param: [{ title: '-', data: [{ code: 'usescore', name: '-', editType: 0 }] }] } },
  ParamValue: { params: { code: 'sc_price_digits' } },
  PasswordModify: {},
  PasswordModifySeller: { params: { code: '005', name: '-', phone: '13800000005', userId: '103' } },
  PayItemsSetting: {},
  PDF: { params: { title: '-', source: { uri: 'about:blank' }, needShare: true } },
  PersonalCenter: {},
  PersonalFontSetting: {},
  PersonalSettingScreen: {},
  PhoneLogin: { loggedOut: true },
  PositionEdit: { params: { id: '3', name: 'Salesperson' } },
  PositionList: {},
  PrintBarCodeBatch: { params: { styleIds: ['10001'] } },
  PrinterReceiveH5Screen: {},
  PrintTemplateScreen: {},
  PrivacyPolicy: { loggedOut: true },
  ProviderAdd: { params: { id: '9001' } },
  ProviderDetail: { params: { id: '9001', name: 'Redgate' } },
  ProviderInfo: { params: { id: '9001' } },
  ProviderList: {},
  ProviderPriceRule: { params: { dwid: '9001', name: 'Redgate' } },
  ProviderPropsCustom: {},
  ProviderSelect: { params: { completeHanlder: ignore } },
  PurchasePendingBillList: {},
  PurchaseSaleStock: {},
  RFIDBind: { params: { scanData: unboundSampleTags(2) } },
  RFIDBindRecord: {},
  RFIDDebug: {},
  RFIDQuery: { params: { epcids: [...boundSampleTags(7), ...unboundSampleTags(1)] } },
  RFIDScan: {},
  RecordPremissions: { params: { roleId: '3', name: 'Salesperson' } },
  RegionControl: { params: { title: 'Area control' } },
  SaleBillAgencyVerfitySelectList: { params: { completeHanlder: ignore } },
  SaleBillByOrderForm: {
    async open({ client, service }) {
      const send = testRequester(service);
      // The filter narrows the list, and the first order left is used. With none left, reading
      // `id` below throws, so the sample data has to hold at least one match.
      const { dataList = [] } = await send(saleOrderOps.list, {
        jsonparam: { flag: '1,2', invalidflag: '0' },
      });
      await client.navigate({ route: 'SaleBillByOrderForm', params: { id: dataList[0]!.id } });
    },
  },
  SaleBillByOrderList: {},
  SaleBillDetailsList: {},
  SaleBillForm: {},
  SaleBillList: {},
  SaleByOrderScreen: {},
  SaleOrderBillForm: {},
  SaleOrderBillList: {},
  SaleOrderByStockoutQueryList: {},
  SaleOrderDetailsList: {},
  SaleOrderPendingBillList: {},
  SalePendingBillList: {},
  SaleReturnTable: {},
  Scan: {},
  ScanBilling: { params: { billType: BillType.check, bottomHidden: true } },
  ScanBillingPage: { params: { billType: BillType.Sale, completeHanlder: ignore } },
  SearchGoodsByPic: {},
  SelectMatDetail: {
    async open({ client }) {
      // Local data is awaited before the route is entered; going there at once could open the page
      // before the client has loaded goods `10003`.
      await client.waitForLocalData();
      await client.navigate({ route: 'SelectMatDetail', params: { styleid: '10003', billType: 0 } });
    },
  },
  SelectMats: { params: { billType: BillType.Sale, completeHanlder: ignore } },
  SelectPrintModeScreen: {},
  SellerAuthAdd: { params: { epid: '7001', completeHandler: ignore } },
  SellerAuthList: {},
  ServiceContract: { loggedOut: true },
  SetGoodsColor: {
    params: {
      images: [{ fileid: '1' }, { fileid: '2' }],
      colorDocs: [{ colorId: '1', docId: '1' }],
      colorIds: '1,2',
      onValueChange: ignore,
    },
  },
  Setting: {},
  ShippingSpaceList: {},
  ShopSelect: { params: { completeHanlder: ignore } },
  SkuEditView: {
    params: {
      sku: {
        mat_propdres_styleid: '1',
        mat_propdres_colorid: '1',
        mat_propdres_sizeid: '1',
        num: 3,
        price: 10,
        realprice: 10,
        total: 30,
      },
    },
  },
  SmartScanner: {},
  SpecialGoods: { params: { specialSKUs: [], customer: { id: '1', score: 1200 } } },
  SpecialGoodsDetailEdit: {},
  SpecialGoodsEdit: {},
  SMSmarketing: {},
  SkuPriceEdit: {
    params: {
      rows: [
        { colorId: '1', sizeId: '1', show_colorId: 'Red', show_sizeId: 'M', purPrice: '40', stdPrice1: '98' },
      ],
    },
  },
  StaffCommission: {},
  StaffCommissionRuleConfigForm: { params: { id: '1' } },
  StaffCommissionRuleConfigList: {},
  StaffSelect: { params: { completeHanlder: ignore } },
  TableDetailForm: { params: { title: 'Details', items: [{ title: 'Quantity', desc: 0 }] } },
  Statement: { params: { type: StatementsType.StatementsTypeCustomer } },
  TakePhoto: {},
  TreeSelectSearchPage: { params: { data: [{ code: '1', value: 'Root' }], enableSearchBar: true } },
  UnicodeDetail: { params: { unicode: 'U5000010001', styleId: 10001, colorId: 1, sizeId: 1 } },
  UnitEdit: {},
  UnitList: {},
  UnitSelect: { params: { completeHanlder: ignore } },
  UnitSelectManage: {
    params: {
      isMultipleUnit: true,
      selectParams: { completeHanlder: ignore },
      manageParams: { completeHandler: ignore },
    },
  },
  VAVUzo_PrintTemplateScreen: {},
  VAVUzo_SelectPrintModeScreen: {},
  'vek-commission': {},
  WebView: {
    // The origin belongs to the running service, so the address is put together on opening and
    // cannot be a constant in `params`.
    open: ({ client, service }) =>
      client.navigate({ route: 'WebView', params: { url: `${service.origin}/web/help` } }),
  },
};

/**
 * Names the built routes that still need a sample, in the order of `allRoutes`. A route counts as
 * unbuilt only if its loader is the very `notBuilt` value, compared by identity. `in` looks for
 * the key and not for content, so `{}` is a full sample: `HomeTab: {}` keeps `HomeTab` off the
 * list, while a built route with no key is put on it. The list is computed once, when the module
 * loads.
 */
export const builtRoutesWithoutSample = Object.entries(allRoutes)
  .filter(([name, load]) => load !== notBuilt && !(name in routeSamples))
  .map(([name]) => name);
