/*
 * Lists the classes of the side that is active in the store, income or expenses, with a switch
 * between the two. The store holds the side, the classes, the categories and whether they are
 * unfolded, while this view only picks the matching ones. A press on a bill class unfolds its
 * categories through the store, and other presses go to callbacks of the caller.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { CategorySum, MovementClass } from '@client/contract/incomeExpense';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { isBillClass, type RevenueExpenditureStore } from './RevenueExpenditureStore';
import { useOverviewStyles } from './useOverviewStyles';

interface ClassesViewProps {
  store: RevenueExpenditureStore;
  amountText(amount: string): string;
  /**
   * Carries no side, as the store turns to whichever one is not active.
   */
  onSwitch(): void;
  onManage(): void;
  /**
   * Called only for classes without categories. A bill class unfolds instead and leads on through
   * onOpenCategory.
   */
  onOpenClass(one: MovementClass): void;
  onOpenCategory(category: CategorySum): void;
}

/** The income or the expenses by class. The class of the bills outside the trade folds out their categories. */
export const ClassesView = observer(function ClassesView({ store, amountText, ...on }: ClassesViewProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useOverviewStyles();
  // This one flag picks the classes' fold state and their categories below, so both belong to the
  // same side.
  const isIncome = store.activeClassInOutItem === 'in';
  // The store has one fold state for each side and not one for each class. Income may therefore
  // stay unfolded while the expenses are folded.
  const isExpanded = isIncome ? store.inExpand : store.outExpand;
  const categories = isIncome ? store.inExpandList : store.outExpandList;

  function renderClass(one: MovementClass) {
    // Decides everything that differs between the two kinds of row: the press, the icon and
    // aria-expanded, which stays undefined where nothing can unfold.
    const hasCategories = isBillClass(one);
    return (
      <View key={one.id}>
        <Pressable
          role="button"
          aria-expanded={hasCategories ? isExpanded : undefined}
          style={styles.row}
          onPress={() => (hasCategories ? store.toggleBills(one) : on.onOpenClass(one))}
        >
          <EText numberOfLines={2} style={[styles.name, styles.grow]}>
            {one.accountcate}
          </EText>
          <EText style={styles.amount}>{amountText(one.money)}</EText>
          <IconFont
            name={hasCategories ? 'unfold' : 'open'}
            size={16}
            color={colors.secondaryInfoColor}
            style={hasCategories && isExpanded && styles.turned}
          />
        </Pressable>
        {hasCategories &&
          isExpanded &&
          categories.map((category) => (
            <Pressable
              key={category.id}
              role="button"
              style={[styles.row, styles.inner]}
              onPress={() => on.onOpenCategory(category)}
            >
              <EText numberOfLines={2} style={[styles.name, styles.grow]}>
                {category.name}
              </EText>
              <EText style={styles.amount}>{amountText(category.money)}</EText>
              <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
            </Pressable>
          ))}
      </View>
    );
  }

  // The classes are drawn in the order of the store, which has already moved a bill class to the
  // end, so its categories unfold at the bottom of the list.
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <View style={styles.grow}>
          <OptionChips
            columns={2}
            options={[
              { value: 'in', title: t('income'), checked: isIncome },
              { value: 'out', title: t('expenditure'), checked: !isIncome },
            ]}
            // Intended: a press on either button switches.
            onPress={on.onSwitch}
          />
        </View>
        <HeaderWord text={t('categoryManagement')} onPress={on.onManage} />
      </View>
      {store.shownClasses.map(renderClass)}
    </View>
  );
});
