/*
 * Shows the movements of the accounts, with a selector in the header for income, expenditure or
 * both. The route's params go into the store, whose fixed parameters then take part in the list's
 * requests. Choosing a direction, or a change to accounts reported by useBillChanges, loads the
 * list again. A tap on a row opens the movement behind it, with reload handed along.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useRef } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { DropSelector, type DropSelectorHandle } from '@/components/drop-selector/DropSelector';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { ExportMenu } from '@/components/page-tableview/ExportMenu';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { withReportSplit } from '@/components/split-view/reportSplit';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { useOpenMovement } from '../useOpenMovement';
import { IncomeExpenseFlowStore } from './IncomeExpenseFlowStore';

/**
 * Shared by the PDF and the Excel export.
 */
const TARGET = 13521;

const IncomeExpenseFlow = observer(function IncomeExpenseFlow({
  route: { params },
}: ScreenProps<'IncomeExpenseFlow'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<IncomeExpenseFlowStore>();
  const { selection } = useSplitPane();
  const selector = useRef<DropSelectorHandle>(null);
  const load = useListLoad(store);
  // The promise of the load is dropped on purpose, so reload fits where a callback without a
  // result is expected.
  const reload = () => void load(true);
  const openMovement = useOpenMovement(reload);
  // Layout effects run before ordinary effects, which helps to keep the rule that setParam comes
  // before the first load. Without params the store keeps its defaults and shows both directions.
  useLayoutEffect(() => {
    if (params) store.setParam(params);
  }, [store, params]);
  useBillChanges('accounts', reload);

  // The store has to change before reload, since the request takes its direction from there; the
  // other way round, the old direction would be loaded again. The selection is told because the
  // open movement may not be in the new list. The selector closes last.
  function choose(key: string) {
    store.choose(key);
    selection.onFilterChanged();
    reload();
    selector.current?.destroy();
  }

  // Reading checkedKey during the render makes the observer follow it, so the title and the marked
  // entry change with the choice. The title joins the store's title and that of the chosen tab.
  const { checkedKey, tabItems } = store;
  return (
    <HeaderPage
      titleItem={
        <DropSelector
          ref={selector}
          title={`${store.title}-${tabItems.find(({ key }) => key === checkedKey)?.title}`}
          dropSelectorWillShow={() => store.setDropVisible(true)}
          dropSelectorWillHidden={() => store.setDropVisible(false)}
          renderContent={() => (
            <>
              {tabItems.map(({ key, title }) => (
                <Pressable
                  key={key}
                  role="radio"
                  aria-checked={key === checkedKey}
                  style={styles.kind}
                  onPress={() => choose(key)}
                >
                  <EText style={[styles.name, key === checkedKey && styles.chosen]}>{title}</EText>
                </Pressable>
              ))}
            </>
          )}
        />
      }
      rightItem={
        <ExportMenu
          list={store}
          items={[
            { format: 'pdf', target: TARGET, title: t('exportAsPdf'), hasCustomFields: true },
            { format: 'excel', target: TARGET, title: t('exportAsExcel') },
          ]}
        />
      }
    >
      <PageTableView store={store} onItemClick={({ originData }) => openMovement(originData)} />
    </HeaderPage>
  );
});

/** The movements of one settlement account, or of all. */
export const IncomeExpenseFlowScreen = withReportSplit(
  withLocalStore(IncomeExpenseFlow, IncomeExpenseFlowStore),
);

/**
 * In an entry, chosen comes after name in the style array, so its colour wins. For the other
 * entries the array holds false there, which React Native ignores.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    kind: {
      minHeight: 44,
      justifyContent: 'center',
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
    },
    name: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    chosen: { fontWeight: '600', color: colors.primaryInfoColor },
  });
