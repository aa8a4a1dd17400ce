/*
 * Lets the user pick a status, a remark and photos for a parcel, and sends them as one update. The
 * choices live in the sheet's state, but the camera is a separate page: the sheet hands them over
 * before it leaves and is shown again with the new photo ids. Saving can take two rounds, as the
 * server may refuse with a warning that the user can pass. A save that succeeds closes the sheet,
 * leaves the page behind it and emits an event about the change.
 */
import { container, useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { languageTagOf } from '@client/base/i18n/locales';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { KWError } from '@client/base/request/KWError';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { type PackChangeType, STATUS_REPEATED } from '@client/contract/packageTracking';
import type { Id } from '@client/contract/session';
import { speechPrompt } from '@client/platform/speech';
import { KWImage } from '@client/ui/image/KWImage';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { CheckRow, SettingRow } from '@/components/setting-rows/SettingRow';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { DocSvc } from '@/core/documents/DocSvc';
import type { Navigation } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { MOST_PHOTOS } from '../delivery-photos/CameraDeliveryStore';

export interface StatusChoices {
  /** The `sid` and the name of the status. */
  selectedStatus?: string;
  statusName?: string;
  remark?: string;
  /** The ids of the delivery photos, joined by ",". */
  fileids?: string;
  /** Where the photos were taken. */
  address?: string;
}

export interface PackagesUpdateProps {
  title: string;
  billId: Id;
  billNo: string;
  /**
   * Tells the server whether the change follows a scan or was made by hand. The opener decides,
   * and the sheet passes it on.
   */
  setType: PackChangeType;
  /** Of the page that opened the sheet. It is left after a save. */
  navigation: Pick<Navigation, 'navigate' | 'goBack'>;
  value?: StatusChoices;
}

interface PackagesUpdateViewProps extends PackagesUpdateProps {
  /**
   * Runs on cancel, after a save, and when the second try is refused. A refusal of the first try
   * leaves the sheet open.
   */
  onClose(): void;
  /** Closes the sheet, and keeps the choices for the next time that the page opens it. */
  onOpenPhotos(choices: StatusChoices): void;
  /** Shows the sheet again with other choices. */
  onReopen(value: StatusChoices): void;
}

/** A sheet that sets the status of a parcel, with a remark and delivery photos. */
export function PackagesUpdateView(props: PackagesUpdateViewProps) {
  const { title, billId, billNo, setType, navigation, onClose, onOpenPhotos, onReopen } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { height } = useWindowDimensions();
  // The given value is read on mount alone. New choices from outside need a newly mounted sheet.
  const [choices, setChoices] = useState<StatusChoices>(props.value ?? {});
  const { selectedStatus, statusName = '', remark = '', fileids = '' } = choices;
  // Merges into the latest state and not into the choices of this render. The remark arrives
  // later, from a dialog, and must not undo a status or photos.
  const change = (changed: StatusChoices) => setChoices((old) => ({ ...old, ...changed }));
  const {
    value: statuses,
    error,
    reload,
  } = useLoaded(async () => {
    const { data } = await container
      .resolve(SaleFlowApi)
      .fetchPackageTrackStatusList({ pagesize: 0, delflag: 0 });
    // An empty response becomes an empty list. A failed load leaves statuses undefined, and that
    // is what brings up the load status with its retry.
    return data?.rows ?? [];
  });

  const editRemark = () =>
    alertHelper.alertInput({
      title: t('remark'),
      placeholder: t('parcelNoteHint'),
      maxLength: 50,
      confirmHandler: (text) => change({ remark: text }),
    });

  function openPhotos() {
    // The choices are handed over before the camera page opens, so that a return without a photo
    // doesn't lose them.
    onOpenPhotos(choices);
    navigation.navigate('CameraDelivery', {
      billId,
      billNo,
      fileids,
      // Joins the new ids to the choices as they were when the camera was opened. With status "3"
      // and ids "12,13", the sheet comes back with both.
      onUploadSuccess: (ids, address) => onReopen({ ...choices, fileids: ids, address }),
    });
  }

  // Does one try. On the first, skipMsgIds is undefined and the spread adds no such field. On the
  // second, it holds the id of the warning that the user has passed. What happens after a refusal
  // is left to the caller.
  async function send(skipMsgIds: string | undefined, onRefusal: (error: Error) => unknown) {
    // The confirm button is disabled without a status, so the empty packFlag is there for the type
    // and isn't sent from this sheet.
    const fields = { billId, fileIds: fileids, remark, setType, packFlag: selectedStatus ?? '' };
    const { ok } = await runWithLoading(
      () =>
        container
          .resolve(SaleFlowApi)
          .updatePackageTrackStatus({ ...fields, ...(skipMsgIds && { skipMsgIds }) }),
      { failure: onRefusal },
    );
    // After a failure the caller's handler has taken over, so the sheet must not report success or
    // leave the page.
    if (!ok) return;
    onClose();
    toast.success(t('statusChanged'));
    navigation.goBack();
    DeviceEventEmitter.emit(EventTypes.PackTrackChangedEvent);
  }

  // The second and last try. Another refusal is shown and closes the sheet, with no further
  // question, so the user can't end up in a loop of warnings.
  const saveContinue = (msgId: string) =>
    send(msgId, (refused) => {
      toast.fail(refused.message);
      onClose();
    });

  const onConfirmPressed = () =>
    send(undefined, async (refused) => {
      // A refusal can be passed if it has a msgId other than STATUS_REPEATED. One without an id,
      // such as an error that is no KWError, is final, and so is STATUS_REPEATED itself. Both give
      // a toast and keep the choices on the sheet.
      const msgId = refused instanceof KWError ? refused.msgId : undefined;
      if (!msgId || msgId === STATUS_REPEATED) return toast.fail(refused.message);
      // Spoken before the question appears, with the name of the status, in a voice for the
      // language of the app.
      speechPrompt.startSpeech(`${statusName}${t('repeat')}`, languageTagOf(i18n.locale));
      const question = punctuate`${refused.message},${t('shouldGoingOn')}？`;
      // A "no" ends here: nothing is sent, and the sheet stays open with its choices.
      if (await askToConfirm(question, { confirmTitle: t('sure'), cancleTitle: t('cancel') }))
        await saveContinue(msgId);
    });

  return (
    <ModalWrap
      title={title}
      safeArea
      style={sheetColumn}
      rightNode={<EText style={styles.cancel}>{t('cancel')}</EText>}
      onRightClick={onClose}
    >
      <ScrollView style={{ maxHeight: height / 2 }}>
        {statuses?.map(({ sid, name }) => (
          <CheckRow
            key={sid}
            role="radio"
            label={name}
            checked={sid === selectedStatus}
            onPress={() => change({ selectedStatus: sid, statusName: name })}
          />
        )) ?? <LoadStatus error={error} onRetry={reload} />}
      </ScrollView>
      <SettingRow label={t('remark')} value={remark || t('addParcelNote')} onPress={editRemark} />
      <PhotoRow fileids={fileids} onPress={openPhotos} />
      <Button
        kind="main"
        text={t('confirm')}
        disabled={!selectedStatus}
        style={styles.confirm}
        onPress={onConfirmPressed}
      />
    </ModalWrap>
  );
}

/**
 * Draws a tile for each photo and one to add more. Every tile opens the same camera page, so
 * photos can still be changed when the add tile is gone, once their number reaches MOST_PHOTOS.
 */
function PhotoRow({ fileids, onPress }: { fileids: string; onPress(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Turns the ids joined by "," into thumbnail addresses, which also serve as keys.
  const photos = useGlobalData(DocSvc).docURLThumbsFromFileIDs(fileids);
  return (
    <View style={styles.photos}>
      {photos.map((url) => (
        <Pressable key={url} role="button" aria-label={t('addPhoto')} style={styles.tile} onPress={onPress}>
          <KWImage source={url} style={StyleSheet.absoluteFill} />
        </Pressable>
      ))}
      {photos.length < MOST_PHOTOS && (
        <Pressable role="button" style={[styles.tile, styles.add]} onPress={onPress}>
          <IconFont name="add" size={24} color={colors.secondaryInfoColor} />
          <EText style={styles.caption}>{t('addPhoto')}</EText>
        </Pressable>
      )}
    </View>
  );
}

/**
 * Photo tiles and the add tile share one fixed size, so they line up in the row. The hidden
 * overflow cuts the image to the rounded corners.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    cancel: { padding: 12, fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
    photos: { flexDirection: 'row', gap: 12, padding: space.hSpacingSm },
    tile: { width: 72, height: 72, borderRadius: radius.radiusXs, overflow: 'hidden' },
    add: {
      alignItems: 'center',
      justifyContent: 'center',
      gap: 4,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    caption: { fontSize: fonts.font12, color: colors.secondaryInfoColor, textAlign: 'center' },
    confirm: { margin: space.hSpacingSm },
  });
