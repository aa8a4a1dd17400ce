/*
 * Turns a table of sections titled by text keys into translated sections that hold just the
 * entries this user may open. Rights and conditions are read from the params store on every call,
 * so the result is a snapshot.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { GroupEntry, GroupSection } from './GroupTable';

const { t } = i18n;

/** The entries that the user may open, translated. Empty sections are left out. */
export function offeredSections(
  sections: readonly GroupSection<TextKey>[],
  params: BizParamsStore,
): GroupSection[] {
  // An entry with neither `right` nor `when` is offered; with both, both must pass.
  const isOffered = ({ right, when }: GroupEntry<TextKey>) =>
    (!right || params.permissionSvc.hasAnyPermission(right.id)) && (!when || when(params));
  return sections
    .filter(({ key }) => key !== 'purchaseSummary' || params.isSensitiveProvide())
    .map((section) => ({
      ...section,
      title: t(section.title),
      data: section.data.filter(isOffered).map((entry) => ({ ...entry, title: t(entry.title) })),
    }))
    .filter(({ data }) => data.length > 0);
}
