import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { FilterRow } from '@/components/list-filter/filterRow';
import {
  brandRow,
  classRow,
  dropDownRow,
  seasonRow,
  shopRow,
  styleRow,
  yearRow,
} from '@/components/list-filter/rowMakers';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';

const { t } = i18n;

/** The filters of the order analysis. Only companies with several types of orders filter by them. */
export function orderFilters(): FilterRow[] {
  const { dict_orderType = [] } = container.resolve(UserStore).basicDictModel;
  const orderTypes = dict_orderType.map(({ sid, name }) => ({ id: String(sid), name }));
  const orderTypeRow: FilterRow = {
    ...dropDownRow('orderType', t('orderType'), orderTypes),
    placeholder: t('selectedHintPrefixSomeOne', { name: t('orderType') }),
    height: 180,
  };
  return [
    styleRow('styleid'),
    brandRow('brandid'),
    classRow('classid'),
    seasonRow('season'),
    yearRow('year'),
    shopRow('invid'),
    ...(container.resolve(BizParamsStore).isMultiOrderType() ? [orderTypeRow] : []),
  ];
}
