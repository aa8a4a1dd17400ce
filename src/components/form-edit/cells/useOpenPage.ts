import { master_push } from '@/core/navigation/masterDetailNav';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { useOptionalNavigation } from '@/core/navigation/useNavigation';

/** Opens a page over the caller's, in the same pane or sheet. */
export function useOpenPage(): OpenRoute {
  return useOptionalNavigation()?.push ?? master_push;
}
