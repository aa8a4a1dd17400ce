import { container } from '@client/base/container/storeContainer';
import type { Id } from '@client/contract/session';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { UserStore } from '@/core/session/UserStore';
import type { BillType } from '../BillType';
import type { VertifyData } from '../money/payFill';

export interface VerificationParams {
  /** The customer or provider whose earlier bills are listed. */
  dwid: Id;
  /** The bill being made; empty for a new one. */
  billId?: Id;
  billType?: BillType;
  defaultCheckedIds: readonly Id[];
  completeHanlder(data: Required<VertifyData>): void;
}

/** Opens the list of earlier bills: in a side panel in the pad's landscape layout, and with `open` everywhere else. */
export function openVerification(
  open: OpenRoute,
  { vertifyData, ...rest }: Omit<VerificationParams, 'defaultCheckedIds'> & { vertifyData?: VertifyData },
): void {
  const params = { ...rest, defaultCheckedIds: splitIds(vertifyData?.finpay_verifybillids) };
  if (container.resolve(UserStore).horizontalMode) showSidePanel({ route: 'BillVertifyList', params });
  else open('BillVertifyList', params);
}
