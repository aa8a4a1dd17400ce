import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { logisticsOps } from '@client/contract/logistics';
import type { Id } from '@client/contract/session';
import type { SelectEntry } from '@client/vek-component/select/SelectConfig';
import { showSelectPage } from '@client/vek-component/select/showSelectPage';

interface LogisticsProviderSelect {
  /** The id of the company that was chosen last. */
  providerId?: Id;
  onChange(provider: SelectEntry): void;
}

/** Lets the user choose one of the logistics companies that waybills can be ordered from. */
export function showLogisticsProviderSelect({ providerId, onChange }: LogisticsProviderSelect): void {
  const { path, idField, id } = logisticsOps.providers;
  showSelectPage({
    title: i18n.t('logisticsCompany'),
    value: isIdSet(providerId) ? [{ id: providerId, name: '' }] : [],
    api: { url: path, params: { [idField]: id, customerType: 0 } },
    dataMap: {
      listKey: ['data', 'rows'],
      toEntity: (company) => ({ id: company['providerId'] }),
    },
    searchConfig: { searchType: 'frontend' },
    onChange: ([provider]) => provider && onChange(provider),
  });
}
