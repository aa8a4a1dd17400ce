/*
 * Shows a sliding dialog in which the user ticks and drags the columns of an export. The dialog
 * owns an `ExportColumnsStore`, loads it on opening and passes ticks and drags on to it. Both
 * buttons run a request of the store through `finish`, which closes the dialog and tells the
 * caller only when the request succeeded.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { ExportColumn } from '@client/contract/exports';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { lazy, Suspense, useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ExportColumnsStore } from './ExportColumnsStore';

/**
 * `lazy` needs a module with a default export, so the named `SortableGrid` is wrapped as one. The
 * gesture code is loaded when the grid is first rendered.
 */
const SortableGrid = lazy(async () => ({
  default: (await import('@client/vek-component/gestures/gestureControls')).SortableGrid,
}));

interface CustomFieldsProps {
  target: string | number;
  /** Called after the choice was saved or reset. */
  onConfirm(columns: readonly ExportColumn[]): void;
}

export function showPDFCustomFieldsModal(props: CustomFieldsProps): void {
  slideModal.show(<PDFCustomFieldsModalView {...props} />);
}

/**
 * Also the dialog's own `onClose`, so closing it by hand doesn't call `onConfirm` and drops
 * unsaved edits along with the store.
 */
export const hidePDFCustomFieldsModal = () => slideModal.hide();

export const PDFCustomFieldsModalView = observer(function PDFCustomFieldsModalView(props: CustomFieldsProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { height } = useWindowDimensions();
  // The initializer runs once per mount, so renders keep the same store and its edits. A changed
  // `target` prop would not replace it.
  const [store] = useState(() => new ExportColumnsStore(props.target));
  // While a row is dragged the surrounding list must not scroll, or both would react to the same
  // movement.
  const [isDragging, setDragging] = useState(false);
  // `void` drops the promise, since an effect may return only a cleanup function or nothing.
  useEffect(() => void store.load(), [store]);
  const { columns, failure } = store;

  // Takes a request that is already running. When it resolves to false, for example because no
  // column is chosen, the dialog stays open with the edits in place.
  async function finish(saving: Promise<boolean>) {
    if (!(await saving)) return;
    void hidePDFCustomFieldsModal();
    // After a reset these are the columns as `load` left them, not the ones that were sent.
    props.onConfirm(store.columns ?? []);
  }

  // Only the left part toggles the column. The drag icon lies outside the `Pressable`, so touching
  // it doesn't change the tick.
  const renderItem = ({ field, name, haveSet }: ExportColumn) => (
    <View style={styles.row}>
      <Pressable
        role="checkbox"
        aria-checked={haveSet === 1}
        style={styles.choice}
        onPress={() => store.toggle(field)}
      >
        <CheckBox checked={haveSet === 1} />
        <EText numberOfLines={1} style={styles.name}>
          {name}
        </EText>
      </Pressable>
      <IconFont name="drag" size={20} color={colors.secondaryInfoColor} />
    </View>
  );

  // Loaded columns take precedence over a failure, so the failed view with its retry appears only
  // when there are no rows to show. The grid works on field names alone, and `renderCell` looks
  // the column up again by its field, which therefore has to be unique within the list. Both
  // buttons stay disabled until columns are there.
  return (
    <ModalWrap
      title={t('_export.columns')}
      style={[sheetColumn, { height: 0.75 * height }]}
      onClose={hidePDFCustomFieldsModal}
    >
      <ScrollView scrollEnabled={!isDragging} style={styles.list}>
        {columns ? (
          <Suspense fallback={<LoadingRows />}>
            <EText style={styles.hint}>{t('_export.columnsHint')}</EText>
            <SortableGrid
              cells={columns.map(({ field }) => field)}
              columns={1}
              gap={0}
              isFixed={() => false}
              renderCell={(cell) => renderItem(columns.find(({ field }) => field === cell)!)}
              onDragChange={setDragging}
              onSorted={(fields) => store.sort(fields)}
            />
          </Suspense>
        ) : failure === undefined ? (
          <LoadingRows />
        ) : (
          <EmptyView
            emptyViewType="FAILED"
            desc={failure}
            actionTitle={t('retry')}
            onActionHandler={() => store.load()}
          />
        )}
      </ScrollView>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: t('reset'), disabled: !columns, onPress: () => finish(store.resetExportColumns()) },
          { text: t('sure'), kind: 'main', disabled: !columns, onPress: () => finish(store.save()) },
        ]}
      />
    </ModalWrap>
  );
});

/**
 * The row has a background of its own, and the name takes the remaining width, so that a long one
 * is cut to one line instead of pushing the icon out.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    list: { flex: 1 },
    hint: { padding: space.hSpacingSm, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    choice: { flex: 1, minHeight: 50, marginRight: 24, flexDirection: 'row', alignItems: 'center', gap: 10 },
    name: { flex: 1, fontSize: 14, color: colors.primaryInfoColor },
    buttons: { marginHorizontal: space.hSpacingSm, marginVertical: 8 },
  });
