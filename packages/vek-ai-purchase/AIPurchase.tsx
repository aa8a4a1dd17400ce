/*
 * Defines the two screens of the purchase flow and hands them to `BizWrap`, together with the
 * caller's parameters and back handler. The flow starts on the purchase screen unless `initRoute`
 * names another.
 */
import { BizWrap } from '@client/vek-component/flow/BizWrap';
import { AiPurchaseScreen } from './AiPurchaseScreen';
import { AI_PURCHASE, AI_PURCHASE_TASKS, type AIPurchaseParams } from './aiPurchaseRoutes';
import { TaskListScreen } from './TaskListScreen';

/**
 * Kept outside the component so that `BizWrap` receives the same array on every render.
 */
const routes = [
  { name: AI_PURCHASE, component: AiPurchaseScreen },
  { name: AI_PURCHASE_TASKS, component: TaskListScreen },
];

interface AIPurchaseProps {
  initRoute?: string;
  bizParams: AIPurchaseParams;
  onBack(): void;
}

/** Turns photographed purchase tickets into bills. */
export function AIPurchase({ initRoute = AI_PURCHASE, ...flow }: AIPurchaseProps) {
  return <BizWrap {...flow} initRoute={initRoute} routes={routes} />;
}
