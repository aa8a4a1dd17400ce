/*
 * Recognises combination styles by their flag, and turns a combo groups response into a set of
 * keys that colour and size rows can be looked up in.
 */
import type { ComboGroupsResult } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import type { GoodsDao } from '@/core/database/dao/GoodsDao';

/**
 * Number and text ids give the same key: colour 12 and size '3' make '12_3'.
 */
export const colorSizeKey = (colorId: Id | undefined, sizeId: Id | undefined): string =>
  `${colorId}_${sizeId}`;

/**
 * 1, '1', true and 'true' count; 0, null and undefined do not.
 */
export const isComboStyle = (flag: unknown): boolean => ['1', 'true'].includes(String(flag));

export const isComboStyleModel = (style: { comboFlag?: unknown } | undefined): boolean =>
  isComboStyle(style?.comboFlag);

/** Without a flag the style is read from the local database; when that fails it counts as ordinary. */
export async function resolveIsComboStyle(
  flag: unknown,
  dao: Pick<GoodsDao, 'getGoodsWithID'>,
  styleId: Id,
): Promise<boolean> {
  // A flag of 0 or false is already an answer and skips the database.
  if (flag !== undefined && flag !== null) return isComboStyle(flag);
  try {
    // Without `await` here, a rejected read would escape the `catch`.
    return isComboStyleModel(await dao.getGoodsWithID(styleId));
  } catch (error) {
    kwlog(`resolveIsComboStyle 读本地 spu.comboFlag 失败，按普通款处理 ${error}`);
    return false;
  }
}

/** The `colorSizeKey`s of the active groups of a combination style. */
export function extractValidComboPairs(response: ComboGroupsResult): Set<string> {
  const groups = response.groups ?? response.data?.groups;
  if (!Array.isArray(groups)) return new Set();
  return new Set(
    groups.flatMap(({ status, comboColorId, comboSizeId }) => {
      // Null becomes undefined, or the check below would let through a key like 'null_3'.
      const colorId = comboColorId ?? undefined;
      const sizeId = comboSizeId ?? undefined;
      const isValid = String(status) === '1' && colorId !== undefined && sizeId !== undefined;
      return isValid ? [colorSizeKey(colorId, sizeId)] : [];
    }),
  );
}
