import type { User } from '@/core/session/User';

/**
 * The shop that delivers by default.
 * Intended: the name stays that of the user's shop when the id is that of the warehouse bound to it.
 */
export const resolveDefaultDeliveShop = (user: User | undefined) => {
  const bound = user?.shopDetailsMessage?.bindinvid;
  return { id: String((Number(bound) > 0 ? bound : user?.invid) ?? ''), name: user?.invname ?? '' };
};
