/*
 * Connects the companies of the partner network with the own customer and provider records that
 * stand for them. Who trades with whom follows from providerEpid in the account profiles, while
 * companyPartners holds, per company, the id of the own partner. A request names a side and a
 * partner, and companyOf goes from there to the company's account set, which other code can then
 * read. Binding adds an entry to companyPartners after checking side, kind and existing links.
 */
import { Identity, type PartnerKey, partnerOps } from '@client/contract/partners';
import { PartnerKind } from '@client/contract/values';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { answer, type Call, type Received } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { accountSets } from '../../seed/accounts';
import { partners } from '../../seed/partners';

/** The own customer or provider that stands for a company, by the company's account set. */
const companyPartners = defineTable('companyPartners', ({ profile: { customerEpid, providerEpid } }) =>
  [customerEpid, providerEpid].filter((id) => id !== undefined).map((id) => ({ id, partnerId: id })),
);

/** The id of the own customer or provider that stands for a company; empty when there is none. */
export const partnerIdOf = (set: AccountSet, epid: string) =>
  set.table(companyPartners).find(epid)?.partnerId ?? '';

/**
 * True means that this company is the provider, so the partner in question is its customer.
 * Accepts a number or its text; a missing value gives false.
 */
export const isProviderSide = (isProvider: unknown) => Number(isProvider) === Identity.PROVIDER;

/** The account sets of the companies that buy from this one, or that it buys from. */
const linkedEpids = ({ profile }: AccountSet, isProvider: boolean) =>
  accountSets
    .filter((one) => (isProvider ? one.providerEpid === profile.epid : one.epid === profile.providerEpid))
    .map(({ epid }) => epid);

export const providersOf = ({ service, set }: Call): AccountSet[] =>
  linkedEpids(set, false).map((epid) => service.accountSet(epid));

/**
 * Leaves out companies that no own customer stands for yet, which providersOf does not do.
 */
export const customersOf = ({ service, set }: Call): AccountSet[] =>
  linkedEpids(set, true)
    .filter((epid) => partnerIdOf(set, epid))
    .map((epid) => service.accountSet(epid));

/** A partner as a request names it. */
export type ReceivedKey = Partial<Received<PartnerKey>>;

/** The company behind the customer or provider that a request names. */
export function companyOf({ service, set }: Call, key: ReceivedKey): AccountSet {
  const isProvider = isProviderSide(key.isProvider);
  // The side chooses which of the two ids counts; the other one is ignored even if it is sent.
  const partnerId = String((isProvider ? key.customerId : key.providerId) ?? '');
  // The test for an empty partnerId is needed: partnerIdOf also gives an empty text for an
  // unlinked company, so without it a request that names no partner would match the first such
  // company.
  const epid = linkedEpids(set, isProvider).find((one) => partnerId && partnerIdOf(set, one) === partnerId);
  if (epid) return service.accountSet(epid);
  throw new Refusal([
    `该往来单位未关联商圈企业（${partnerId}）`,
    `No company on the partner network is linked to this customer or supplier (${partnerId}).`,
  ]);
}

export const linkedCompanyAnswers = [
  answer(partnerOps.companies, ({ jsonParam: { isProvider, ...filter } = {}, ...params }, { set }) => {
    // Companies without an own partner are listed too, with empty partner fields, so that they can
    // be found and bound. The side is taken out of the filter here because it has already chosen
    // the rows.
    const rows = linkedEpids(set, isProviderSide(isProvider)).map((id) => {
      const partnerId = partnerIdOf(set, id);
      return {
        id,
        name: accountSets.find(({ epid }) => epid === id)!.name,
        phone: set.table(partners).find(partnerId)?.phone ?? '',
        partnerId,
        partnerName: nameOf(set, partners, partnerId),
      };
    });
    return pageOf(rows, { ...params, jsonParam: filter }, { search: { name: ['name', 'partnerName'] } });
  }),

  answer(partnerOps.bindCompany, ({ companyId, isProvider, customerId, providerId }, call) => {
    requireRight(call);
    const { set } = call;
    const side = isProviderSide(isProvider);
    const { id: partnerId, dwxzcode, name } = set.table(partners).get(side ? customerId : providerId);
    const kind = side ? PartnerKind.customer : PartnerKind.provider;
    // Both must fit the side: the company has to trade with this one in that role, and the record
    // has to be of that kind. Otherwise a supplier's record could come to stand for a buying
    // company.
    if (!linkedEpids(set, side).includes(companyId) || dwxzcode !== kind) {
      throw new Refusal(['该企业不在商圈中', 'This company is not on your partner network.']);
    }
    // The table is keyed by company, so finding the link of a partner takes a search through all
    // entries.
    const other = set
      .table(companyPartners)
      .all()
      .find((one) => one.partnerId === partnerId);
    // One partner stands for one company at most, since companyOf must find a single answer.
    // Naming the same pair again passes this check.
    if (other && other.id !== companyId) {
      throw new Refusal([`“${name}”已绑定其他企业`, `"${name}" already stands for another company.`]);
    }
    set.table(companyPartners).add({ id: companyId, partnerId });
    return {};
  }),
];
