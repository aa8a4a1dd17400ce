/*
 * Shows the chosen days and shops in one card and, for users with the permission, a band of three
 * sales figures. The choices live in the HomeStore: a dialog's callback writes them there and then
 * calls loadHomePageData, and the observer draws the new values when the store changes. The
 * component keeps no state of its own, so an open dialog holds the dates or shops that were
 * current when it was opened.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { permissionMap } from '@client/contract/permissions';
import { weekdayName } from '@client/vek-component/date/calendarNames';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import dayjs from 'dayjs';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { ModalSelectList } from '@/components/modal-select-list/ModalSelectList';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { HomeCard } from '../functions/HomeCard';
import { type CalendarRange, DateRangeCalendar, FIRST_DAY } from './DateRangeCalendar';
import { figureText } from './figureText';
import type { HomeStore } from './HomeStore';
import { logHomeFailure } from './useHomeLoading';

/**
 * Each pair is a figure's field in the store, read through figureText, and the translation key of
 * its label. The constant assertion keeps the literal types, which the calls of t and figureText
 * can then check.
 */
const SALES_FIGURES = [
  ['salesMoney', 'realSaleSum'],
  ['salesNum', 'realSaleNum'],
  ['paidMoney', 'realReceive'],
] as const;

/** The chosen days and shops, and their sales. */
export const HomeFigures = observer(function HomeFigures({ store }: { store: HomeStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const permissionSvc = useGlobalData(PermissionSvc);
  const { startDate, endDate } = store;
  // One element serves both buttons, as React elements are immutable descriptions and may be
  // rendered in several places.
  const arrow = <IconFont name="unfold" size={14} color={colors.secondaryInfoColor} />;

  // The calendar closes in any case, but a range that lacks one of its ends changes nothing and
  // loads nothing. The dates are set before the load starts, so that the request is made for the
  // new days.
  function takeDates({ start, end }: CalendarRange) {
    slideModal.hide();
    if (!start || !end) return;
    store.setDates(start.dateString, end.dateString);
    store.loadHomePageData();
  }
  const chooseDates = () =>
    slideModal.show(
      <DateRangeCalendar startDate={startDate} endDate={endDate} onDateRangeChanged={takeDates} />,
    );
  // The shops are read when the button is pressed, not when the card is drawn, so the dialog lists
  // those that the store has at that moment.
  const chooseShops = () =>
    ModalSelectList.show({
      title: t('selectShop'),
      multipleSelect: true,
      datas: store.getShops(),
      onConfirm({ items }) {
        // Confirming without a shop leaves the saved choice as it is, yet still reloads the
        // figures. The save is not awaited: a rejection goes to logHomeFailure instead of becoming
        // an unhandled one, and the load starts without waiting for the outcome.
        if (items.length) store.saveSelectShops(items).catch(logHomeFailure);
        store.loadHomePageData();
      },
    });

  // The date button has three forms, and the slices rely on dates written as YYYY-MM-DD. For
  // 2024-03-05 on both ends it shows a large "05" beside the weekday, with year "2024" and month
  // "03". A range that starts on FIRST_DAY reads as all dates, whatever its end, and other ranges
  // show both ends. The single day is tested first, so it wins even on FIRST_DAY. Without the
  // permission for the sums only the band is left out, and the choices remain.
  return (
    <HomeCard style={styles.card}>
      <View style={styles.choices}>
        <Pressable role="button" testID="home_date_btn" style={styles.choice} onPress={chooseDates}>
          {startDate === endDate ? (
            <>
              <EText style={styles.day}>{startDate.slice(8, 10)}</EText>
              <View>
                <EText style={styles.small}>{t('week', { day: weekdayName(dayjs(startDate).day()) })}</EText>
                <EText style={styles.small}>
                  {t('_home.monthAndYear', { year: startDate.slice(0, 4), month: startDate.slice(5, 7) })}
                </EText>
              </View>
            </>
          ) : (
            <EText numberOfLines={1} style={styles.text}>
              {startDate === FIRST_DAY
                ? t('allDate')
                : [startDate, endDate].map(dateUtil.simpleStringFromDate).join(t('rangeSeparator'))}
            </EText>
          )}
          {arrow}
        </Pressable>
        {store.showShopSelect && (
          <Pressable role="button" testID="home_shop_btn" style={styles.choice} onPress={chooseShops}>
            <EText
              numberOfLines={1}
              style={styles.text}
            >{punctuate`${t('shopField')}（${store.localSelectShopIds.size}）`}</EText>
            {arrow}
          </Pressable>
        )}
      </View>
      {permissionSvc.hasPermission(permissionMap.sale.sumData.id) && (
        <FigureBand
          fitsContent
          figures={SALES_FIGURES.map(([field, text]) => ({
            label: t(text),
            value: figureText(store, field),
          }))}
        />
      )}
    </HomeCard>
  );
});

/**
 * The choices and their texts may shrink, so that a long range is cut to its one line instead of
 * pushing the shop button off the card.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: { padding: 0, overflow: 'hidden' },
    choices: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      gap: 6,
      paddingTop: 4,
      paddingHorizontal: space.hSpacingSm,
    },
    choice: { flexShrink: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    day: { fontSize: fonts.sizeDisplayXl, fontWeight: '600', color: colors.primaryInfoColor },
    small: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    text: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
