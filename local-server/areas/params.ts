/*
 * Reads and saves the parameters of an account set, and answers some related requests about
 * prices, ticket binding and the user's role. Single and batch saves go through one function,
 * which checks the right and the value, stores the value as text and pushes the change.
 * Descriptions of a parameter combine its stored value with the rules and texts that the client
 * shares.
 */
import {
  acceptsValue,
  isOfferedParam,
  offeredParams,
  onOff,
  type ParamRule,
  unsetValueOf,
} from '@client/contract/offeredParams';
import { type ParamOption, paramOps } from '@client/contract/params';
import { permissionMap } from '@client/contract/permissions';
import texts from '@client/contract/texts.json';
import { bookOf } from '../book/bookOf';
import type { AccountSet } from '../core/AccountSet';
import { answer, type Call } from '../core/answer';
import { Refusal } from '../core/Refusal';
import { columnOf, requireRight, roleParamOf } from '../core/rights';
import { staff } from '../seed/organisation';
import { industries } from '../seed/params';
import { partners } from '../seed/partners';
import { savePriceType } from './dictionaries/savePriceType';
import { roundPrices } from './goods/repricing';
import { setTicketBinding } from './ticketBindings';

/** The values for a shop, or else for the user's own. */
function listed({ set, session }: Call, codes: string, shopId?: string) {
  // A missing shop, an empty string and "0" all fail this test and lead to the shop or warehouse
  // of the user's staff record.
  const forShop = Number(shopId) ? shopId : set.table(staff).get(session.login.staffId).depid;
  return codes.split(',').flatMap((name) => {
    const val = set.param(name, forShop);
    // A code without a value is left out, so the answer can be shorter than the list of codes.
    return val === undefined ? [] : [{ name, val }];
  });
}

function textOf(set: AccountSet, name: string): string {
  const row = (texts as Record<string, Record<string, string> | undefined>)[`_param.${name}`];
  // A code or label without an entry in the texts is shown as it is.
  return row ? set.say([row['zh-Hans']!, row.en!]) : name;
}

function optionsOf(set: AccountSet, code: string): ParamOption[] {
  if (code === 'sc_industry') return industries.map(([sid, name]) => ({ sid, name: set.say(name) }));
  // A code that is not offered is handled by the on/off rule. Only rules of the kind "choice" have
  // options to list, and a label with a placeholder gets the choice's count filled in.
  const rule: ParamRule = isOfferedParam(code) ? offeredParams[code] : onOff;
  if (rule.kind !== 'choice') return [];
  return rule.choices.map(({ sid, label, count }) => ({
    sid,
    name: textOf(set, label).replace('%{count}', String(count)),
  }));
}

/**
 * All checks come before the first write, so a refused setting is neither stored nor pushed. Only
 * offered codes have a rule that the value is held against.
 */
function save({ set, service, session }: Call, code: string | undefined, val = '') {
  requireRight({ set, session }, permissionMap.settings.systemParams);
  if (!code) throw new Refusal(['参数编码不能为空', 'The parameter code must not be empty.']);
  if (isOfferedParam(code) && !acceptsValue(offeredParams[code], String(val))) {
    throw new Refusal(['该参数不支持这个值', 'This setting does not accept that value.']);
  }
  set.params.set(code, String(val));
  const change = { bizType: 126, metas: { tagOne: '126' }, body: { code, val: code } };
  service.pushes.push({ epid: session.epid }, change);
  // The profile keeps its own flag for this choice, so it has to be set along with the parameter.
  if (code === 'sc_industry') set.profile.industryChosen = true;
}

export const paramAnswers = [
  answer(paramOps.system, ({ codes, shopId }, call) => ({ dataList: listed(call, codes, shopId) })),
  answer(paramOps.systemByCode, ({ code }, call) => ({
    dataList: Object.fromEntries(listed(call, code).map((entry) => [entry.name, entry])),
  })),
  answer(paramOps.save, ({ code, val }, call) => {
    save(call, code, val);
    return {};
  }),
  answer(paramOps.saveBatch, ({ jsonparam: { paramSettingList } }, call) => {
    // Each setting passes the same checks as a single save. They are stored in the given order, so
    // the last of two with the same code stays.
    for (const { code, val } of paramSettingList) save(call, code, val);
    return {};
  }),
  answer(paramOps.detail, ({ code }, { set }) => {
    // A stored empty string is kept, because `??` replaces only null and undefined. An unset
    // parameter shows the unset value of its rule, or an empty string if it has no rule.
    const val = set.param(code) ?? (isOfferedParam(code) ? unsetValueOf(code) : '');
    return { id: code, name: textOf(set, code), val, sid: val, valList: optionsOf(set, code) };
  }),
  answer(paramOps.options, ({ id }, { set }) => ({ dataList: optionsOf(set, id) })),

  answer(paramOps.savePriceTypes, ({ typeList }, call) => {
    for (const type of typeList) savePriceType(call, type);
    return {};
  }),
  answer(paramOps.recomputePrices, (_, call) => {
    requireRight(call, permissionMap.settings.systemParams);
    roundPrices(call.set);
    return {};
  }),

  answer(paramOps.billTicket, ({ billid }, { set, origin }) => {
    // There are three outcomes: no known customer gives flag 0 alone, a customer with an openid
    // gives flag 1 and the name, and one without gives flag 0 with the address for binding.
    const customer = set.table(partners).find(bookOf(set).get(billid).partnerId);
    if (!customer) return { flag: 0 };
    return customer.openid
      ? { flag: 1, nickName: customer.name, ebUserShopId: customer.id }
      : { flag: 0, callbackUrl: `${origin}/amktweb/bindTicket?epid=${set.profile.epid}&dwid=${customer.id}` };
  }),
  answer(paramOps.unbindTicket, ({ ebUserShopId }, { set, session }) => {
    requireRight({ set, session });
    setTicketBinding(set, ebUserShopId, false);
    return {};
  }),

  answer(paramOps.role, ({ codes }, call) => ({
    dataList: codes.split(',').map((code) => ({ code, val: roleParamOf(call, code) })),
  })),
  answer(paramOps.sensitiveFields, ({ codes }, call) => ({
    dataList: codes.split(',').map((code) => ({ code, val: columnOf(call, code) })),
  })),
];
