/*
 * Renders the data tab of the role editor: switches for the sensitive columns and option chips for
 * the role's parameters. Both views show the store's values and keep none of their own. They
 * differ in when a change is sent: a switch calls a save under a loading indicator, while a chip
 * only sets the value in the store.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { Switch } from '@client/ui/switch/Switch';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { OptionChips } from '../drop-sheet/OptionChips';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import type { PositionEditStore } from './PositionEditStore';

const { t } = i18n;

export interface SensitiveColumnsViewProps {
  store: PositionEditStore;
  /** Replaces the five switches of the standard prices. */
  standardPrices?: ReactNode;
}

/** One switch per sensitive column. A switch is saved at once. */
export const SensitiveColumnsView = observer(function SensitiveColumnsView({
  store,
  standardPrices,
}: SensitiveColumnsViewProps) {
  const styles = useKitStyles(getStyles);
  // `key` serves three purposes: React key, field of `sensitiveObj` and the column name passed to
  // the save. A column that has no entry in `sensitiveObj` shows as off.
  const row = (key: string, title: string) => (
    <View key={key} style={[styles.cell, styles.row]}>
      <EText style={styles.title}>{title}</EText>
      <Switch
        accessibilityLabel={title}
        value={Boolean(store.sensitiveObj[key])}
        onChange={(visible) => runWithLoading(() => store.saveRoleColumnConfigByRoleId(key, visible))}
      />
    </View>
  );
  // Because of `??`, the store's price rows appear when `standardPrices` is undefined or null;
  // other nodes, even `false`, replace them.
  return (
    <>
      {row('purprice', t('purchasePrice'))}
      {standardPrices ?? store.stdpriceItem.map(({ key, title }) => row(key, title))}
      {row('processunitprice', t('ProcessPrice'))}
      {row('mobile', t('phoneNumber'))}
      {row('styleproviderid', t('provider'))}
      {row('movepricemoney', t('_role.transferPrice'))}
    </>
  );
});

/**
 * Lists the parameters of all shown sections in one run, without section headings, each as a group
 * in which the chip matching the current value is checked.
 */
export const RoleParamsView = observer(function RoleParamsView({ store }: { store: PositionEditStore }) {
  const styles = useKitStyles(getStyles);
  // Users cannot set for others a parameter that their own role does not have.
  const isOffered = (code: string) =>
    store.userRoleParamSections.length === 0 || store.hasRoleParamInUserRoleParams(code);
  // With no sections for the user's own role, every parameter is offered. With some, a parameter
  // stays only if its code is found there: of codes a and b, a user who has just a sees just a.
  const params = store.roleParamSectionsShow
    .flatMap(({ items }) => items)
    .filter(({ code }) => isOffered(code));
  // A parameter without options shows its name alone. If `curval` equals no option's id, no chip
  // is checked.
  return params.map(({ code, name, curval, listOption = [] }) => (
    <View key={code} role="radiogroup" aria-label={name} style={styles.cell}>
      <EText style={styles.title}>{name}</EText>
      <OptionChips
        columns={2}
        options={listOption.map((option) => ({
          value: option.id,
          title: option.name,
          checked: option.id === curval,
        }))}
        onPress={(value) => store.setRoleParam(code, value)}
      />
    </View>
  ));
});

const getStyles = ({ colors, fonts, list, space }: KitTheme) =>
  StyleSheet.create({
    cell: {
      minHeight: list.listHeightMd,
      gap: 8,
      padding: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
  });
