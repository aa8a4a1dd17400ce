/*
 * Draws the choices, the chosen quantity and the action buttons below a list. The bar observes the
 * store, so a change of its check marks or total renders it again, and a press goes back to the
 * store or to the `run` of an action. The measured width of the button row is kept as state and
 * decides one font size for all titles.
 */
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { sharedSize } from '@client/base/theme/fitText';
import { type Theme, useStyles } from '@client/base/theme/theme';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import { fontScaleUtil } from '@client/vek-component/text/fontScaleUtil';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { OrdersToPickStore } from './OrdersToPickStore';

interface OrdersFootBarProps {
  // biome-ignore lint/suspicious/noExplicitAny: the bar reads nothing of the orders
  store: OrdersToPickStore<any, any>;
  /** The last one is the main button. */
  actions: readonly { title: string; run(): unknown }[];
  /**
   * Reaches only the action buttons; the check boxes still respond.
   */
  disabled?: boolean;
  /** What the chosen quantity is called. */
  quantityTitle?: string;
  /** Offers to put the new picking bills of a customer or shop into one task. */
  canCombine?: boolean;
  /** More choices for the new picking bills. */
  children?: ReactNode;
}

/**
 * Used both in the calculation of `room` and in the styles, as is `BUTTON_PADDING`, so that the
 * measured and the drawn buttons agree.
 */
const GAP = 8;
const BUTTON_PADDING = 8;
/**
 * Offered to `sharedSize`; if it finds none, 12 is used.
 */
const SIZES = [15, 13];

/** The bar below a list of orders to pick: all lines, the chosen quantity and what can be done with it. */
export const OrdersFootBar = observer(function OrdersFootBar(props: OrdersFootBarProps) {
  const { store, actions, disabled, quantityTitle = i18n.t('quantity'), canCombine, children } = props;
  const styles = useStyles(getStyles);
  // Infinite until the first layout reports a width, so that the first render is not squeezed by a
  // width nobody knows yet.
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  // Goes into `sharedSize` and is divided out of its result. If that is 15 at a scale of 1.2, the
  // button gets 12.5 and scales it back to 15.
  const scale = fontScaleUtil.withSettingsFont(1);
  // The text width of one button, without gaps and padding: a row of 360 with two actions leaves
  // (360 - 8) / 2 - 16 = 160.
  const room = (width - GAP * (actions.length - 1)) / actions.length - 2 * BUTTON_PADDING;
  const titles = actions.map(({ title }) => title);
  // The buttons apply the font scale themselves.
  const fontSize = (sharedSize(titles, room, SIZES, scale) ?? 12) / scale;
  // Titles also serve as the keys of the buttons, so no two actions may share one.
  return (
    <View style={styles.foot}>
      <View style={styles.choices}>
        <Check
          isOn={store.choice.checkedAll}
          title={i18n.t('selectAllRows')}
          onPress={() => store.checkAll()}
        />
        {canCombine && (
          <Check
            isOn={store.combineFlag}
            title={i18n.t('pickOrdersTogether')}
            onPress={() => store.setCombineFlag(!store.combineFlag)}
          />
        )}
        {children}
        <EText style={styles.num}>{punctuate`${quantityTitle}：${store.totalNum}`}</EText>
      </View>
      <View style={styles.actions} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        {actions.map(({ title, run }, index) => (
          <ActionButton
            key={title}
            title={title}
            disabled={disabled}
            type={index === actions.length - 1 ? 'primary' : 'outlined'}
            buttonStyle={styles.button}
            titleStyle={{ fontSize }}
            onPress={run}
          />
        ))}
      </View>
    </View>
  );
});

/**
 * Keeps no state of its own: the mark changes when the store does and the bar renders again. The
 * box and its text form one press target.
 */
function Check({ isOn, title, onPress }: { isOn: boolean; title: string; onPress(): void }) {
  const styles = useStyles(getStyles);
  return (
    <Pressable role="checkbox" aria-checked={isOn} style={styles.check} onPress={onPress}>
      <CheckBox checked={isOn} />
      <EText style={styles.text}>{title}</EText>
    </Pressable>
  );
}

/**
 * `flex: 1` gives the buttons equal widths, which the calculation of `room` relies on. The
 * automatic margin pushes the quantity to the end of its row, and tabular digits keep it from
 * shifting as it changes.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    foot: {
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    choices: {
      minHeight: 44,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      columnGap: 16,
      paddingBottom: 4,
    },
    check: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    num: {
      marginLeft: 'auto',
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    actions: { flexDirection: 'row', gap: GAP, paddingBottom: 8 },
    button: { flex: 1, height: 44, paddingHorizontal: BUTTON_PADDING },
  });
