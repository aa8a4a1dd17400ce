/*
 * Lists what is known about a customer, followed by the units that belong to it, in one scrolling
 * page. The rows come ready-made from the store's `customerInfoRows`, and `Fact` decides by each
 * row's key how it is drawn: a pair of pictures for the identity card, otherwise a `FactRow`.
 * Child units show their title, and their balance if the user may see balances. The component
 * keeps no state of its own: it follows the store as an observer, and a press on a child unit goes
 * to the caller with that unit's `id`.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { permissionMap } from '@client/contract/permissions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { FactRow, getFactStyles } from '@/components/fact-row/FactRow';
import { IdCardUpload } from '@/components/form-edit/IdCardUpload';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import { DocSvc } from '@/core/documents/DocSvc';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CustomerPageStore } from './CustomerPageStore';
import { type InfoRow, MASKED_PHONE } from './customerInfoRows';

interface MoreInformationProps {
  store: CustomerPageStore;
  /** The heading of the child units. */
  childTitle: string;
  onChildPress(id: string): void;
}

/** A customer's information rows and child units. */
export const MoreInformation = observer(function MoreInformation({
  store,
  childTitle,
  onChildPress,
}: MoreInformationProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const factStyles = useStyles(getFactStyles);
  const { colors } = useTheme();
  // This return must stay below the hooks. The permission can change between two renders, and
  // React needs the same hooks in the same order each time.
  if (!store.may(permissionMap.basicMessage.customer.info)) return <NoPermissionView />;
  return (
    <ScrollView>
      {store.customerInfoRows.map((row) => (
        <Fact key={row.key} row={row} />
      ))}
      {store.childDwxx.length > 0 && <EText style={styles.caption}>{childTitle}</EText>}
      {store.childDwxx.map(({ id, title, value }) => {
        // The sign picks the label and the colour, and the amount is then shown without it: '-120'
        // becomes a debt of 120, and '50' a credit of 50. A balance of 0 is not above zero, so it
        // gets the debt label.
        const isCredit = Number(value) > 0;
        const amount = store.bizParamsStore.moneyText(Math.abs(Number(value)));
        return (
          <Pressable key={id} role="button" style={factStyles.row} onPress={() => onChildPress(id)}>
            <EText numberOfLines={1} style={factStyles.value}>
              {title}
            </EText>
            {store.hasBlancePermission() && (
              <EText
                style={[styles.balance, isCredit && styles.credit]}
              >{punctuate`${t(isCredit ? 'creditBalance' : 'customerDebt')}： ${amount}`}</EText>
            )}
            <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
          </Pressable>
        );
      })}
    </ScrollView>
  );
});

function Fact({ row: { key, title, value } }: { row: InfoRow }) {
  const styles = useStyles(getStyles);
  const factStyles = useStyles(getFactStyles);
  const docSvc = useGlobalData(DocSvc);
  if (key === 'idCardFiled') {
    // The value holds up to two document ids with a comma between them. 'a,b' gives front 'a' and
    // back 'b'. With 'a' alone the back becomes an empty string, so both sides are still passed
    // on, in that order.
    const [front = '', back = ''] = value.split(',');
    const side = (docId: string) => ({ docId, url: docSvc.getFirstBigImageURLFromDocIDs(docId) });
    return (
      <View style={styles.pictures}>
        <EText style={factStyles.title}>{title}</EText>
        <IdCardUpload items={[side(front), side(back)]} onlyView />
      </View>
    );
  }
  // A masked number is not marked as a phone, since the mask is not a number that could be
  // dialled.
  return (
    <FactRow
      title={title}
      value={value}
      isPhone={key === 'phone' && value !== MASKED_PHONE}
      hasCopyButton={key === 'addr' || key === 'rem'}
    />
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    pictures: { gap: 6, padding: space.hSpacingSm, backgroundColor: colors.primaryBackgroundColor },
    caption: { padding: space.hSpacingSm, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    balance: { fontSize: fonts.sizeAssist, color: colors.greenColor },
    credit: { color: colors.navKeyInfoColor },
  });
