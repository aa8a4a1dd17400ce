import { createContext, useContext } from 'react';

export interface FlowParams<BizParams extends object = Record<string, unknown>> {
  /** What the application hands to the flow. */
  bizParams?: BizParams;
  onBack?: () => void;
}

export const FlowContext = createContext<FlowParams | undefined>(undefined);

/** The parameters of the flow around the page, or nothing outside a flow. */
export function useParams<BizParams extends object = Record<string, unknown>>() {
  return useContext(FlowContext) as FlowParams<BizParams> | undefined;
}
