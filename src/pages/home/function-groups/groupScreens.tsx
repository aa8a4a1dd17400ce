/*
 * Builds the screens of the function boards from one shared view. `withLocalStore` pairs a board
 * component with a store class, and the view reads whichever store it finds through their common
 * base class. That store decides the title, the pages and whether tabs are needed. Two boards also
 * pass a notice that points to functions found elsewhere.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import {
  BusinessDistrictMenuStore,
  FinanceGroupStore,
  HomeBillGroupStore,
  HomeInvGroupStore,
  HomeSumGroupStore,
} from './groupStores';
import type { HomeFuncGroupPageBaseStore } from './HomeFuncGroupPageBaseStore';
import { OperationGroupTableView } from './OperationGroupTableView';

/** Says where else the functions are found: `place` stands in bold after `lead`. */
interface Notice {
  lead: string;
  place: string;
}

const HomeFuncGroupPageView = observer(function HomeFuncGroupPageView({ notice }: { notice?: Notice }) {
  // Read inside the observer, so a change in what the user is offered renders the board again.
  const { title, pages, tabHidden } = useLocalStore<HomeFuncGroupPageBaseStore>();
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  // Boards and tab items are made from the same `pages` in the same order, which keeps each tab
  // with its board. With tabs hidden, only the first board is used; if there is none, the view
  // says that permission is missing.
  const boards = pages.map((page) => <OperationGroupTableView key={page.title} sections={page.sections} />);
  return (
    <HeaderPage statusBarStyle="dark-content" titleItem={title}>
      {notice && (
        <View style={styles.banner}>
          <EText style={styles.notice}>
            {notice.lead}
            <EText style={[styles.notice, styles.place]}>{notice.place}</EText>
            {t('tabSuffix')}
          </EText>
        </View>
      )}
      {tabHidden ? (
        (boards[0] ?? <NoPermissionView />)
      ) : (
        <TabsView
          swipeable={false}
          items={pages.map((page) => ({ key: page.title, item: { title: page.title } }))}
          underlineStyle={styles.underline}
        >
          {boards}
        </TabsView>
      )}
    </HeaderPage>
  );
});

/**
 * Passes only the words before the place and the place itself, as the view appends the translated
 * ending.
 */
function SummaryBoard() {
  const { t } = useTranslation();
  return (
    <HomeFuncGroupPageView notice={{ lead: t('seeMoreReportsPrefix'), place: t('dataAnalysisSection') }} />
  );
}

function FinanceBoard() {
  const { t } = useTranslation();
  // The date is put together from translated pieces, with 10 before the month's suffix and 21
  // before the day's.
  const lead = `${t('fromDatePrefix')} 10${t('dateMonthSuffix')}21${t('dateDaySuffix')} ${t('findFunctionsInPrefix')}`;
  return <HomeFuncGroupPageView notice={{ lead, place: `"${t('dataSection')}-${t('analysisMenu')}"` }} />;
}

/**
 * Gives the boards without a notice a component that takes no props.
 */
const PlainBoard = () => <HomeFuncGroupPageView />;

/**
 * The store class is the only link between a screen and its table: the view would render any of
 * these stores, so a wrong pairing shows another board without a type error.
 */
export const HomeSumGroupScreen = withLocalStore(SummaryBoard, HomeSumGroupStore);
export const HomeInvGroupScreen = withLocalStore(PlainBoard, HomeInvGroupStore);
export const HomeBillGroupScreen = withLocalStore(PlainBoard, HomeBillGroupStore);
export const BusinessDistrictScreen = withLocalStore(PlainBoard, BusinessDistrictMenuStore);
export const FinanceScreen = withLocalStore(FinanceBoard, FinanceGroupStore);

/**
 * The place is nested in the notice's text and takes both styles; its own larger, bolder font must
 * come last to win.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    banner: {
      minHeight: 44,
      justifyContent: 'center',
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: '#FF55001A',
    },
    notice: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    place: { fontSize: fonts.sizeBase, fontWeight: '700' },
    underline: { width: 15 },
  });
