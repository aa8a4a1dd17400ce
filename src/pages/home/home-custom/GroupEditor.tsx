/*
 * Draws one group of the custom home and sends its edits to `HomeFuncSortStore`. The component
 * looks up the functions for the group's keys, and a rename, a switch, a new order or a new choice
 * goes back through `changeGroup` under the group's index. Removing a function takes its own path,
 * because it can remove the group too. The component is no observer, so the new `group` has to
 * reach it through the props when the parent draws again.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { Switch } from '@client/ui/switch/Switch';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { lazy, Suspense } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import type { HomeFunction } from '@/core/params/catalogues';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { getFunctionItemsByKeys } from '../functions/functionTable';
import { HomeCard } from '../functions/HomeCard';
import type { HomeFuncSortStore } from './HomeFuncSortStore';
import { type FunctionGroup, isVisible, switched } from './homeLayout';
import { showSelectFunctionItemsModal } from './showSelectFunctionItemsModal';

/**
 * `lazy` needs a module with a default export, so the named `SortableGrid` is wrapped in one. The
 * gesture code is imported when a grid is first drawn.
 */
const SortableGrid = lazy(async () => ({
  default: (await import('@client/vek-component/gestures/gestureControls')).SortableGrid,
}));

/**
 * Used for the row style and for the space that is reserved for the grid, so the two stay in step.
 */
const ROW_HEIGHT = 44;
const ROW_GAP = 10;

interface GroupEditorProps {
  store: HomeFuncSortStore;
  group: FunctionGroup;
  /**
   * The group's position in `store.groups`. Groups have no id, so a wrong index would edit another
   * group.
   */
  index: number;
}

/** One group of the custom home: its name, its switch and its functions in an order that can be dragged. */
export function GroupEditor({ store, group, index }: GroupEditorProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // A stored group may come without `itemKeys`, which counts as an empty one here.
  const items = getFunctionItemsByKeys(group.itemKeys ?? [], store.bizParamsStore.functionList);
  // Replaces the group's whole key list; it does not append. Both the grid and the selection
  // dialog report their result through it.
  const setKeys = (itemKeys: string[]) => store.changeGroup(index, { itemKeys });

  const rename = () =>
    alertHelper.alertInput({
      title: t('groupName'),
      defaultValue: group.name,
      // Spaces alone are no name: the group keeps its old one and a toast asks for a name.
      // Otherwise the trimmed text is stored.
      confirmHandler: (text) =>
        text.trim() ? store.changeGroup(index, { name: text.trim() }) : toast.show(t('enterGroupName')),
    });
  // The store drops the whole group when this was its last function, so the card can disappear
  // after the confirmation.
  const remove = ({ key, name }: HomeFunction) =>
    alertHelper.alertConfirm(punctuate`${t('removeFunctionPrefix')} ${name}？`, () =>
      store.removeFromGroup(index, key),
    );
  // Only functions that pass the permission filter start out as checked.
  const choose = () =>
    showSelectFunctionItemsModal({
      checkedKeys: store.filterItemsByPermission(items).map(({ key }) => key),
      onConfirm: setKeys,
    });

  // The grid knows rows only by key, so the item is looked up again here. A key without an item
  // draws nothing.
  function renderRow(key: string) {
    const item = items.find((other) => other.key === key);
    if (!item) return null;
    return (
      <View style={styles.item}>
        <IconFont name="drag" size={18} color={colors.secondaryInfoColor} />
        <EText numberOfLines={1} style={styles.itemName}>
          {item.name}
        </EText>
        <Pressable
          role="button"
          aria-label={`${t('delete')} ${item.name}`}
          style={styles.mark}
          onPress={() => remove(item)}
        >
          <IconFont name="delete" size={18} color={colors.secondaryInfoColor} />
        </Pressable>
      </View>
    );
  }

  // The minimum height keeps the place of the rows while the grid is loading, as `Suspense` has no
  // fallback: three functions reserve 3 × (44 + 10) = 162. During a drag the page's scrolling is
  // switched off, so that the two gestures do not compete.
  return (
    <HomeCard style={styles.card}>
      <View style={styles.titleRow}>
        <EText numberOfLines={2} style={styles.title}>
          {group.name}
        </EText>
        <Pressable
          role="button"
          aria-label={`${t('groupName')} ${group.name}`}
          style={[styles.mark, styles.pencil]}
          onPress={rename}
        >
          <IconFont name="edit" size={18} color={colors.secondaryInfoColor} />
        </Pressable>
        <Switch
          aria-label={group.name}
          value={isVisible(group)}
          onChange={(isOn) => store.changeGroup(index, switched(isOn))}
        />
      </View>
      <View style={{ minHeight: items.length * (ROW_HEIGHT + ROW_GAP) }}>
        <Suspense>
          <SortableGrid
            cells={items.map(({ key }) => key)}
            columns={1}
            gap={ROW_GAP}
            isFixed={() => false}
            renderCell={renderRow}
            onSorted={setKeys}
            onDragChange={(isDragging) => store.setScrollEnabled(!isDragging)}
          />
        </Suspense>
      </View>
      <Button kind="word" text={`+ ${t('addFunction')}`} onPress={choose} />
    </HomeCard>
  );
}

/**
 * `mark` gives the small icons a touch area of 44 by 44. The automatic right margin of `pencil`
 * pushes the switch to the far end of the title row.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: { paddingHorizontal: space.hSpacingSm },
    titleRow: { flexDirection: 'row', alignItems: 'center' },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    mark: { width: ROW_HEIGHT, height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
    pencil: { marginRight: 'auto' },
    item: {
      minHeight: ROW_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingLeft: 10,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    itemName: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
