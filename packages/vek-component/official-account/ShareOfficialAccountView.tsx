/*
 * Loads today's figures together with the state of the account binding and shows both in one
 * banner. The eye toggles a stored flag that masks the amounts. Depending on the binding, the last
 * button opens either the bind information or the QR code sheet, and both lead back to a reload so
 * that the banner catches up.
 */
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { Pressable, StyleSheet, View } from 'react-native';
import { alert } from '../dialogs/kitAlert';
import { useLoaded } from '../hooks/useLoaded';
import { usePersistentState } from '../hooks/usePersistentState';
import { IconFont } from '../icon/IconFont';
import { useCommonParams } from '../provider/commonParams';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import { showAccountQrcode } from './AccountQrcode';
import { fetchBindStatus, fetchCommission } from './performanceFeeApi';
import { showChatPublicAccountBindInfo } from './ViewWeChatPublicAccount';

const { t } = i18n;

/** The banner with the user's sales and commission of today, and the entry to the official account. */
export function ShareOfficialAccountView() {
  const styles = useKitStyles(getStyles);
  const { userInfo } = useCommonParams();
  // The user's id is part of the storage key, so that users sharing a device each keep their own
  // choice.
  const [isHidden, setHidden] = usePersistentState<boolean>(
    false,
    `officialAccountFiguresHidden${userInfo?.id}`,
  );
  // `Promise.all` rejects as soon as one request fails, so the figures and the binding arrive
  // together or not at all, and a retry sends both requests again.
  const { value, error, reload } = useLoaded(
    () => Promise.all([fetchCommission({}), fetchBindStatus({})]),
    String(userInfo?.id),
  );
  // Both are undefined before the first answer, which keeps the rule and follow buttons out of the
  // row.
  const [figures, binding] = [value?.[0].data, value?.[1].data];
  // Only an explicit `false` in `isShowMoney` masks the amounts; a missing value doesn't. For a
  // user with `false`, the eye can't reveal them: `isHidden` may be false and the result is still
  // `***`.
  const amount = (text: string) =>
    isHidden || userInfo?.isShowMoney === false ? '***' : numberUtil.toThousands(text);

  const button = (title: string, color: string, onPress: () => void) => (
    <Pressable role="button" hitSlop={6} style={styles.button} onPress={onPress}>
      <EText style={{ fontSize: 14, color }}>{title}</EText>
      <IconFont name="open" size={12} color={color} />
    </Pressable>
  );

  // Figures take precedence over an error message, and that over the loading text. The QR sheet
  // doesn't report whether the user has followed the account, so closing it triggers a reload in
  // either case, whereas the bind dialog does so only after an unbind.
  return (
    <View style={styles.banner}>
      <EText style={styles.tag}>{t('_account.today')}</EText>
      <View style={styles.row}>
        <EText style={styles.title}>{t('_account.title')}</EText>
        <Pressable
          role="button"
          aria-label={t('_account.hideFigures')}
          aria-pressed={isHidden}
          hitSlop={12}
          onPress={() => setHidden(!isHidden)}
        >
          <IconFont name="eye" size={20} color="#fff" opacity={isHidden ? 0.5 : 1} />
        </Pressable>
      </View>
      <EText style={styles.subtitle}>
        {figures
          ? t('_account.figures', {
              sales: amount(figures.salesAmount),
              commission: amount(figures.commission),
            })
          : (error?.message ?? t('loading'))}
      </EText>
      <View style={styles.row}>
        {error && button(t('retry'), styles.banner.backgroundColor, reload)}
        {figures && button(t('_account.rule'), styles.banner.backgroundColor, () => alert(figures.ruleDesc))}
        {binding &&
          button(t(binding.isBound ? '_account.following' : '_account.follow'), styles.follow.color, () =>
            binding.isBound
              ? showChatPublicAccountBindInfo({ binding, onUnbound: reload })
              : showAccountQrcode({ onClose: reload }),
          )}
      </View>
    </View>
  );
}

/**
 * The banner's background and `follow.color` double as text colours of the white buttons. The
 * tag's margin of -12 cancels the banner's left padding, so that it sits flush in the corner,
 * where `overflow` clips it to the rounding.
 */
const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    banner: {
      gap: 6,
      padding: 12,
      paddingTop: 0,
      borderRadius: radius.radiusCard,
      overflow: 'hidden',
      backgroundColor: colors.navKeyInfoColor,
    },
    tag: {
      alignSelf: 'flex-start',
      marginLeft: -12,
      paddingHorizontal: 8,
      borderBottomRightRadius: radius.radiusSm,
      fontSize: fonts.sizeIcontext,
      fontWeight: '700',
      color: colors.primaryInfoColor,
      backgroundColor: '#ffd373',
    },
    row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
    title: { fontSize: 15, fontWeight: '700', fontStyle: 'italic', color: '#fff' },
    subtitle: { fontSize: 12, color: '#fff' },
    button: {
      minHeight: 32,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 2,
      paddingHorizontal: 12,
      borderRadius: 22,
      backgroundColor: '#fff',
    },
    follow: { color: colors.greenColor },
  });
