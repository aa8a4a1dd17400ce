/*
 * Shows all filter fields of a list in a modal panel that slides in from the right. The panel
 * edits the page's own form instance directly, so it takes a snapshot when it mounts. Confirming
 * reports the form's values through `onChange` and closes; any other way of closing puts the
 * snapshot back. The same panel can switch to an editor for the order and pinning of the fields,
 * which works on a separate draft and saves it through `useArrangedConfigs`.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { DuoTopGap } from '@client/base/window/DuoTopGap';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useRef, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { SheetButtons } from '../drop-sheet/SheetButtons';
import { Form } from '../form/Form';
import { restoreFormValues, snapshotFormValues } from '../form/formSnapshot';
import { HeaderIcon } from '../navigation/HeaderIcon';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';
import { type ArrangedField, FilterConfigEditor } from './FilterConfigEditor';
import { FilterField } from './FilterField';
import type { FilterProps } from './filterConfig';
import { MIN_FILTER_PANEL_HEIGHT } from './filterPanel';
import { useArrangedConfigs } from './useArrangedConfigs';
import { useFilterValues } from './useFilterValues';

const { t } = i18n;

export interface ListFilterProps extends FilterProps {
  /** False hides the editor of pinned fields. */
  needConfig?: boolean;
  /** Called after the panel has closed, for any reason. */
  onClose?(): void;
}

/** Opens the panel with all filter fields from the right. */
export function showListFilter(props: ListFilterProps): void {
  Keyboard.dismiss();
  // `panel` is read inside the arrow function, which runs only after `show` has returned and the
  // constant is set.
  const panel = slideModal.show(<ListFilter {...props} hide={() => panel.hide()} />, {
    slideModalType: 'right',
    onModalDidHidden: props.onClose,
  });
}

/**
 * It must be an observer: `useArrangedConfigs` reads the arrangement from a MobX store, and a
 * saved arrangement has to re-render the fields.
 */
export const ListFilter = observer(function ListFilter(props: ListFilterProps & { hide(): void }) {
  const { form, saveKey, needConfig = true, hide } = props;
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const { width } = useWindowDimensions();
  const { top, bottom } = useInsets();
  const [configs, saveArrangement] = useArrangedConfigs(props);
  /** Set while the editor is shown. */
  const [draft, setDraft] = useState<ArrangedField[]>();
  // A ref, not state: the cleanup of the effect below reads it at unmount and needs the latest
  // value without another render.
  const isConfirmed = useRef(false);

  // Keep this call above the snapshot effect. Layout effects of one component run in the order of
  // declaration, so the snapshot already contains the page's values and the initial values. In the
  // other order, closing the panel would restore the form as it was before they were written.
  useFilterValues(props);
  // The bar shows the same form, so edits that were not confirmed must be undone.
  useLayoutEffect(() => {
    // Taken once for each form instance. A re-render must not take it again, or unconfirmed edits
    // would become part of what is restored.
    const snapshot = snapshotFormValues(form);
    return () => {
      if (!isConfirmed.current) restoreFormValues(form, snapshot);
    };
  }, [form]);

  function confirm() {
    // Must be set before the panel unmounts, or the cleanup would undo the confirmed values.
    isConfirmed.current = true;
    // The order of the spreads matters. Keys of `value` without a config survive, each configured
    // field is first set to undefined, and the form's values then win. With the value { remark:
    // 'red', sort: 1 } and a snapshot without `remark`, the result is { sort: 1, remark: undefined
    // }, so the page learns that the field was cleared.
    const unset = Object.fromEntries(configs.map(({ name }) => [name, undefined]));
    props.onChange?.({ ...props.value, ...unset, ...snapshotFormValues(form) });
    hide();
  }

  function reset() {
    // A field that may not be empty and has no initial value keeps its current value, since there
    // is nothing to return it to. The others go to their initial value, or to undefined. The page
    // hears of it only on confirmation.
    const resettable = configs.filter(
      ({ allowEmpty, initialValue }) => allowEmpty !== false || initialValue !== undefined,
    );
    form.setFields(resettable.map(({ name, initialValue }) => ({ name, value: initialValue })));
  }

  const arrange = () =>
    setDraft(
      configs.map(({ name, label, filterConfig }) => ({
        name,
        label,
        isPinned: Boolean(filterConfig?.showInMainList),
      })),
    );

  function saveDraft(fields: ArrangedField[]) {
    // The position in the draft becomes the order. A draft of an unpinned shop and then a pinned
    // remark saves { shop: { showInMainList: false, order: 0 }, remark: { showInMainList: true,
    // order: 1 } }.
    saveArrangement(
      Object.fromEntries(
        fields.map(({ name, isPinned }, order) => [name, { showInMainList: isPinned, order }]),
      ),
    );
    setDraft(undefined);
  }

  // The panel takes 90% of the window up to 400: a window of 360 gives 324, and one of 500 gives
  // 400. The settings icon needs a save key, because without one an arrangement is not stored.
  return (
    <View
      style={[styles.panel, { width: Math.min(400, 0.9 * width), paddingTop: top, paddingBottom: bottom }]}
    >
      <DuoTopGap color={colors.primaryBackgroundColor} />
      <View style={styles.bar}>
        <EText role="heading" style={styles.title}>
          {t(draft ? '_filter.arrange' : 'filter')}
        </EText>
        {needConfig && saveKey && !draft ? (
          <HeaderIcon
            name="settings"
            label={t('_filter.arrange')}
            color={colors.primaryInfoColor}
            onPress={arrange}
          />
        ) : null}
        <HeaderIcon name="close" label={t('close')} color={colors.primaryInfoColor} onPress={hide} />
      </View>
      <Form form={form}>
        <ScrollView keyboardShouldPersistTaps="handled" style={styles.fields}>
          {draft ? (
            <FilterConfigEditor fields={draft} onChange={setDraft} />
          ) : (
            configs.map((config) => (
              <FilterField key={config.name} config={config} handleClickCell={props.handleClickCell} />
            ))
          )}
        </ScrollView>
      </Form>
      <View style={styles.foot}>
        {draft ? (
          <SheetButtons
            title={t('cancel')}
            onPress={() => setDraft(undefined)}
            onConfirm={() => saveDraft(draft)}
          />
        ) : (
          <SheetButtons onPress={reset} onConfirm={confirm} />
        )}
      </View>
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    panel: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    bar: { minHeight: 44, flexDirection: 'row', alignItems: 'center', paddingLeft: space.hSpacingSm },
    title: { flex: 1, fontSize: fonts.sizeHeading, fontWeight: '600', color: colors.primaryInfoColor },
    fields: { flex: 1, minHeight: MIN_FILTER_PANEL_HEIGHT },
    foot: { paddingVertical: 6, paddingHorizontal: space.hSpacingSm },
  });
