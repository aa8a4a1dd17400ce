/*
 * Draws the common row of shops and staff: a picture, a name with chips, a line of facts, and
 * buttons at the end. The record's delflag decides through the helpers in enabling whether the
 * name is dimmed and the state chip shows. In the left pane of a split view the row whose page is
 * open is highlighted.
 */
import { EText } from '@client/vek-component/text/EText';
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { getSplitStyles } from '@/components/split-view/splitStyles';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { RowBody } from '@/components/table-list-cell/RowBody';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import type { CellTag } from '@/components/table-list-cell/TableListCellItem';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { isDisabled, stateTag } from './enabling';

interface OrgRowProps {
  /**
   * Only these two fields are read, so a shop and a staff member both fit.
   */
  record: { name: string; delflag?: string };
  /** The key with which the row's page is opened beside the list. */
  rowKey?: string;
  /**
   * Drawn inside the pressable body, so a press on it counts as a press on the row. The children
   * lie outside the body and keep their own presses.
   */
  picture: ReactNode;
  /**
   * These follow the chip for the disabled state, which is in the list for every record and hides
   * itself when the record is enabled.
   */
  tags?: readonly CellTag[];
  /** Empty ones are left out. */
  facts: readonly (string | undefined)[];
  onPress?(): void;
}

/** A shop or a staff member. The children are its buttons. */
export function OrgRow({
  record,
  rowKey,
  picture,
  tags = [],
  facts,
  onPress,
  children,
}: PropsWithChildren<OrgRowProps>) {
  const styles = useStyles(getStyles);
  const theme = useTheme();
  const { pane, selectedKey } = useSplitPane();
  // The test for undefined matters: without it a row that has no key would equal an empty
  // selection and be highlighted.
  const isOpen = pane === 'left' && rowKey !== undefined && selectedKey === rowKey;
  // Facts are filtered before they are joined, so 'Y003' with a missing role gives "Y003" and no
  // dangling dot.
  return (
    <View style={[styles.row, isOpen && getSplitStyles(theme).splitSelectedSwipeContent]}>
      <RowBody style={styles.body} onPress={onPress}>
        {picture}
        <View style={styles.texts}>
          <View style={styles.nameLine}>
            <EText numberOfLines={1} style={[styles.name, isDisabled(record) && styles.disabled]}>
              {record.name}
            </EText>
            <StatusChips tags={[stateTag(record), ...tags]} />
          </View>
          <EText numberOfLines={2} style={styles.facts}>
            {facts.filter(Boolean).join(' · ')}
          </EText>
        </View>
      </RowBody>
      {children}
    </View>
  );
}

/**
 * The texts take the space that the picture and buttons leave. The name may shrink, so a long one
 * is cut to a single line and doesn't widen the row.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', backgroundColor: colors.primaryBackgroundColor },
    body: {
      flex: 1,
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingVertical: 8,
      paddingLeft: space.hSpacingSm,
    },
    texts: { flex: 1, gap: 2 },
    nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    disabled: { color: colors.tertiaryInfoColor },
  });
