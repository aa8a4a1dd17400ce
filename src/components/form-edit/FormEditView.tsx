import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { observer } from 'mobx-react-lite';
import { type ComponentProps, type ComponentType, memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { UserStore } from '@/core/session/UserStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { FormCellProps } from './cells/FormCellProps';
import { itemCells } from './cells/itemCells';
import type { FormEditStore } from './FormEditStore';
import { FormItemType } from './formItem';

export interface FormButton {
  title: string;
  /** "important" is the page's main button. */
  type?: 'important' | (string & {});
  /** False hides the button. */
  hasPermission?: boolean;
  /** A promise keeps the button busy until it settles. */
  handler(): unknown;
}

export interface FormEditViewProps {
  store: FormEditStore;
  /** Handler of the save button that is shown when the form has no `bottoms`. */
  onSave?(): unknown;
  bottoms?: readonly FormButton[];
  /** The items take no input, as they can't be saved. */
  isReadOnly?: boolean;
  warpStyles?: StyleProp<ViewStyle>;
  /** The form is inside a picker of a pad bill and takes that picker's width. */
  isPadBilling?: boolean;
  /** Called for a press on an address that is chosen, not typed. */
  chooseCallBack?: FormCellProps['chooseCallBack'];
  /** Replaces the standard cells of some item types. */
  cells?: Partial<Record<FormItemType, ComponentType<FormCellProps>>>;
  scrollRef?: ComponentProps<typeof KeyboardAwareScrollView>['ref'];
  testIDPrefix?: string;
  /** Rendered below the last section, and scrolls with it. */
  children?: ReactNode;
}

/** Renders a form store: its sections, a cell for each item, and the footer buttons. */
export const FormEditView = observer(function FormEditView(props: FormEditViewProps) {
  const { store, onSave, bottoms, isPadBilling = false, chooseCallBack, testIDPrefix = 'form' } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { bottom } = useInsets();
  const { isCheckAccount } = useGlobalData(UserStore);

  const save: FormButton[] = onSave ? [{ title: t('save'), type: 'important', handler: onSave }] : [];
  const buttons = (bottoms ?? save).filter(({ hasPermission }) => hasPermission !== false);

  return (
    <View style={[styles.form, props.warpStyles]}>
      <KeyboardAwareScrollView
        ref={props.scrollRef}
        style={styles.list}
        contentContainerStyle={[styles.sections, !isPadBilling && styles.column]}
        keyboardShouldPersistTaps="handled"
        bottomOffset={FOOT}
      >
        {store.sections.map(({ groupName, data }) => {
          const shown = data.filter(
            ({ hidden, type }) =>
              !hidden && !(isCheckAccount && type !== undefined && PICTURES.includes(type)),
          );
          // An empty group would leave a wider gap.
          if (!shown.length) return null;
          return (
            <View key={groupName}>
              {shown.map((item, index) => (
                <View key={item.key ?? `item ${index}`} testID={`${testIDPrefix}_${item.key ?? index}`}>
                  <ItemCell
                    item={item}
                    store={store}
                    chooseCallBack={chooseCallBack}
                    cells={props.cells}
                    isReadOnly={props.isReadOnly}
                  />
                  {index < shown.length - 1 && <DividerLineH />}
                </View>
              ))}
            </View>
          );
        })}
        {props.children}
      </KeyboardAwareScrollView>
      {buttons.length > 0 && (
        <View style={[styles.foot, { paddingBottom: bottom }]}>
          <ButtonRow
            style={[styles.buttons, !isPadBilling && styles.column]}
            buttons={buttons.map(({ title, type, handler }) => ({
              text: title,
              kind: type === 'important' ? 'main' : 'second',
              onPress: handler,
            }))}
          />
        </View>
      )}
    </View>
  );
});

/** Memoised, so that only the cell of a changed item re-renders. */
const ItemCell = memo(function ItemCell({
  cells,
  isReadOnly,
  item,
  ...props
}: FormCellProps & Pick<FormEditViewProps, 'cells' | 'isReadOnly'>) {
  const { type = FormItemType.input } = item;
  const Cell = cells?.[type] ?? itemCells[type];
  return <Cell {...props} item={isReadOnly ? { ...item, disabled: true, placeholder: '' } : item} />;
});

const FOOT = 60;

/** Hidden from auditors. */
const PICTURES: readonly FormItemType[] = [FormItemType.pictures, FormItemType.qrcodes];

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    form: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    list: { flex: 1 },
    sections: { gap: 8, paddingVertical: 8 },
    column: pageColumn,
    foot: { backgroundColor: colors.primaryBackgroundColor },
    buttons: { minHeight: FOOT, paddingVertical: 8, paddingHorizontal: space.hSpacingSm },
  });
