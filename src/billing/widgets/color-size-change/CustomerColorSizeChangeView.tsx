import { useGlobalData } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { cellKey, needsNativeWriteBack, type Quantities, reduceNumInput, totalOf } from './numInput';

interface Named {
  name: string;
}

export interface CustomerColorSizeChangeProps {
  title?: string;
  /** What the user can choose from. Colours and sizes that `initialNums` has a quantity for start chosen. */
  colors: readonly Named[];
  sizes: readonly Named[];
  initialNums?: Quantities;
  /** Above 0: the quantities must add up to this. */
  limit?: number;
  onNumChanged?(nums: Quantities): void;
  /** The quantities are those of the last `onNumChanged`. */
  onConfirm?(): void;
}

const COLUMN_WIDTH = 76;

/** Spreads a quantity over chosen colours and sizes of one style. */
export function CustomerColorSizeChangeView(props: CustomerColorSizeChangeProps) {
  const { initialNums = {}, limit = 0 } = props;
  const { t } = useTranslation();
  const params = useGlobalData(BizParamsStore);
  const styles = useStyles(getStyles);
  const { height } = useWindowDimensions();
  const [nums, setNums] = useState(initialNums);
  const [{ colors, sizes }, setChosen] = useState<Record<'colors' | 'sizes', readonly Named[]>>(() => ({
    colors: props.colors.filter((color) => props.sizes.some((size) => initialNums[cellKey(size, color)])),
    sizes: props.sizes.filter((size) => props.colors.some((color) => initialNums[cellKey(size, color)])),
  }));
  const total = totalOf(nums);

  function store(next: Quantities) {
    setNums(next);
    props.onNumChanged?.(next);
  }

  /** The quantities of a colour or size that is no longer chosen are dropped. */
  function choose(next: Record<'colors' | 'sizes', readonly Named[]>) {
    const keys = next.sizes.flatMap((size) => next.colors.map((color) => cellKey(size, color)));
    setChosen(next);
    store(Object.fromEntries(Object.entries(nums).filter(([key]) => keys.includes(key))));
  }

  /** Returns the text that the cell shows. */
  function type(key: string, typed: string): string {
    const { nums: next, overLimit } = reduceNumInput(nums, key, typed, limit);
    const stored = next[key] ?? '';
    if (overLimit) toast.show(`${t('totalCanNotMoreThan')}${limit}`);
    store(next);
    return needsNativeWriteBack(typed, stored, overLimit) ? stored : typed;
  }

  function confirm() {
    if (!colors.length) return toast.show(`${t('selectedHintPrefix')}${params.getColorName()}`);
    if (!sizes.length) return toast.show(`${t('selectedHintPrefix')}${params.getSizeName()}`);
    if (total < limit && limit > 0) return toast.show(`${t('numCanNot')}${t('lessThan')}${limit}`);
    if (total === 0) return toast.show(`${t('numCanNot')}${t('equalTo')}0`);
    void modalPortal.hide();
    props.onConfirm?.();
  }

  return (
    <ModalWrap
      title={props.title ?? t('spec')}
      style={{ maxHeight: 0.85 * height }}
      onClose={() => void modalPortal.hide()}
    >
      <ScrollView contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <Choices
          title={params.getColorName()}
          all={props.colors}
          chosen={colors}
          onChange={(to) => choose({ colors: to, sizes })}
        />
        <Choices
          title={params.getSizeName()}
          all={props.sizes}
          chosen={sizes}
          onChange={(to) => choose({ colors, sizes: to })}
        />
        {colors.length > 0 && sizes.length > 0 && (
          <ScrollView horizontal keyboardShouldPersistTaps="handled">
            <View>
              <View style={[styles.row, { paddingLeft: COLUMN_WIDTH }]}>
                {colors.map(({ name }) => (
                  <EText key={name} numberOfLines={2} style={[styles.caption, styles.column]}>
                    {name}
                  </EText>
                ))}
              </View>
              {sizes.map((size) => (
                <View key={size.name} style={styles.row}>
                  <EText style={[styles.text, styles.column]}>{size.name}</EText>
                  {colors.map((color) => (
                    <Cell
                      key={color.name}
                      label={`${color.name} ${size.name}`}
                      initial={nums[cellKey(size, color)] ?? ''}
                      onType={(typed) => type(cellKey(size, color), typed)}
                    />
                  ))}
                </View>
              ))}
            </View>
          </ScrollView>
        )}
      </ScrollView>
      <View style={[styles.row, styles.body]}>
        <EText style={styles.total}>{limit > 0 ? `${total} / ${limit}` : total}</EText>
        <Button kind="main" text={t('confirm')} style={styles.confirm} onPress={confirm} />
      </View>
    </ModalWrap>
  );
}

function Cell({ label, initial, onType }: { label: string; initial: string; onType(typed: string): string }) {
  const styles = useStyles(getStyles);
  const [text, setText] = useState(initial);
  return (
    <ETextInput
      aria-label={label}
      value={text}
      keyboardType="number-pad"
      selectTextOnFocus
      style={[styles.text, styles.input]}
      onChangeText={(typed) => setText(onType(typed))}
    />
  );
}

interface ChoicesProps {
  title: string;
  all: readonly Named[];
  chosen: readonly Named[];
  onChange(chosen: Named[]): void;
}

function Choices({ title, all, chosen, onChange }: ChoicesProps) {
  const styles = useStyles(getStyles);
  const isChosen = (name: string) => chosen.some((entry) => entry.name === name);
  return (
    <View>
      <EText style={styles.caption}>{title}</EText>
      <View style={styles.choices}>
        {all.map(({ name }) => (
          <Pressable
            key={name}
            role="checkbox"
            aria-checked={isChosen(name)}
            style={styles.choice}
            onPress={() => onChange(all.filter((entry) => isChosen(entry.name) !== (entry.name === name)))}
          >
            <CheckBox checked={isChosen(name)} />
            <EText style={styles.text}>{name}</EText>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

export const CustomerColorSizeChangeModal = {
  show(props: CustomerColorSizeChangeProps): void {
    modalPortal.show(<CustomerColorSizeChangeView {...props} />, {
      maskClosable: false,
      animationIn: 'slideInUp',
      animationOut: 'slideOutDown',
      containerStyle: [{ justifyContent: 'flex-end', alignItems: 'stretch' }, sheetColumn],
    });
  },
};

export default CustomerColorSizeChangeModal;

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    body: { padding: space.hSpacingSm },
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
    column: { width: COLUMN_WIDTH, textAlign: 'center' },
    caption: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    input: {
      width: COLUMN_WIDTH - 4,
      minHeight: 40,
      marginHorizontal: 2,
      textAlign: 'center',
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    choices: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16 },
    choice: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    total: { flex: 1, fontSize: fonts.sizeDisplayLg, fontWeight: '600', color: colors.redColor },
    confirm: { minWidth: 128 },
  });
