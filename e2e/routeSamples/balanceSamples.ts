/*
 * Opens the statements and credit lists of customers and providers. Pages about one party get
 * fixed params, while pages about one bill look up its id in the service's book when they open.
 */
import { lastPurchase, sharedSaleId } from './billSamples';
import type { RouteSample, RouteSamples } from './RouteSample';

/**
 * Shared by the per-shop and total credit pages and their PDF exports, so a change here reaches
 * six entries.
 */
const statement = { params: { dwid: '2002', shopid: '1', title: 'Ann' } };
const parentStatement = { params: { dwid: '2060', title: 'Ann' } };
const providerStatement = { params: { dwid: '9001', shopid: '', title: 'Mill' } };

/**
 * `never` leaves only the `open` form, which fits the entries of both routes.
 */
const billSample = (
  route: 'CustomerBySuperDetailsForm' | 'CustomerTotalCreditDetailsForm',
): RouteSample<never> => ({
  open: async (surroundings) =>
    surroundings.client.navigate({ route, params: { pk: sharedSaleId(surroundings) } }),
});

export const balanceSamples: RouteSamples = {
  CustomerBySuperAllStatisticsList: { params: {} },
  CustomerBySuperDetailPdfExport: parentStatement,
  CustomerBySuperDetails: parentStatement,
  CustomerBySuperDetailsForm: billSample('CustomerBySuperDetailsForm'),
  CustomerBySuperList: {},
  CustomerOpenDetailSheet: { params: { dwid: '2002', prodate1: '2020-01-01', prodate2: '2099-12-31' } },
  CustomerOpenSheet: {},
  CustomerShopCredit: {},
  CustomerShopCreditAllList: statement,
  CustomerShopCreditDetailsList: statement,
  CustomerShopCreditDetailsPdfExport: statement,
  CustomerSumByDateList: {},
  CustomerTotalCreditAllStatistics: statement,
  CustomerTotalCreditDetails: statement,
  CustomerTotalCreditDetailsForm: billSample('CustomerTotalCreditDetailsForm'),
  CustomerTotalCreditDetailsPdfExport: statement,
  CustomerTotalCreditList: {},
  LogisCreditDetailsList: { params: { logisDwid: '701', shopid: '1' } },
  LogisSumCreditList: {},
  ProviderShopCredit: {},
  ProviderTotalCreditDetails: providerStatement,
  ProviderTotalCreditDetailsForm: {
    async open(surroundings) {
      // The latest valid purchase is looked up only now, so purchases made earlier in the same
      // test count too.
      const params = { pk: lastPurchase(surroundings).id };
      await surroundings.client.navigate({ route: 'ProviderTotalCreditDetailsForm', params });
    },
  },
  ProviderTotalCreditDetailsPdfExport: providerStatement,
  ProviderTotalCreditList: {},
};
