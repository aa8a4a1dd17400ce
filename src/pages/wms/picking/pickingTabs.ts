import { i18n } from '@client/base/i18n/i18n';
import { PickingWaveFlag } from '@client/contract/warehouse';

interface PickingTab {
  titleKey: 'toPickStatus' | 'myPicking' | 'pickingCompleted' | 'allFilter';
  /** The state of the listed tasks. It replaces that of the filter. */
  flag?: PickingWaveFlag;
  /** Lists only the tasks of the signed-in user. */
  isOwn?: boolean;
  /** The newest tasks come first. */
  isNewestFirst?: boolean;
}

/** The tabs of the picking tasks. */
export const PickingListTab = {
  pending: { titleKey: 'toPickStatus', flag: PickingWaveFlag.Pending },
  handleByMe: { titleKey: 'myPicking', flag: PickingWaveFlag.Picking, isOwn: true },
  completed: {
    titleKey: 'pickingCompleted',
    flag: PickingWaveFlag.Completed,
    isOwn: true,
    isNewestFirst: true,
  },
  all: { titleKey: 'allFilter', isNewestFirst: true },
} satisfies Record<string, PickingTab>;

export type PickingTabKey = keyof typeof PickingListTab;

export const tabOf = (key: PickingTabKey): PickingTab => PickingListTab[key];

export function tabOptions(selected: PickingTabKey) {
  const [pending, ...others] = (Object.keys(PickingListTab) as PickingTabKey[]).map((key) => ({
    key,
    title: i18n.t(tabOf(key).titleKey),
    isSelected: key === selected,
  }));
  return [pending!, { key: selected, isSeparate: true }, ...others];
}
