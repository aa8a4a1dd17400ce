/*
 * Renders the actions of a row that have an icon as pressable icons, and reports the pressed one
 * to the parent.
 */
import { Pressable } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { CellIcon } from './CellIcon';
import type { CellAction, TableListCellItem } from './TableListCellItem';

interface ActionIconsProps {
  item: Pick<TableListCellItem, 'swipeoutItems'>;
  onPress(action: CellAction): void;
}

/**
 * Missing `swipeoutItems` count as none. `ActionIcons` relies on this filter when it asserts that
 * `iconSrc` is set.
 */
export const iconActions = ({ swipeoutItems = [] }: ActionIconsProps['item']) =>
  swipeoutItems.filter(({ iconSrc }) => iconSrc);

/** The actions of a row that have an icon. */
export function ActionIcons({ item, onPress }: ActionIconsProps) {
  const { colors } = useTheme();
  // Actions without a `key` are told apart by their text, which must then be unique within the
  // row.
  return iconActions(item).map((action) => (
    <Pressable
      key={action.key ?? action.text}
      role="button"
      aria-label={action.text}
      hitSlop={8}
      onPress={() => onPress(action)}
    >
      <CellIcon source={action.iconSrc!} size={24} color={colors.secondaryInfoColor} />
    </Pressable>
  ));
}
