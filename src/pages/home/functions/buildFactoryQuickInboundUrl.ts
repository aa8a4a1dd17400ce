import type { User } from '@/core/session/User';
import { buildFactoryNewCollaborationUrl } from './buildFactoryNewCollaborationUrl';

/** The URL of the factory system's form for production receipts. Nothing while that system is not set up. */
export function buildFactoryQuickInboundUrl(
  user: User | undefined,
  basicDictModel: { factoryErpUrlNew?: string } | undefined,
): string | undefined {
  if (!basicDictModel?.factoryErpUrlNew) return undefined;
  const page = buildFactoryNewCollaborationUrl(user, basicDictModel);
  return `${page}&quickInboundOnly=1&defaultWarehouseId=${user?.invid ?? ''}`;
}
