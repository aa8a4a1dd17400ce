/*
 * Wraps the kit's tag sheet: the label type selects three permission ids, and the answers for them
 * become the create, edit and disable rights. The caller passes neither rights nor editor
 * settings.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { LabelTypeEnum, labelPermissions } from '@client/contract/colorTags';
import { type ColorTagProps, showColorTag as showSheet } from '@client/vek-component/color-tag/ColorTag';
import { LabelTypes } from '@client/vek-component/color-tag/ColorTagSetting';
import { PermissionSvc } from '@/core/params/PermissionSvc';

/** Opens the kit's tag sheet with the user's rights and both label types. */
export function showColorTag(props: Omit<ColorTagProps, 'permissions' | 'editor'>): void {
  const { add, edit, disable } = labelPermissions[props.labelType];
  // The service is resolved on each check, so the sheet gets the rights as they are when it opens.
  const may = ({ id }: { id: string }) => container.resolve(PermissionSvc).hasPermission(id);
  showSheet({
    ...props,
    permissions: { create: may(add), edit: may(edit), disable: may(disable) },
    editor: {
      title: i18n.t('colorTag'),
      labelTypes: [{ id: LabelTypeEnum.saleOrder, name: i18n.t('salesOrderLabelType') }, ...LabelTypes()],
    },
  });
}
