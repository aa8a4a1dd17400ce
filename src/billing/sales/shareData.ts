import type { PartnerBill } from '../billRecord';

/** What a share card shows of a loaded bill. */
export function shareDataOf(bill: PartnerBill, dwName: string) {
  const [first] = bill.details ?? [];
  return {
    totalNum: bill.totalnum,
    totalPay: bill.finpay_paysum,
    totalMoney: bill.totalsum,
    totalBalance: bill.finpay_balance,
    billNo: bill.billno,
    dwName,
    date: bill.prodate,
    spuImg: first?.mat_propdres_style_fileidSigned ?? '',
    spuCode: first?.show_mat_propdres_styleid ?? '',
    spuName: first?.mat_propdres_style_name ?? '',
    spuPrice: first?.price ?? 0,
    spuNum: first?.num ?? 0,
  };
}

export type ShareData = ReturnType<typeof shareDataOf>;
