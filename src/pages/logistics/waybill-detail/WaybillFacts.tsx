/*
 * Draws the cards that the detail page and the page after an order have in common: number,
 * addresses and track. The caller passes in what it knows of the waybill, while the track is
 * fetched here through `LogisticsSvc`. A failed track therefore shows only in its own card, and
 * the rest stays readable.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { LogisticsAddressItem } from '@client/contract/logistics';
import type { Id } from '@client/contract/session';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import type { ReactNode } from 'react';
import { CopyButton } from '@/components/form-edit/cells/CellButtons';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { LogisticsSvc } from '../LogisticsSvc';
import { LogisticsTrack } from '../LogisticsTrack';
import { AddressType } from '../waybill/AddressType';
import { LogisticsAddress } from '../waybill/LogisticsAddress';

interface WaybillFactsProps {
  logisticsBillCode: string;
  providerId?: Id;
  checkPhoneNo?: string;
  sendItem?: LogisticsAddressItem;
  receiveItem?: LogisticsAddressItem;
  /** Further rows below the number. */
  children?: ReactNode;
}

/** A waybill's number, addresses and track. */
export function WaybillFacts({ sendItem, receiveItem, children, ...waybill }: WaybillFactsProps) {
  const { t } = useTranslation();
  const svc = useGlobalData(LogisticsSvc);
  // `providerId` may be missing, for instance when no company is known for the number. The request
  // then gets an empty string in its place.
  const { logisticsBillCode, providerId = '', checkPhoneNo } = waybill;
  // The waybill number is the key of this load. The company and the phone number go along with the
  // request but are not part of the key.
  const track = useLoaded(
    () => svc.getLogisticsTrajectory({ logisticsBillCode, providerId, checkPhoneNo }),
    logisticsBillCode,
  );
  // The address card is left out if neither address is given. For the track, a missing value means
  // it is still loading or has failed, whereas an empty list is a valid answer and shows the "no
  // track" text.
  return (
    <>
      <SettingCard>
        <SettingRow label={t('waybillNo')} value={logisticsBillCode}>
          <CopyButton text={logisticsBillCode} />
        </SettingRow>
        {children}
      </SettingCard>
      {(sendItem || receiveItem) && (
        <SettingCard>
          {sendItem && <LogisticsAddress type={AddressType.SEND} address={sendItem} />}
          {receiveItem && <LogisticsAddress type={AddressType.RECEIVE} address={receiveItem} />}
        </SettingCard>
      )}
      <SettingCard caption={t('_logistics.track')}>
        {!track.value ? (
          <LoadStatus error={track.error} onRetry={track.reload} />
        ) : track.value.length ? (
          <LogisticsTrack list={track.value} />
        ) : (
          <EmptyView desc={t('_logistics.noTrack')} />
        )}
      </SettingCard>
    </>
  );
}
