/*
 * Shows a list of options in a drop-down and reports the one chosen. Typed text becomes a search
 * term after a short pause, the term narrows the options, and the drop-down renders and selects
 * from that narrowed list. Each opening starts again with an empty term, so all options are back.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { searchTermOf } from '@client/base/util/appUtils';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { DropDownBase, type DropDownHandle, type DropDownProps } from '@client/ui/drop-down/dropDownBase';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HighLightText } from '@/components/label/HighLightText';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * The chosen option is handed back whole, so a caller can read its own `orginData` from it. The
 * card does not use that field.
 */
export interface PopoverOption<Data = unknown> {
  id: Id;
  name: string;
  /** A second fact, such as a code. It is searched too. */
  subInfo?: string;
  orginData?: Data;
}

interface PopoverCardProps<Data> extends Pick<DropDownProps, 'children' | 'style' | 'disabled' | 'testID'> {
  title: string;
  list: readonly PopoverOption<Data>[];
  selectedId?: Id;
  onItemSelect(option: PopoverOption<Data>): void;
  onOpen?(): void;
  /** A word at the right of the title. A press closes the card. */
  action?: { text: string; onPress(): void };
}

/**
 * Filtering waits until typing has paused this long, in milliseconds.
 */
const SEARCH_PAUSE_MS = 200;
/** Shorter lists have no search field. */
const SEARCHED_FROM = 6;
const ROW_HEIGHT = 50;
const MAX_HEIGHT = 330;

/** A searchable list of options in a card that opens beside its trigger, `children`. */
export function PopoverCard<Data>({
  title,
  list,
  selectedId,
  onItemSelect,
  onOpen,
  action,
  ...trigger
}: PopoverCardProps<Data>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const card = useRef<DropDownHandle>(null);
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  // The term in effect, in lower case. When nothing matches, it also decides the message:
  // `nothingFound` with a term, `noDataDesc` without one.
  const [term, setTerm] = useState('');
  // A timer left running would set the term after the card has unmounted.
  useEffect(() => () => clearTimeout(pause.current), []);

  // Name and second fact are joined by a space, so "street a1" finds the name "West Street" with
  // the fact "A12". An empty term matches everything. Rows and `onSelect` must both use this
  // array, because the selected index counts filtered rows, not those of `list`.
  const matches = useMemo(
    () => list.filter(({ name, subInfo = '' }) => `${name} ${subInfo}`.toLowerCase().includes(term)),
    [list, term],
  );
  // Counts the whole list rather than the matches, so the search field stays while a term narrows
  // the rows.
  const isSearched = list.length >= SEARCHED_FROM;
  // The extra row is the header. Two options give 150, five give 300, and from six on the height
  // is fixed at 330, so the card does not shrink during a search.
  const height = isSearched ? MAX_HEIGHT : Math.max(150, (list.length + 1) * ROW_HEIGHT);

  function search(text: string) {
    clearTimeout(pause.current);
    pause.current = setTimeout(() => setTerm(searchTermOf(text).toLowerCase()), SEARCH_PAUSE_MS);
  }

  const renderHeader = () => (
    <>
      <View style={styles.header}>
        <EText numberOfLines={1} style={styles.name}>
          {title}
        </EText>
        {action && (
          <HeaderWord
            text={action.text}
            style={styles.action}
            onPress={() => {
              // The card is told to close before the action runs.
              card.current?.close();
              action.onPress();
            }}
          />
        )}
      </View>
      {isSearched && (
        <ListSearchBar
          uncontrolled
          filterHidden
          codesLeaveField
          testID="popover-search"
          placeholder={t('search')}
          onChangeText={search}
        />
      )}
      {!matches.length && <EText style={styles.description}>{t(term ? 'nothingFound' : 'noDataDesc')}</EText>}
    </>
  );

  // The trigger's props are spread first, so the card's own props below take precedence.
  return (
    <DropDownBase
      {...trigger}
      ref={card}
      options={matches}
      dropdownStyle={{ width: 300, height, maxHeight: MAX_HEIGHT }}
      renderHeader={renderHeader}
      renderRow={({ id, name, subInfo }) => (
        <View style={styles.row}>
          <HighLightText
            text={name}
            highlight={term}
            numberOfLines={2}
            textStyle={[styles.name, sameId(id, selectedId) && styles.selected]}
          />
          {Boolean(subInfo) && <EText style={styles.subInfo}>{subInfo}</EText>}
        </View>
      )}
      onDropdownWillShow={() => {
        // A search still waiting from the previous opening would otherwise put its old term back
        // after the reset.
        clearTimeout(pause.current);
        setTerm('');
        onOpen?.();
        return true;
      }}
      onSelect={(index) => matches[index] && onItemSelect(matches[index])}
    />
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    header: {
      minHeight: ROW_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      paddingLeft: space.hSpacingSm,
    },
    action: { color: colors.blueColor },
    row: {
      minHeight: ROW_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
    },
    name: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '500', color: colors.primaryInfoColor },
    selected: { color: colors.navKeyInfoColor },
    subInfo: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    description: {
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeIcontext,
      color: colors.secondaryInfoColor,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
  });
