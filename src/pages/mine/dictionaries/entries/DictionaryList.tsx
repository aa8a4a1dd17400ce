/*
 * Renders a searchable, paged list of entries for whichever dictionary store it is given. Without
 * onPick, a press opens the edit page, a swipe enables or disables the entry, and a switch above
 * the list shows disabled ones. With onPick, those three are gone and a press hands the entry to
 * the caller. Changes made here or on the edit page reach the rows through a reload of the store,
 * not by patching a row.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { RowSwipeCell } from '@/components/table-list-cell/RowSwipeCell';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ShowDisabledRow } from '../ShowDisabledRow';
import { runSave } from '../saveAndRefresh';
import type { DictionaryStore } from './DictionaryStore';
import { type DictEntry, type EntryEditParams, isDisabled } from './EditableDictionary';

interface DictionaryListProps<Entry extends DictEntry> {
  store: DictionaryStore<Entry>;
  /** Opens the dictionary's edit page. */
  onEdit(params: EntryEditParams): void;
  /** Makes the page a picker of enabled entries. */
  onPick?(entry: Entry): void;
}

/** The page of every dictionary of named entries. */
export const DictionaryList = observer(function DictionaryList<Entry extends DictEntry>({
  store,
  onEdit,
  onPick,
}: DictionaryListProps<Entry>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const load = useListLoad(store);
  // Handed to the edit page as its callback and to the switch for disabled entries, so both end in
  // the same reload. The promise is dropped because neither caller waits for it.
  const completeHanlder = () => void load(true);

  async function toggle(entry: Entry) {
    // runSave also resolves to true when the server has stored the change but the refresh after it
    // failed, so the list reloads in that case too. After a failed save the rows stay as they are.
    if (await runSave(() => store.toggleEntry(entry))) await load(true);
  }

  function renderRow({ item: { originData: entry, tags = [] } }: { item: TableListCellItem<Entry> }) {
    // The swipe action offers the opposite of the current state: an entry with delflag 1 gets the
    // enable action, any other gets the disable action.
    const action = isDisabled(entry)
      ? { text: t('enable'), backgroundColor: colors.greenColor }
      : { text: t('disableStop'), backgroundColor: colors.dangerColor };
    // The in operator also finds methods on the prototype, so a store class that defines loadEntry
    // gets just the id and fetches the record itself. A store without it, such as the one for
    // units, gets the whole entry, because its edit page has no other source for it.
    const open = () => onEdit({ ...('loadEntry' in store ? { id: entry.id } : { entry }), completeHanlder });
    return (
      <RowSwipeCell
        rowKey={entry.id}
        rightItems={onPick ? [] : [action]}
        onSwipeItemClick={() => toggle(entry)}
      >
        <Pressable role="button" style={styles.row} onPress={onPick ? () => onPick(entry) : open}>
          <EText numberOfLines={2} style={[styles.name, isDisabled(entry) && styles.disabled]}>
            {entry.name}
          </EText>
          <StatusChips tags={tags} />
          {!onPick && <IconFont name="open" size={16} color={colors.secondaryInfoColor} />}
        </Pressable>
      </RowSwipeCell>
    );
  }

  return (
    <HeaderPage titleItem={store.listTitle}>
      <PageTableView
        store={store}
        onAddBtnClick={() => onEdit({ name: store.searchText.trim(), completeHanlder })}
        onRenderItemHandler={renderRow}
        onRenderCustomList={(list) => (
          <>
            {!onPick && <ShowDisabled store={store} onChanged={completeHanlder} />}
            {list}
          </>
        )}
      />
    </HeaderPage>
  );
});

const ShowDisabled = observer(function ShowDisabled({
  store,
  onChanged,
}: {
  store: DictionaryStore;
  onChanged(): void;
}) {
  return (
    <ShowDisabledRow
      checked={store.isShowDisableItem}
      onChange={(isShown) => {
        // The flag must change before the reload starts, because the store builds its delflag
        // filter from it.
        store.setShowDisableItem(isShown);
        onChanged();
      }}
    />
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 50,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    name: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    disabled: { color: colors.tertiaryInfoColor },
  });
