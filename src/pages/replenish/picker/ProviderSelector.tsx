import { useTranslation } from '@client/base/i18n/localization';
import { sumField } from '@client/base/math/sumField';
import { containsText } from '@client/base/util/containsText';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { ReplenishProvider } from '@client/contract/replenish';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { usePersistentState } from '@client/vek-component/hooks/usePersistentState';
import { SearchInput } from '@client/vek-component/list/SearchInput';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { LabelledSwitch } from '@/components/labelled-switch/LabelledSwitch';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface ProviderSelectorProps {
  providers: readonly ReplenishProvider[];
  value: readonly ReplenishProvider[];
  onChange(chosen: readonly ReplenishProvider[]): void;
  onClose(): void;
}

interface RowProps {
  name: string;
  figures: { availableInvNum: string | number; oweNum: string | number };
  /** Without it the row has no check box. */
  checked?: boolean;
  isChosen: boolean;
  onPress(): void;
}

function Row({ name, figures, checked, isChosen, onPress }: RowProps) {
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role={checked === undefined ? 'button' : 'checkbox'}
      aria-checked={checked}
      aria-label={name}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      onPress={onPress}
    >
      {checked !== undefined && <CheckBox checked={checked} />}
      <EText numberOfLines={2} style={[styles.name, isChosen && styles.chosen]}>
        {name}
      </EText>
      <EText style={[styles.figure, styles.available]}>{figures.availableInvNum}</EText>
      <EText style={[styles.figure, styles.owed]}>{figures.oweNum}</EText>
    </Pressable>
  );
}

/** Chooses one provider, or several of them, whose goods are listed. */
export function ProviderSelector({ providers, value, onChange, onClose }: ProviderSelectorProps) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const styles = useStyles(getStyles);
  const [isMultiple, setMultiple] = usePersistentState(false, 'replenishChoosesProviders');
  const [chosen, setChosen] = useState(value);
  const [search, setSearch] = useState('');

  const has = ({ dwId }: ReplenishProvider) => chosen.some((one) => one.dwId === dwId);
  const isAll = providers.length > 0 && providers.every(has);
  const shown = providers.filter(({ dwxxName }) => containsText(dwxxName, search));

  function confirm(result: readonly ReplenishProvider[]) {
    onClose();
    onChange(result);
  }

  function press(provider: ReplenishProvider) {
    if (!isMultiple) confirm([provider]);
    else if (has(provider)) setChosen(chosen.filter(({ dwId }) => dwId !== provider.dwId));
    else setChosen([...chosen, provider]);
  }

  function pressAll() {
    if (isMultiple) setChosen(isAll ? [] : [...providers]);
    else confirm([]);
  }

  return (
    <ModalWrap title={t('supplier')} style={{ height: 0.75 * height }} onClose={onClose}>
      <View style={styles.head}>
        <SearchInput
          value={search}
          placeholder={t('inputOne', { name: t('supplier') })}
          style={styles.search}
          onChange={setSearch}
        />
        <LabelledSwitch label={t('_replenish.several')} value={isMultiple} onChange={setMultiple} />
      </View>
      <View style={[styles.row, styles.titles]}>
        <EText style={styles.name} />
        <EText style={[styles.figure, styles.title]}>{t('availableStock')}</EText>
        <EText style={[styles.figure, styles.title]}>{t('owedGoods')}</EText>
      </View>
      <Row
        name={t('allFilter')}
        figures={{
          availableInvNum: sumField(providers, 'availableInvNum'),
          oweNum: sumField(providers, 'oweNum'),
        }}
        checked={isMultiple ? isAll : undefined}
        isChosen={isMultiple ? isAll : !chosen.length}
        onPress={pressAll}
      />
      <View style={styles.list}>
        <RefreshListView
          data={shown}
          extraData={[chosen, isMultiple]}
          keyExtractor={({ dwId }) => dwId}
          renderItem={({ item }) => (
            <Row
              name={item.dwxxName}
              figures={item}
              checked={isMultiple ? has(item) : undefined}
              isChosen={has(item)}
              onPress={() => press(item)}
            />
          )}
        />
      </View>
      {isMultiple && (
        <FootBar>
          <Button kind="main" text={t('sure')} onPress={() => confirm(isAll ? [] : chosen)} />
        </FootBar>
      )}
    </ModalWrap>
  );
}

const getStyles = ({ colors, fonts, space, isPadLayout }: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'center', paddingLeft: space.hSpacingSm, paddingVertical: 6 },
    search: { flex: 1 },
    row: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
    titles: { minHeight: 32, backgroundColor: colors.primaryGroupBackgroundColor },
    title: { fontSize: fonts.sizeSm, fontWeight: '400', color: colors.secondaryInfoColor },
    name: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    chosen: { color: colors.navKeyInfoColor, fontWeight: '600' },
    figure: {
      width: isPadLayout() ? 120 : 76,
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      textAlign: 'center',
      fontVariant: ['tabular-nums'],
    },
    available: { color: colors.orangeColor },
    owed: { color: colors.dangerColor },
    list: { flex: 1 },
  });
