/*
 * Shows one line of warning above a longer text that a tap opens in an alert. Both come from the
 * store, and with nothing to tell the component draws nothing.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SelectMatDetailStore } from '../detail/SelectMatDetailStore';

/** Says that the bill's quantities could not be shown, or that a confirm will change its prices. A tap tells more. */
export const EntryNotice = observer(function EntryNotice({ store }: { store: SelectMatDetailStore }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // The early returns stand below the hooks, because React needs the same hooks to run on each
  // render.
  if (store.routeParam.isMatToModify) return null;
  const { visible, feedbacktexts } = store.showFeedbackTextsInfo;
  const changedPrices = store.getChangedPriceText.trimEnd();
  // Changed prices win the title when both kinds of text exist. The alert still lists both, prices
  // first.
  const title = t(changedPrices ? 'pricesWillChange' : 'quantitiesNotShown');
  // `filter(Boolean)` drops an empty price text, so the details do not begin with a blank line.
  // With no price text and `visible` false the result is empty, and the notice stays away.
  const details = [changedPrices, ...(visible ? feedbacktexts : [])].filter(Boolean).join('\n');
  if (!details) return null;
  return (
    <Pressable role="button" style={styles.notice} onPress={() => alertHelper.alertWithTitle(title, details)}>
      <EText style={styles.text}>{title}</EText>
      <IconFont name="open" size={16} color={colors.orangeColor} />
    </Pressable>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    notice: {
      minHeight: 44,
      paddingVertical: 4,
      paddingHorizontal: space.hSpacingSm,
      flexDirection: 'row',
      alignItems: 'center',
      backgroundColor: colors.lightOrangeBackgroundColor,
    },
    text: { flex: 1, fontSize: fonts.sizeAssist, color: colors.orangeColor },
  });
