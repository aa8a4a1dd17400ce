import { MovementType } from '@client/contract/incomeExpense';
import { BillType } from '@/billing/BillType';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { IncomeExpenseType } from './IncomeExpenseType';

interface Movement {
  id: string;
  billid: string;
  billtypeCode: string;
  billno?: string;
  prodate?: string;
}

const goodsBills: Partial<Record<string, BillType>> = {
  [MovementType.sale]: BillType.Sale,
  [MovementType.saleOrder]: BillType.SaleOrder,
  [MovementType.purchase]: BillType.Purchase,
  [MovementType.purchaseOrder]: BillType.PurchaseOrder,
};

/** Opens the bill behind a movement of an account in its own page. `reload` follows a save there. */
export function useOpenMovement(reload: () => void): (movement: Movement) => void {
  const openDetail = useOpenRowDetail();

  return ({ id: rowKey, billid: id, billtypeCode, billno, prodate }) => {
    if (!id) return;
    const billType = goodsBills[billtypeCode];
    if (billType !== undefined) openDetail('NewBillDetail', { id, billType }, rowKey);
    else if (billtypeCode === MovementType.topUp) {
      master_navigate('RechargeBillEdit', { id, completeHandler: reload });
    } else if (billtypeCode === MovementType.accountTransfer) master_navigate('TransferBillAdd', { pk: id });
    else if (billtypeCode === MovementType.collection) master_navigate('CollectionRecordDetail', { id });
    else if (billtypeCode === MovementType.agencyReceipt) {
      master_navigate('AgencyRecieveMoneyList', billno && prodate ? { billno, prodate } : undefined);
    } else if (billtypeCode === MovementType.income || billtypeCode === MovementType.expense) {
      const type =
        billtypeCode === MovementType.income ? IncomeExpenseType.income : IncomeExpenseType.expense;
      master_navigate('IncomeExpenseForm', { id, type, completeHandler: reload });
    }
  };
}
