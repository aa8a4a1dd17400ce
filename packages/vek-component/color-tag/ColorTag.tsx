/*
 * Lets the user tick tags of one type in a sheet and passes the ticked ones to `onChange` on
 * confirmation. The tags are loaded when the sheet opens, while the choice is kept apart from them
 * as a list of ids, so it outlasts a reload. `value` sets the initial choice and also decides
 * which disabled tags may still be ticked. With the right permissions the user can open the editor
 * from here, and a successful save there reloads the list.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import type { LabelTypeEnum, SysLabel } from '@client/contract/colorTags';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { TallSheet } from '../dialogs/TallSheet';
import { SheetButtons } from '../drop-sheet/SheetButtons';
import { useLoaded } from '../hooks/useLoaded';
import { SectionCaption } from '../layout/SectionCaption';
import { EmptyView } from '../list/EmptyView';
import { LoadStatus } from '../list/LoadStatus';
import { HeaderIcon } from '../navigation/HeaderIcon';
import { SelectPageCell } from '../select/SelectPageCell';
import { useKitTheme } from '../theme/useKitTheme';
import { type ColorTagSettingProps, showColorTagSetting } from './ColorTagSetting';
import { getListSysLabel } from './colorTagApi';

const { t } = i18n;

export interface ColorTagProps {
  labelType: LabelTypeEnum;
  /** The tags chosen so far. */
  value?: readonly Pick<SysLabel, 'id'>[];
  /** A filter may also choose disabled tags, which older bills still carry, and does not manage tags. */
  isInFilter?: boolean;
  onChange?(tags: SysLabel[]): void;
  /** What the user may do with tags of this type. By default, nothing. */
  permissions?: { create?: boolean; edit?: boolean; disable?: boolean };
  editor?: Pick<ColorTagSettingProps, 'labelTypes' | 'title'>;
}

export function showColorTag(props: ColorTagProps): void {
  const sheet = slideModal.show(<ColorTag {...props} onClose={() => sheet.hide()} />, {
    maskClosable: false,
  });
}

/**
 * Converted first, so that 1 and "1" both mean disabled; anything else, even a missing flag,
 * counts as enabled.
 */
const isEnabled = ({ flag }: SysLabel) => Number(flag) !== 1;

/** The sheet in which the user chooses tags of one type. */
export function ColorTag(props: ColorTagProps & { onClose(): void }) {
  const { labelType, value = [], isInFilter = false, onClose } = props;
  const { colors } = useKitTheme();
  // Dropping the permissions of a filter at this one place spares the code below any further check
  // of `isInFilter` for adding and editing.
  const may = (isInFilter ? undefined : props.permissions) ?? {};
  const {
    value: response,
    error,
    reload,
  } = useLoaded(() => getListSysLabel({ pageSize: 0, jsonParam: { labelType } }));
  const tags = response?.data?.rows ?? [];
  // Ids are compared as text, so a caller's 3 matches a loaded "3".
  const givenIds = value.map(({ id }) => String(id));
  // Takes `value` only on the first render; a later change of the prop does not alter the ticks.
  const [chosenIds, setChosenIds] = useState(givenIds);

  // A disabled tag stays on a bill that has it, but is not put on another.
  const isOffered = (tag: SysLabel) => isInFilter || isEnabled(tag) || givenIds.includes(String(tag.id));
  // A chosen id alone is not enough. If a newly ticked tag is then disabled in the editor, it
  // loses its tick after the reload and is not returned, although its id is still in `chosenIds`.
  const isChosen = (tag: SysLabel) => isOffered(tag) && chosenIds.includes(String(tag.id));
  const toggle = ({ id }: SysLabel) =>
    setChosenIds((ids) =>
      ids.includes(String(id)) ? ids.filter((one) => one !== String(id)) : [...ids, String(id)],
    );

  // Without `info` the editor creates a tag of this sheet's type. The new tag is listed after the
  // reload but not ticked.
  const openEditor = (info?: SysLabel) =>
    showColorTagSetting({
      ...props.editor,
      viewType: info ? 'edit' : 'create',
      info,
      labelType,
      hasDisablePermission: may.disable,
      refresh: reload,
    });

  function confirm() {
    onClose();
    // The tags come in the order of the list, not in the order of ticking, and an id without a
    // loaded tag is left out.
    props.onChange?.(tags.filter(isChosen));
  }

  // Someone who may edit also sees the disabled tags that cannot be ticked, since this list is the
  // way to the editor. Such rows are faded and do not react to a press on the cell.
  const listed = tags.filter((tag) => isOffered(tag) || may.edit);
  // Gives nothing for an empty group, so no caption stands alone.
  const section = (title: string, rows: SysLabel[]) =>
    rows.length > 0 && (
      <>
        <SectionCaption>{title}</SectionCaption>
        {rows.map((tag) => (
          <View key={tag.id} style={styles.row}>
            <View style={[styles.cell, !isOffered(tag) && styles.unavailable]}>
              <SelectPageCell
                showCheckbox
                data={tag}
                minHeight={50}
                isSelected={isChosen(tag)}
                icon={<View style={[styles.swatch, { backgroundColor: tag.code }]} />}
                onItemClick={isOffered(tag) ? toggle : undefined}
              />
            </View>
            {may.edit && (
              <HeaderIcon
                name="edit"
                label={punctuate`${t('edit')}：${tag.name}`}
                color={colors.secondaryInfoColor}
                onPress={() => openEditor(tag)}
              />
            )}
          </View>
        ))}
      </>
    );

  // Until a response is there, the load status takes the place of the list. The empty view waits
  // for the response, so that a slow or failed load does not look like a type without tags.
  return (
    <TallSheet
      title={t('colorTag')}
      leftNode={
        may.create && (
          <HeaderIcon
            name="add"
            label={t('_colorTag.new')}
            color={colors.navKeyInfoColor}
            onPress={() => openEditor()}
          />
        )
      }
      onClose={onClose}
    >
      <ScrollView>
        {!response && <LoadStatus error={error} onRetry={reload} />}
        {response && listed.length === 0 && (
          <EmptyView
            actionTitle={t('_colorTag.new')}
            onActionHandler={may.create ? () => openEditor() : undefined}
          />
        )}
        {section(t('stateEnabled'), listed.filter(isEnabled))}
        {section(
          t('stateDisabled'),
          listed.filter((tag) => !isEnabled(tag)),
        )}
      </ScrollView>
      <View style={styles.foot}>
        <SheetButtons
          title={t('clear')}
          disabled={!response}
          onPress={() => setChosenIds([])}
          onConfirm={confirm}
        />
      </View>
    </TallSheet>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  cell: { flex: 1 },
  unavailable: { opacity: 0.5 },
  swatch: { width: 16, height: 16, borderRadius: 4 },
  foot: { paddingHorizontal: 10, paddingVertical: 6 },
});
