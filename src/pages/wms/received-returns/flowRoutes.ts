import { useParams } from '@client/vek-component/flow/useParams';
import type { StackNavigationProp } from '@react-navigation/stack';

/** The pages of the flow, with their parameters. */
export interface ReturnPages {
  [name: string]: object | undefined;
  'vek-receive-return-goods-list': undefined;
  'vek-receive-return-goods-form': ReturnFormParams;
  'vek-receive-return-goods-select-page': object;
}

export interface ReturnFormParams {
  id: string;
  /** Called when the order was changed or received. */
  refresh?(): void;
}

export type ReturnNavigation = StackNavigationProp<ReturnPages>;

/** What the host tells the flow. */
export interface ReturnBizParams {
  [name: string]: unknown;
  /** The id of the default price type. */
  default_stdprice?: string;
  /** The flow runs in the extended warehouse mode. */
  isVavUzo: boolean;
}

export const useReturnBizParams = (): Partial<ReturnBizParams> =>
  useParams<ReturnBizParams>()?.bizParams ?? {};
