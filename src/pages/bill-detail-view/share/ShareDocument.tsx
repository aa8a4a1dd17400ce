import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { container, useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { WebView } from '@client/platform/web-view';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { useEffect, useMemo, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { BillType } from '@/billing/BillType';
import { kindOf } from '@/billing/kinds/allKinds';
import { Button } from '@/components/button/Button';
import { UserApi } from '@/core/api/UserApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { PagePicture } from '@/core/share/pagePicture';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { TicketShareWebView } from './TicketShareWebView';

export type ShareType = 'shareLink' | 'shareImage' | 'saveImage';

export interface ShareDocumentProps {
  billId: string;
  billType: BillType;
  /** The ways to offer; all by default. */
  shareTypes?: readonly ShareType[];
  /** Replaces the ticket card of "shareLink". */
  onClickShareTicket?(): void;
}

interface ShareItem {
  key: ShareType;
  title: string;
  icon: GlyphName;
  disabled?: boolean;
  onPress(): void;
}

const PICTURE_WIDTH = 420;

/** Opens the share sheet of a saved bill. */
export function showShareDocument(props: ShareDocumentProps): void {
  const sheet = slideModal.show(<ShareDocument {...props} onClose={() => sheet.hide()} />);
}

async function fetchWebUrl({ billId, billType }: ShareDocumentProps): Promise<string> {
  const { data } = await container.resolve(UserApi).mockToUserCenter({ autoCreateMkt: true });
  if (!data?.sessionId) throw new Error('no session');
  const bill = `vekBillType=${kindOf(billType)?.serverType}&vekBillPk=${billId}`;
  const { billShare } = getNetworkConfigParams();
  return `${billShare}?vekSessionId=${data.sessionId}&${bill}&hideNav=1&vekCid=${data.extProps?._cid ?? ''}`;
}

function ShareDocument({ onClose, ...props }: ShareDocumentProps & { onClose(): void }) {
  const { billId, billType, shareTypes, onClickShareTicket } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { height } = useWindowDimensions();
  const params = useGlobalData(BizParamsStore);
  const [url, setUrl] = useState<string>();
  const [hasFailed, setHasFailed] = useState(false);
  const [isSharingTicket, setIsSharingTicket] = useState(false);

  const load = useLatestCallback(async () => {
    setHasFailed(false);
    try {
      setUrl(await fetchWebUrl(props));
    } catch (error) {
      kwlog(`fetchWebUrl:${(error as Error).message}`);
      setHasFailed(true);
      alertHelper.alertConfirm(t('loadFailedRetry'), load);
    }
  });
  useEffect(() => void load(), [load]);

  const picture = useMemo(() => {
    if (!url) return undefined;
    return new PagePicture(
      { source: { url }, width: PICTURE_WIDTH, content: '#vek-bill-share' },
      `bill-${billId}`,
    );
  }, [url, billId]);

  const markShared = () => void container.resolve(UserStore).shareFlagUpdate({ pk: billId, type: billType });

  function handleImage(kind: 'save' | 'share') {
    void (kind === 'save' ? picture?.save() : picture?.share(markShared));
    container
      .resolve(BuryingPointSvc)
      .pointUMEvent(kind === 'save' ? 'sharePreviewSave' : 'sharePreviewImage');
  }

  const shareTicket = () => (onClickShareTicket ? onClickShareTicket() : setIsSharingTicket(true));
  // The receipt of a purchase bill names the supplier and all prices.
  const mayShareReceipt =
    billType !== BillType.Purchase || (params.isSensitivePurprice() && params.isSensitiveProvide());
  const isOffered = (key: ShareType) =>
    (!shareTypes || shareTypes.includes(key)) && (key !== 'shareLink' || mayShareReceipt);
  const items: ShareItem[] = [
    { key: 'shareLink', title: t('_share.card'), icon: 'bill', onPress: shareTicket },
    {
      key: 'shareImage',
      title: t('sharePicture'),
      icon: 'share',
      disabled: !url,
      onPress: () => handleImage('share'),
    },
    {
      key: 'saveImage',
      title: t('saveImage'),
      icon: 'picture',
      disabled: !url,
      onPress: () => handleImage('save'),
    },
  ];

  function renderItem({ key, title, icon, disabled = false, onPress }: ShareItem) {
    const color = disabled ? colors.tertiaryInfoColor : colors.primaryInfoColor;
    return (
      <Pressable key={key} role="button" disabled={disabled} style={styles.item} onPress={onPress}>
        <IconFont name={icon} size={28} color={color} />
        <EText style={[styles.itemTitle, { color }]}>{title}</EText>
      </Pressable>
    );
  }

  return (
    <ModalWrap title={t('share')} onClose={onClose} style={{ height: height * 0.85 }}>
      <View style={[sheetColumn, styles.preview]}>
        {url ? (
          <WebView url={url} />
        ) : (
          <View style={styles.placeholder}>
            {hasFailed ? (
              <Button text={t('retry')} onPress={load} />
            ) : (
              <ActivityIndicator color={colors.primaryThemeColor} />
            )}
          </View>
        )}
      </View>
      <View style={styles.bar}>
        <View style={[sheetColumn, styles.items]}>
          {items.filter(({ key }) => isOffered(key)).map(renderItem)}
        </View>
      </View>
      {isOffered('shareLink') && !onClickShareTicket && (
        <TicketShareWebView
          billType={billType}
          pk={billId}
          visible={isSharingTicket}
          reset={() => setIsSharingTicket(false)}
        />
      )}
    </ModalWrap>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    preview: { flex: 1 },
    placeholder: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    bar: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.borderColor },
    items: { flexDirection: 'row' },
    item: { flex: 1, alignItems: 'center', gap: 6, paddingVertical: 14, paddingHorizontal: 4 },
    itemTitle: { fontSize: fonts.sizeAssist, textAlign: 'center' },
  });
