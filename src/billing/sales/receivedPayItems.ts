import { container } from '@client/base/container/storeContainer';
import { collectedFields } from '@client/contract/collections';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type BillFormItem, BillFormItemType } from '../items/billFormItem';
import { payWayItems } from '../items/itemMakers';
import type { AccountBanksSvc } from '../money/AccountBanksSvc';
import { PayKey } from '../money/payWays';

const order = Object.keys(collectedFields);

/** The pay items of money that a customer pays without buying goods, in display order. */
export function receivedPayItems(
  bill: object | undefined,
  accounts: AccountBanksSvc,
  { withAgency = false } = {},
): BillFormItem[] {
  const disabled =
    container.resolve(BizParamsStore).hasRoleParamPermission('sale_allow_modify_pagmoney').val === '0';
  const items = payWayItems(bill, accounts, { [PayKey.agency]: withAgency })
    .filter(({ key, hidden }) => !hidden && order.includes(key))
    .sort((a, b) => order.indexOf(a.key) - order.indexOf(b.key));
  for (const item of items) {
    item.disabled = disabled;
    if (item.key === PayKey.agency) item.type = BillFormItemType.choose;
  }
  return items;
}
