/*
 * Shows bills, their styles and the lines below them as a list in which lines are checked and
 * given quantities, with the chosen total in the foot bar. The bills lie in a MobX box that
 * `LineChoice` reads through a function, so a reload swaps the rows while the same choice object
 * stays in use. Lines are identified by their string IDs, which are the same after a reload.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { LineChoice, type LineGroup } from '@client/vek-component/line-choice/LineChoice';
import { LineChoiceList } from '@client/vek-component/line-choice/LineChoiceList';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EText } from '@client/vek-component/text/EText';
import { observable, runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';

/**
 * `owed` gives a line both its starting quantity and its upper limit, while `stock` is only
 * displayed.
 */
interface DemoLine {
  id: string;
  color: string;
  size: string;
  stock: number;
  owed: number;
}

/**
 * Colours are assigned by remainder: style 4 gets 4 % 3 = 1, `Light grey`. The lines of one style
 * thus share a colour and differ by size.
 */
const COLORS = ['Black', 'Light grey', 'Red'];
const SIZES = ['S', 'M', 'L', 'XL', '2XL'];

/** 500 lines: 10 bills of 10 styles with 5 lines each. */
function loadBills(): LineGroup<DemoLine, string>[] {
  // Everything is computed from the indexes, so each call returns new objects with the same IDs
  // and values. Bill 2, style 3, index 4 gives ID `2_3_2XL`, head `#XS-2026-1003`, stock (14 + 12)
  // % 20 = 6 and owed 1 + 9 % 9 = 1. Stock stays within 0 to 19 and owed within 1 to 9.
  return Array.from({ length: 10 }, (_, bill) => ({
    id: `${bill}`,
    head: `#XS-2026-${1001 + bill}`,
    groups: Array.from({ length: 10 }, (_style, style) => ({
      id: `${bill}_${style}`,
      head: `A-${100 + style}`,
      lines: SIZES.map((size, index) => ({
        id: `${bill}_${style}_${size}`,
        color: COLORS[style % COLORS.length]!,
        size,
        stock: (bill * 7 + index * 3) % 20,
        owed: 1 + ((bill + style + index) % 9),
      })),
    })),
  }));
}

function openDemo() {
  // With `deep: false` MobX tracks only the replacement of the array and leaves the lines as plain
  // objects. A change inside the array would go unnoticed, so new data must go through `set`.
  const bills = observable.box(loadBills(), { deep: false });
  const choice = new LineChoice<DemoLine, string>(() => bills.get(), {
    idOf: ({ id }) => id,
    startOf: ({ owed }) => owed,
    limitsOf: ({ owed }) => ({ highest: owed }),
  });
  // `reverse` turns round the bills only, so bill 9 comes first, while the styles and lines within
  // each bill keep their order.
  return { choice, reload: () => runInAction(() => bills.set(loadBills().reverse())) };
}

/** Lines that are checked and get quantities. A reload brings new rows in another order. */
export const LineChoiceDemo = observer(function LineChoiceDemo() {
  const { t } = useTranslation();
  // The function itself is passed, so React calls it only for the initial state; a choice created
  // on each render would lose the checked lines.
  const [{ choice, reload }] = useState(openDemo);
  // The keys of `titles` and `textAttr` must agree, since they pair a caption with its value.
  // Level 0 heads are bills and the others are styles. `replenishFlag` is set where bill, style
  // and size index leave 8 on division by 9, such as bill 0, style 4, size `2XL`.
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem="LineChoiceList" />
      <LineChoiceList
        choice={choice}
        titles={{ colorName: t('color'), sizeName: t('size'), invNum: t('stock'), num: t('owedGoodsPrefix') }}
        lineProps={({ color, size, stock, owed }) => ({
          textAttr: { colorName: color, sizeName: size, invNum: stock, num: owed },
          replenishFlag: owed === 9,
        })}
        renderHead={(head, level) =>
          level === 0 ? (
            <EText style={styles.bill}>{head}</EText>
          ) : (
            <StyleHead picture={{}} code={head} name="Linen shirt" />
          )
        }
        onRefused={({ tooHigh }) => tooHigh.length && toast.show(t('overQuantityAllowed'))}
      />
      <FootBar>
        <View style={styles.foot}>
          <Button kind="word" text={t('selectAll')} onPress={() => choice.checkAll()} />
          <EText testID="chosen-total" style={styles.total}>
            {`${t('hasSelect')} ${choice.checkedTotalNum}`}
          </EText>
          <Button text="Reload" onPress={reload} />
        </View>
      </FootBar>
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  bill: { fontSize: 15, fontWeight: '600' },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  total: { flex: 1 },
});
