/*
 * Decides whether the page of a style may be opened and reads the id it needs from a row, with an
 * empty text for a missing one.
 */
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import type { PermissionSvc } from '@/core/params/PermissionSvc';

interface StyleRow {
  styleid?: Id | null;
}

/**
 * One of the two rights is enough.
 */
export const canGotoGoodsDetail = (permissionSvc: PermissionSvc): boolean =>
  [permissionMap.goodsManage.detail, permissionMap.goodsManage.statistics].some(({ id }) =>
    permissionSvc.hasPermission(id),
  );

/** The id of a report row's style, or an empty text. */
export const getRowStyleId = (row: { originData?: StyleRow }): string =>
  String(row.originData?.styleid ?? '');

/**
 * A missing list or an index outside it gives an empty text, too.
 */
export const getListStyleId = (list: readonly StyleRow[] | undefined, index: number): string =>
  getRowStyleId({ originData: list?.[index] });
