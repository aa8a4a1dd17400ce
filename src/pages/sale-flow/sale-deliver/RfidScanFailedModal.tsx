/*
 * Lists rejected reads in a sheet, grouped under one head per style with a row for each read.
 * `showRfidScanFailedModal` hands the reads to `slideModal`, which mounts the component. The
 * component keeps no state: the groups are worked out from `res` on each render. The sheet's own
 * close control and the confirm button share one handler.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { Noti } from '@client/vek-component/list/Noti';
import { EText } from '@client/vek-component/text/EText';
import { Fragment } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { skuNames } from '@/billing/lines/lineText';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { OwedRead } from './OwedCounts';

const close = () => void slideModal.hide();

/** The reads that found no owed line, or no room on one, by style. */
function RfidScanFailedModal({ res }: { res: readonly OwedRead[] }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // A `Set` keeps the order of first appearance, so reads of styles A, B, A give the sections A,
  // B. An empty `res` gives none.
  const styleIds = [...new Set(res.map(({ read }) => read.line.mat_propdres_styleid))];
  return (
    <TallSheet title={t('_deliver.notApplied')} onClose={close}>
      <ScrollView contentContainerStyle={styles.list}>
        <Noti text={t('_deliver.notApplied')} />
        {styleIds.map((id) => {
          const reads = res.filter(({ read }) => read.line.mat_propdres_styleid === id);
          // Each id was taken from `res`, so at least one read matches and `reads[0]` exists. Its
          // line supplies the picture, code and name for the whole section.
          const style = reads[0]!.read.line;
          // Rows are keyed by the read's own `key`, which must differ within a style. Every
          // `failType` other than `notFind` gets the "more than owed" text, so a new kind of
          // failure needs its own branch here.
          return (
            <Fragment key={id}>
              <StyleHead
                picture={{ docIDs: style.mat_propdres_style_fileid, isFetch: true }}
                code={style.show_mat_propdres_styleid}
                name={style.mat_propdres_style_name}
              />
              {reads.map(({ read: { line, key }, num, failType }) => (
                <View key={key} style={styles.row}>
                  <EText style={styles.name}>{`${skuNames(line)} × ${num}`}</EText>
                  <EText style={styles.reason}>
                    {failType === 'notFind' ? t('_deliver.notOwed') : t('_deliver.moreThanOwed')}
                  </EText>
                </View>
              ))}
            </Fragment>
          );
        })}
      </ScrollView>
      <ActionButton title={t('confirm').trim()} size="large" buttonStyle={styles.confirm} onPress={close} />
    </TallSheet>
  );
}

/** Only its buttons close the sheet, so that a stray tap doesn't hide what is missing. */
export const showRfidScanFailedModal = (props: { res: readonly OwedRead[] }) =>
  slideModal.show(<RfidScanFailedModal {...props} />, { maskClosable: false });

/**
 * `flex: 1` gives the name the width that the reason leaves over, so a long name doesn't push the
 * reason out of the row.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    list: { gap: 8, padding: space.hSpacingSm },
    row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingLeft: 52 },
    name: { flex: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    reason: { fontSize: fonts.sizeSm, color: colors.dangerColor },
    confirm: { margin: space.hSpacingSm },
  });
