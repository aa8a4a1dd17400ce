/*
 * Shows a row's further actions as a grid of icons and titles in a sliding sheet. The sheet's
 * content only reports the choice; the exported function opens the sheet, closes it and then
 * passes the action on.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { HostWidthView } from '@/components/host-width/HostWidth';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CellIcon } from './CellIcon';
import type { MoreAction, TableListCellItem } from './TableListCellItem';

interface MoreActionsProps {
  item: TableListCellItem;
  onChoose(action: MoreAction): void;
}

/**
 * An action without `visible` is left out, just like one with false. An item without actions gives
 * an empty list.
 */
export const visibleActions = ({ moreActions = [] }: TableListCellItem) =>
  moreActions.filter(({ visible }) => visible);

function MoreActionsView({ item, onChoose }: MoreActionsProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <HostWidthView>
      <ModalWrap title={item.header?.title} onClose={() => slideModal.hide()}>
        <View style={styles.actions}>
          {visibleActions(item).map((action) => (
            <Pressable key={action.key} role="button" style={styles.action} onPress={() => onChoose(action)}>
              {action.iconSrc && (
                <CellIcon source={action.iconSrc} size={24} color={colors.primaryInfoColor} />
              )}
              <EText numberOfLines={2} style={styles.text}>
                {action.title}
              </EText>
            </Pressable>
          ))}
        </View>
      </ModalWrap>
    </HostWidthView>
  );
}

/** Offers a row's other actions in a sheet, which closes before the chosen one runs. */
export function showMoreActions(item: TableListCellItem, onChoose: (action: MoreAction) => void): void {
  // The callback below uses `sheet` before this assignment is complete, which works because it
  // runs only on a tap, after `show` has returned.
  const sheet = slideModal.show(
    <MoreActionsView
      item={item}
      onChoose={async (action) => {
        // Waiting here keeps an action that opens a dialog of its own from overlapping with this
        // sheet. If hiding fails, the action does not run.
        await sheet.hide();
        onChoose(action);
      }}
    />,
  );
}

/**
 * A quarter of the width each puts four actions on a line; a fifth wraps to the next.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    actions: { flexDirection: 'row', flexWrap: 'wrap', padding: 10 },
    action: { width: '25%', minHeight: 76, paddingVertical: 10, alignItems: 'center', gap: 6 },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, textAlign: 'center' },
  });
