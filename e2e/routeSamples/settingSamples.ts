/*
 * Opens the settings pages, nearly all without params. `ParamSetting` gets a group with one
 * setting, and the password page for a seller gets the details of user 103. `DataClean` alone
 * carries `mayDropTicks`.
 */
import { type RouteSamples } from './RouteSample';

export const settingSamples: RouteSamples = {
  AggregatePay: {},
  CurrentAccount: {},
  CustomerScoreSetting: {},
  DataClean: { mayDropTicks: true },
  ESignature: {},
  // Every start passes through it.
  KnowledgeWebView: {},
  MyCustomerService: {},
  NetworkLine: {},
  ParamGroup: {},
  ParamSetting: { params: { param: [{ title: '-', data: [{ code: 'usescore', name: '-', editType: 0 }] }] } },
  ParamValue: { params: { code: 'sc_price_digits' } },
  PasswordModify: {},
  PasswordModifySeller: { params: { code: '005', name: '-', phone: '13800000005', userId: '103' } },
  PayItemsSetting: {},
  PersonalFontSetting: {},
  PersonalSettingScreen: {},
  Setting: {},
  SMSmarketing: {},
};
