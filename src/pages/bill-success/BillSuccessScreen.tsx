/*
 * Shows the outcome of saving a bill: amounts at the top, detail rows, follow-up options, the
 * electronic ticket and a foot bar with buttons. The route's config goes into a store made for
 * this page, and everything below is drawn from that store, so later changes to its config appear
 * without touching the route. Presses go through the actions built by `successActions`, while
 * results of the logistics pages arrive over the event bus.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { SuccessButton } from '@/billing/save/BillSuccessConfig';
import type { ButtonProps } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BillSuccessStore } from './BillSuccessStore';
import { DetailRows } from './DetailRows';
import { ETicketBlock } from './ETicketBlock';
import { OptionRow } from './OptionRow';
import { successActions } from './successActions';

const BillSuccessPage = observer(function BillSuccessPage({ navigation, route }: ScreenProps<'BillSuccess'>) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const store = useLocalStore<BillSuccessStore>();
  // The first render still sees the store's empty config, and this effect fills it before anything
  // is painted. It runs again when the route brings another config object, which then replaces
  // rows the page has added.
  useLayoutEffect(() => store.open(route.params.config), [store, route.params.config]);
  // The bus is shared, so results for other bills arrive here too; `setBizOrderId` drops those.
  useEvent(EventBus, EventTypes.LogisticsBillingSuccessed, (result) => store.setBizOrderId(result));

  const actions = successActions(store, navigation);
  // The defaults let the page work with a config that has neither amounts nor buttons. Reading
  // `store.config` during render is what makes the observer follow a replaced config.
  const { title, subTitles = [], listScreen, bottomItems = [] } = store.config;
  // The press hands over the whole config entry, not just its text, so the handler can tell the
  // buttons apart by their type and payload.
  const toButton = (item: SuccessButton): ButtonProps => ({
    text: item.title,
    kind: item.isImportant ? 'main' : 'second',
    onPress: () => actions.handleClickBottomBtn(item),
  });
  // The main button has a row of its own, since three labels don't fit side by side on a phone.
  const buttonRows = [
    bottomItems.filter(({ isImportant }) => !isImportant),
    bottomItems.filter(({ isImportant }) => isImportant),
  ].filter((row) => row.length);

  // Two plain buttons and one important button make two rows, the important one at the bottom. If
  // none is important the empty second row is filtered out, and without buttons the foot bar is
  // left out as well. The first title of a row serves as its key, so the two rows must not start
  // with the same text.
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={title ?? t('success').trim()}
        needHomeBackItem={false}
        rightItem={listScreen && t('billSuccess.viewList')}
        onRightItemClick={actions.openList}
      />
      <ScrollView contentContainerStyle={styles.column}>
        <View style={styles.head}>
          <View style={styles.mark}>
            <IconFont name="check" size={32} color={colors.depthBgInfoColor} />
          </View>
          <View style={styles.amounts}>
            {subTitles.map((amount) => (
              <View key={amount.title} style={styles.amount}>
                <EText style={styles.caption}>{amount.title}</EText>
                <EText style={styles.figure}>{amount.value}</EText>
              </View>
            ))}
          </View>
        </View>
        <DetailRows store={store} onCollectPayment={actions.collectPayment} />
        <OptionRow store={store} actions={actions} />
        {store.eTicketData && <ETicketBlock ticket={store.eTicketData} />}
      </ScrollView>
      {buttonRows.length > 0 && (
        <FootBar>
          <View style={styles.column}>
            {buttonRows.map((row) => (
              <ButtonRow key={row[0]?.title} buttons={row.map(toButton)} />
            ))}
          </View>
        </FootBar>
      )}
    </View>
  );
});

/**
 * Ties the store's lifetime to the mounted component. This is why the key below matters: a
 * different `pk` mounts the page anew, and ticket, shipped bills and payment state start empty.
 */
const BillSuccess = withLocalStore(BillSuccessPage, BillSuccessStore);

/** Confirms a saved bill and offers what usually follows. Another bill on the same route gets a new store. */
export const BillSuccessScreen = (props: ScreenProps<'BillSuccess'>) => (
  <BillSuccess key={props.route.params.config.pk} {...props} />
);

/**
 * `column` is used for the scrolled content and for the foot bar, which keeps the buttons aligned
 * with the rows above. The mark is a circle because its radius of 26 is half its side of 52, so
 * both must change together.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    column: { ...pageColumn, gap: 8 },
    head: {
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 20,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 16,
      backgroundColor: colors.primaryBackgroundColor,
    },
    mark: {
      width: 52,
      height: 52,
      borderRadius: 26,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.greenColor,
    },
    amounts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
    amount: { flexGrow: 1, alignItems: 'flex-end' },
    caption: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    figure: {
      fontSize: fonts.sizeDisplay,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
  });
