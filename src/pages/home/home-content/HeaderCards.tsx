import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { withFixListHeight } from '@/theme/deviceSize';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CUSTOM_MENU } from '../home-custom/homeLayout';
import type { HomeStore } from './HomeStore';

interface HeaderCard {
  title: string;
  desc: string;
  buttonText: string;
  buttonTextColor?: string;
  background: { bgColor: string };
  event: { type: 'screen'; screenName: RouteName; routeParams?: RouteParams<RouteName> };
}

/** The cards of what is due: a custom home that has not been arranged yet, and the next birthday. */
function useHeaderCards({
  bizParamsStore,
  userStore,
  homeFuncSortStore,
  birthDayUser,
}: HomeStore): HeaderCard[] {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const cards: HeaderCard[] = [];
  const isArranged = userStore.customHomePageConfig?.[CUSTOM_MENU];
  if (bizParamsStore.isEnableCustomHome() && !isArranged && !userStore.isCheckAccount) {
    cards.push({
      title: t('customizeHome'),
      desc: t('_home.customiseHint'),
      buttonText: t('_home.open'),
      background: { bgColor: colors.blueColor },
      event: { type: 'screen', screenName: 'HomeCustom' },
    });
  }
  const [next] = birthDayUser;
  if (next && homeFuncSortStore.permissionSvc.hasPermission(permissionMap.basicMessage.customer.info.id)) {
    cards.push({
      title: next.name,
      desc: t('_home.birthdayOn', { date: next.date.slice(5) }),
      buttonText: t('_home.open'),
      background: { bgColor: colors.navKeyInfoColor },
      event: { type: 'screen', screenName: 'CustomerInfoNew2', routeParams: { id: next.id } },
    });
  }
  return cards;
}

export const HeaderCards = observer(function HeaderCards({ store }: { store: HomeStore }) {
  const styles = useStyles(getStyles);
  const cards = useHeaderCards(store);
  if (!cards.length) return null;
  const { horizontalMode } = store.userStore;
  const isHorizontal = horizontalMode || cards.length === 1;
  const frame = {
    minHeight: withFixListHeight(isHorizontal ? 70 : 100),
    maxWidth: horizontalMode ? '50%' : '100%',
  } as const;
  return (
    <View style={[styles.cards, { gap: horizontalMode ? 6 : 3 }]}>
      {cards.map(({ title, desc, buttonText, buttonTextColor, background, event }) => (
        <Pressable
          key={event.screenName}
          role="button"
          style={[
            styles.card,
            isHorizontal && styles.horizontal,
            frame,
            { backgroundColor: background.bgColor },
          ]}
          onPress={() => master_navigate(event.screenName, event.routeParams)}
        >
          <View style={styles.texts}>
            <EText numberOfLines={1} style={styles.title}>
              {title}
            </EText>
            <EText style={styles.desc}>{desc}</EText>
          </View>
          <EText style={[styles.button, !!buttonTextColor && { color: buttonTextColor }]}>{buttonText}</EText>
        </Pressable>
      ))}
    </View>
  );
});

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    cards: { flexDirection: 'row', marginTop: 8, marginHorizontal: space.hSpacingSm },
    card: { flex: 1, alignItems: 'flex-start', gap: 6, padding: space.hSpacingSm, borderRadius: 6 },
    horizontal: { flexDirection: 'row', alignItems: 'center' },
    texts: { flexGrow: 1, flexShrink: 1, maxWidth: '100%', gap: 2 },
    title: { fontSize: 16, fontWeight: '500', color: colors.depthBgInfoColor },
    desc: { fontSize: 13, color: colors.depthBgInfoColor },
    button: {
      flexShrink: 0,
      paddingVertical: 4,
      paddingHorizontal: 12,
      overflow: 'hidden',
      borderRadius: 14,
      fontSize: 12,
      color: colors.primaryInfoColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
