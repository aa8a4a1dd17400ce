/*
 * Compares what the app's stores show with what a test ledger expects, and hands back both sides
 * as figures under matching names. Each exported comparison resolves stores from the container,
 * loads them, and only then reads their totals, turning money into cents. The expected side comes
 * from the ledger by plain sums, narrowed to the shops that the current login can see. The
 * session's user therefore has to be loaded first, since its shop and `isGM` decide which figures
 * are expected. Nothing is asserted here: the caller compares the two sides.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { UserStore } from '@/core/session/UserStore';
import { BillCenterPurchageByBillsStore } from '@/pages/bill-center/purchase/BillCenterPurchageByBillsStore';
import { HomeStore } from '@/pages/home/home-content/HomeStore';
import { CustomerAccountStore } from '@/pages/information/customer-account/CustomerAccountStore';
import { CustomerBillFlowStore } from '@/pages/information/customer-bill-flow/CustomerBillFlowStore';
import { CustomerInfoStore } from '@/pages/information/customer-info/CustomerInfoStore';
import { AccountBalanceStore } from '@/pages/mine/finance/accounts/AccountBalanceStore';
import { SaleBillListStore } from '@/pages/sale-flow/sale-bill-list/SaleBillListStore';
import { CustomerOpenSheetStore } from '@/pages/statistics/balances/CustomerOpenSheetStore';
import { CustomerShopCreditStore } from '@/pages/statistics/balances/CustomerShopCreditStore';
import { CustomerTotalCreditListStore } from '@/pages/statistics/balances/CustomerTotalCreditListStore';
import { ProviderTotalCreditListStore } from '@/pages/statistics/balances/ProviderTotalCreditListStore';
import { CustomerSumStore } from '@/pages/statistics/data-tab/CustomerSumStore';
import { IncomeTableByOrderStore } from '@/pages/statistics/payments/IncomeTableByOrderStore';
import { RankByProfitStore } from '@/pages/statistics/profit/RankByProfitStore';
import { PurchageSumByProviderStore } from '@/pages/statistics/purchases/PurchageSumByProviderStore';
import { SaleAnalysisFormStore } from '@/pages/statistics/sale-analysis/SaleAnalysisFormStore';
import { type DocumentKind, type Held, type Ledger, SHOPS, sum } from './testLedger';
import { centsOf, openDocument, PaymentPage } from './testTrade';

/**
 * `id` has to be the partner id that the ledger's documents carry. `name` only labels figures
 * here.
 */
export interface Partner {
  id: string;
  name: string;
}

/** Figures by the place that shows them, in cents. */
type Figures = Record<string, number>;
/**
 * Both sides need the same keys, so a figure added to one has to be added to the other.
 */
type Compared = [shown: Figures, expected: Figures];

interface SumList {
  load(refresh: boolean): Promise<unknown>;
  setTabMode?(mode: string): void;
  readonly bottomItems: readonly { title?: string; titleValue?: unknown }[];
}

/**
 * Sets the mode before loading, so that the load can use it, and reads the total by its title. The
 * title has to match exactly.
 */
async function listSum(List: StoreClass<SumList>, title: string, mode?: string): Promise<number> {
  const list = container.resolve(List);
  if (mode) list.setTabMode?.(mode);
  await list.load(true);
  return centsOf(list.bottomItems.find((item) => item.title === title)?.titleValue);
}

const billKinds: readonly DocumentKind[] = ['sale', 'order', 'purchase', 'purchaseOrder'];
/**
 * Payments, top-ups and adjustments are left out, as `comparePage` has no case for them.
 */
export const hasBillPage = ({ kind }: Held) => billKinds.includes(kind);

/** The page of a document, and what a tap on Cash would pay there. */
export async function comparePage(ledger: Ledger, held: Held): Promise<Compared> {
  const page = await openDocument(held);
  const name = `${held.kind} ${held.id}`;
  // The ledger has debts below 0, the page's amount to pay is above 0. A sale of 5000 with 2000
  // paid is open at -3000, so 3000 is due. Subtracting from 0 keeps a settled document at 0, where
  // a unary minus would give -0, which strict comparisons can tell apart.
  const due = 0 - ledger.balanceOn(held);
  if (held.kind === 'purchase') return [{ [name]: 0 - centsOf(page.data?.finpay_balance) }, { [name]: due }];
  // Both sides stop at 0. With a deposit of 12000 and goods for 10000 still to come, `due` is
  // -2000 and 0 is expected.
  if (held.kind === 'purchaseOrder') {
    // Nothing is paid back on its page.
    return [{ [name]: Math.max(0, 0 - centsOf(page.data?.finpay_balance)) }, { [name]: Math.max(0, due) }];
  }
  // Without a payment page the shown amount is 0, which matches only a document with nothing due.
  return [{ [name]: PaymentPage.of(page)?.tap() ?? 0 }, { [name]: due }];
}

/** A customer's page, account and statement. */
export async function compareCustomer(ledger: Ledger, { id, name }: Partner): Promise<Compared> {
  const { user, isGM } = container.resolve(UserStore);
  const shop = String(user?.invid);
  // The ids have to be set before the loads below. Each store has its own spelling of the field.
  const page = Object.assign(container.resolve(CustomerInfoStore), { id });
  const account = Object.assign(container.resolve(CustomerAccountStore), { dwid: id });
  const statement = Object.assign(container.resolve(CustomerBillFlowStore), { dwId: id });
  await Promise.all([page.loadCustomer(), account.load(true), statement.load()]);
  // The customer's page is expected to count all shops for either login, the statement only the
  // login's shop, and the account depends on `isGM`.
  const [all, here] = [ledger.balance(id), ledger.balance(id, shop)];
  return [
    {
      [`${name}'s page`]: centsOf(page.getLastBalance()),
      [`${name}'s account`]: centsOf(account.bottomItems[0]?.titleValue),
      [`${name}'s statement`]: centsOf(statement.summary?.closingBalance),
    },
    { [`${name}'s page`]: all, [`${name}'s account`]: isGM ? all : here, [`${name}'s statement`]: here },
  ];
}

/** The home page, the data tab, the lists and the reports. */
export async function compareSums(
  ledger: Ledger,
  customers: readonly Partner[],
  providers: readonly Partner[],
): Promise<Compared> {
  const { user, isGM } = container.resolve(UserStore);
  const shops = isGM ? SHOPS : [String(user?.invid)];
  const isSeen = ({ shop }: Held) => shops.includes(shop);
  // Balances are netted per customer before debts are picked: -3000 in one shop and 1000 in the
  // other is a single debt of 2000 for `isGM`. Customers at 0 or in credit drop out.
  const debts = customers
    .map(({ id }) => (isGM ? ledger.balance(id) : ledger.balance(id, shops[0])))
    .filter((balance) => balance < 0);
  // Covers all shops, whatever the login.
  const balances = (partners: readonly Partner[]) => sum(partners.map(({ id }) => ledger.balance(id)));
  // Looks at single documents, without netting: a sale open at -3000 counts in full even if the
  // customer has 1000 left over elsewhere.
  const unpaid = (...kinds: string[]) =>
    ledger.find((held) => kinds.includes(held.kind) && isSeen(held) && held.open < 0);

  const home = container.resolve(HomeStore);
  const dataTab = container.resolve(CustomerSumStore);
  const accounts = container.resolve(AccountBalanceStore);
  const sales = container.resolve(SaleBillListStore);
  // Only the first three results are sums. The other loads fill their stores, which may be read
  // only after this wait.
  const [balance, balanceByShop, unpaidOnBills] = await Promise.all([
    listSum(CustomerTotalCreditListStore, 'Balance'),
    listSum(CustomerShopCreditStore, 'Balance'),
    listSum(CustomerOpenSheetStore, 'Unpaid'),
    home.loadHomePageData(),
    dataTab.load(),
    accounts.load(true),
    sales.load(true),
  ]);
  // Holds the number of debtors first and their debts second.
  const debtors = dataTab.custAmountData.find(({ key }) => key === 'notPaid')!.data;
  // Customers in debt and unpaid sales are counts, the rest is cents.
  const shown: Figures = {
    'home: debts': centsOf(home.homePageData.debtMoney),
    'home: received': centsOf(home.homePageData.paidMoney),
    'data tab: customers in debt': Number(debtors[0]?.value),
    'data tab: debts': centsOf(debtors[1]?.value),
    'balances of customers': balance,
    'balances by shop': balanceByShop,
    'billing by customer: unpaid': unpaidOnBills,
    'unpaid sales': sales.rows.filter(({ originData }) => originData.flag === '0').length,
    accounts: sum(accounts.rows.map(({ originData }) => centsOf(originData.balance))),
  };
  // A shop without any entry in the ledger's sums counts as 0.
  const expected: Figures = {
    'home: debts': 0 - sum(debts),
    'home: received': sum(shops.map((shop) => ledger.received[shop] ?? 0)),
    'data tab: customers in debt': debts.length,
    'data tab: debts': 0 - sum(debts),
    'balances of customers': balances(customers),
    'balances by shop': sum(customers.flatMap(({ id }) => shops.map((shop) => ledger.balance(id, shop)))),
    'billing by customer: unpaid':
      0 - sum(unpaid('sale', 'payment').flatMap(({ partner, open }) => (partner ? open : []))),
    // The list has the sales of all shops.
    'unpaid sales': ledger.find(({ kind, open }) => kind === 'sale' && open < 0).length,
    accounts: sum(shops.map((shop) => ledger.accounts[shop] ?? 0)),
  };
  const purchases = ledger.find(({ kind }) => kind === 'purchase');
  // Only the owner sees what is owed to providers. A list that has only voided bills adds these up.
  if (!isGM || !purchases.length) return [shown, expected];
  // The second list sum is loaded only if the first is 0. Signs are dropped on both sides, so only
  // the size of the total is compared.
  return [
    {
      ...shown,
      'balances of providers': await listSum(ProviderTotalCreditListStore, 'Balance'),
      'unpaid purchases': Math.abs(
        (await listSum(BillCenterPurchageByBillsStore, 'Unpaid')) ||
          (await listSum(BillCenterPurchageByBillsStore, 'Balance')),
      ),
    },
    {
      ...expected,
      'balances of providers': balances(providers),
      'unpaid purchases': Math.abs(sum(purchases.map(({ open }) => open))),
    },
  ];
}

/** What was sold and bought. */
export async function compareReports(ledger: Ledger): Promise<Compared> {
  const { user, isGM } = container.resolve(UserStore);
  // Returns have a negative `charged` and lower the sum: 10000 sold and 2500 returned give 7500.
  // Payments don't matter here.
  const traded = (kind: DocumentKind) =>
    sum(
      ledger
        .find((held) => held.kind === kind && (isGM || held.shop === String(user?.invid)))
        .map(({ charged }) => charged),
    );
  const [sold, bought] = [traded('sale'), traded('purchase')];
  const home = container.resolve(HomeStore);
  // The names follow the order of the calls, and the last load has no name because its figures are
  // read from `home`.
  const [byShop, byCustomer, incomeByBill, profitByCustomer, byProvider] = await Promise.all([
    listSum(SaleAnalysisFormStore, 'Net sales', 'byShop'),
    listSum(SaleAnalysisFormStore, 'Net sales', 'byCustomer'),
    listSum(IncomeTableByOrderStore, 'Sales amount'),
    listSum(RankByProfitStore, 'Net sales', 'dwxx'),
    listSum(PurchageSumByProviderStore, 'Amount'),
    home.loadHomePageData(),
  ]);
  // The variable names serve as keys, so renaming one means renaming it on the expected side too.
  // Every sales report has to reach the same total, however it groups the sales.
  return [
    {
      'home: sold': centsOf(home.homePageData.salesMoney),
      'home: bought': centsOf(home.homePageData.purinMoney),
      ...{ byShop, byCustomer, incomeByBill, profitByCustomer, byProvider },
    },
    {
      ...{ 'home: sold': sold, 'home: bought': bought },
      ...{ byShop: sold, byCustomer: sold, incomeByBill: sold, profitByCustomer: sold, byProvider: bought },
    },
  ];
}
