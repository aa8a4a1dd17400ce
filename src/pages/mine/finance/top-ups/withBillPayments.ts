import { type PayWay, payAccountFields } from '@client/contract/bills';
import { type TopUp, topUpAccountFields, topUpFields } from '@client/contract/moneyBills';
import type { Amount } from '@/billing/lines/billLine';

/** The fields in which a top-up is saved, each with the one that goods bills have for it. */
const fields = [
  ...Object.entries(topUpFields).map(([way, field]) => [field, way]),
  ...Object.entries(topUpAccountFields).flatMap(([way, field]) => {
    const billField = payAccountFields[way as keyof typeof payAccountFields];
    return [
      [field, billField],
      [`show_${field}`, `show_${billField}`],
    ];
  }),
] as [keyof TopUp, string][];

/** Adds the payments of a loaded top-up in the fields of goods bills. It may have them only in those of a save. */
export const withBillPayments = (
  topUp: Partial<TopUp>,
): Partial<TopUp> & Partial<Record<PayWay, Amount>> => ({
  ...topUp,
  ...Object.fromEntries(
    fields.flatMap(([field, billField]) => {
      const value = topUp[field] ?? undefined;
      return value === undefined ? [] : [[billField, value]];
    }),
  ),
});
