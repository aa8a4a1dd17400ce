/*
 * Shows printers as a checklist, grouped under headings, with buttons to cancel and confirm. The
 * ticked keys are the component's own state: they start from the defaults, change with each press
 * on an entry and reach the owner when the user confirms. The component neither prints nor closes
 * itself, so the owner has to do both in its callbacks.
 */
import { i18n } from '@client/base/i18n/i18n';
import { type Theme, useStyles } from '@client/base/theme/theme';
import type { PrinterConfig } from '@client/contract/printerConfig';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Fragment, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { type PrinterTag, programAddressOf } from './printerNames';

export interface PrinterEntry {
  title: string;
  /**
   * Has to be unique across the groups, not just within one. The ticks are kept in a single flat
   * list, so two entries with the same key would be ticked together.
   */
  key: string;
  tags?: PrinterTag[];
  /**
   * Needed for the address that is shown behind the title.
   */
  originData: PrinterConfig;
}

/** The printers of one scene. */
export interface PrinterGroup {
  /**
   * Serves as the React key of the group, so it must differ between groups.
   */
  id: number;
  /**
   * May be empty, in which case the heading is left out and the entries follow directly.
   */
  title: string;
  children: PrinterEntry[];
}

export interface PrinterChoicePanelProps {
  topTitle: string;
  options: readonly PrinterGroup[];
  /**
   * Read on the first render. A later change of this prop doesn't alter the ticks.
   */
  defaultCheckedIds?: readonly string[];
  /**
   * Gets the keys in the order in which they were ticked, after the defaults. The list can be
   * empty, since the confirm button isn't disabled without a choice.
   */
  onConfirm(checkedIds: string[]): void;
  onCancel(): void;
}

export function PrinterChoicePanel({
  topTitle,
  options,
  defaultCheckedIds = [],
  onConfirm,
  onCancel,
}: PrinterChoicePanelProps) {
  const styles = useStyles(getStyles);
  const [checkedIds, setCheckedIds] = useState([...defaultCheckedIds]);
  // Works on the latest state, so two presses before the next render both count. From a and b,
  // pressing a leaves b; pressing it again gives b, a.
  const toggle = (key: string) =>
    setCheckedIds((ids) => (ids.includes(key) ? ids.filter((id) => id !== key) : [...ids, key]));

  // A plain function that returns elements, not a component, so the key sits on the `Pressable`
  // itself.
  function renderEntry({ key, title, tags = [], originData }: PrinterEntry) {
    const isChecked = checkedIds.includes(key);
    const address = programAddressOf(originData);
    return (
      <Pressable
        key={key}
        role="checkbox"
        aria-checked={isChecked}
        style={[styles.entry, isChecked && styles.checked]}
        onPress={() => toggle(key)}
      >
        <View style={styles.mark}>
          {isChecked && <IconFont name="check" size={18} color={styles.checkedTitle.color} />}
        </View>
        <EText numberOfLines={2} style={[styles.entryTitle, isChecked && styles.checkedTitle]}>
          {address ? `${title} ${address}` : title}
        </EText>
        <View style={styles.tags}>
          {tags.map((tag) => (
            <EText
              key={tag.title}
              style={[styles.tag, { backgroundColor: tag.bgColor, color: tag.textColor }]}
            >
              {tag.title}
            </EText>
          ))}
        </View>
      </Pressable>
    );
  }

  return (
    <View style={styles.sheet}>
      <EText role="heading" style={styles.title}>
        {topTitle}
      </EText>
      <ScrollView contentContainerStyle={styles.groups} bounces={false}>
        {options.map(({ id, title, children }) => (
          <Fragment key={id}>
            {Boolean(title) && <EText style={styles.groupTitle}>{title}</EText>}
            {children.map(renderEntry)}
          </Fragment>
        ))}
      </ScrollView>
      <View style={styles.buttons}>
        <ActionButton
          size="large"
          title={i18n.t('cancel')}
          buttonStyle={styles.cancel}
          titleStyle={styles.cancelTitle}
          onPress={onCancel}
        />
        <ActionButton
          size="large"
          title={i18n.t('confirm')}
          buttonStyle={styles.confirm}
          onPress={() => onConfirm(checkedIds)}
        />
      </View>
    </View>
  );
}

/**
 * The mark keeps its width of 38 without an icon, so titles don't shift when an entry is ticked.
 * The buttons share their row 1 to 2: of a width of 360, 32 goes to padding and 10 to the gap,
 * which leaves 106 for cancel and 212 for confirm.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    sheet: {
      flexShrink: 1,
      backgroundColor: colors.primaryBackgroundColor,
      borderTopLeftRadius: radius.radiusModal,
      borderTopRightRadius: radius.radiusModal,
    },
    title: {
      padding: 14,
      textAlign: 'center',
      fontSize: fonts.sizeHeading,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.separateLineColor,
    },
    groups: { gap: 8, padding: 16 },
    groupTitle: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    entry: {
      minHeight: 56,
      flexDirection: 'row',
      alignItems: 'center',
      overflow: 'hidden',
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    checked: { backgroundColor: colors.lightOrangeBackgColor },
    mark: { width: 38, alignItems: 'center' },
    entryTitle: { flex: 1, paddingVertical: 8, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    checkedTitle: { fontWeight: '600', color: colors.navKeyInfoColor },
    tags: { flexDirection: 'row', alignSelf: 'flex-start' },
    tag: {
      paddingHorizontal: 6,
      paddingVertical: 2,
      fontSize: fonts.sizeIcontext,
      borderBottomLeftRadius: radius.radiusSm,
    },
    buttons: { flexDirection: 'row', gap: 10, paddingHorizontal: 16, paddingVertical: 8 },
    cancel: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    cancelTitle: { color: colors.primaryInfoColor },
    confirm: { flex: 2 },
  });
