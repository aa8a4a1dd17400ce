/*
 * Builds the filter rows from the order types in the user's dictionary and from the company's
 * parameters. Both are read from the container on each call, so the rows follow the session that
 * is current then.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { optionId } from '@/components/form-edit/formItem';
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
  // A dictionary without order types gives an empty drop-down instead of an error.
  const { dict_orderType = [] } = container.resolve(UserStore).basicDictModel;
  const orderTypes = dict_orderType.map((type) => ({ id: optionId(type), name: type.name }));
  const orderTypeRow: FilterRow = {
    ...dropDownRow('orderType', t('orderType'), orderTypes),
    placeholder: t('selectedHintPrefixSomeOne', { name: t('orderType') }),
    height: 180,
  };
  // Spreading an empty array adds nothing, so the list has either six rows or seven.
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
