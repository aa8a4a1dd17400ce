/*
 * Opens a select page for partner companies, which searches and pages on the service and hands the
 * chosen company to `onChoose`. A user who is the provider picks a customer, otherwise a provider.
 */
import { i18n } from '@client/base/i18n/i18n';
import { Identity, type PartnerCompany, partnerOps } from '@client/contract/partners';
import { showSelectPage } from '@client/vek-component/select/showSelectPage';

/** Chooses one of the companies that the user's company sells to, or buys from. */
export function showCompanySelect(isProvider: Identity, onChoose: (company: PartnerCompany) => void) {
  const { t } = i18n;
  const { path, idField, id } = partnerOps.companies;
  showSelectPage({
    title: t('selectOne', { name: t(isProvider === Identity.PROVIDER ? 'customerField' : 'provider') }),
    api: { url: path, params: { [idField]: id, jsonParam: { isProvider } }, filterKey: 'jsonParam' },
    searchConfig: { placeholder: t('search'), searchType: 'backend', paramsKey: 'name' },
    pagination: { pageKey: 'pageNo', pageSizeKey: 'pageSize' },
    // The page hands over a list, of which the first entry counts. An empty list does not call
    // `onChoose`.
    onChange: ([company]) => company && onChoose(company as unknown as PartnerCompany),
  });
}
