/*
 * Puts the upload queue into a header as an icon with a count, and opens the full list in a sheet
 * over the page. The outer component only decides whether there is anything to show; the inner one
 * holds the open state and picks icon, colour and label from the failures. Both read the same
 * store, which is also handed on to the list.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { AppModal } from '@client/vek-component/page-modal/AppModal';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsUploadQueueStore } from './GoodsUploadQueueStore';
import { GoodsUploadQueueView } from './GoodsUploadQueueView';

/**
 * Holds the open state apart from the outer component, so it goes when the queue is no longer
 * active: an open sheet disappears with the icon, and the next icon starts closed.
 */
const ActiveIcon = observer(function ActiveIcon({ queue }: { queue: GoodsUploadQueueStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  const failed = queue.failedUploadItems.length;
  // Two failed and three pending pictures give a badge of 5 under the warning icon. The count can
  // be 0 while the icon is shown, and then the badge is left out.
  const count = failed + queue.pendingUploadItems.length;
  // The pressable that fills the mask comes before the sheet, so the sheet lies on top and only
  // taps outside it close the modal.
  return (
    <View>
      <HeaderIcon
        name={failed ? 'warning' : 'upload'}
        color={failed ? colors.dangerColor : undefined}
        label={t(failed ? 'uploadFailed' : '_media.uploads')}
        testID="upload-queue"
        onPress={() => setOpen(true)}
      />
      {count > 0 && (
        <View style={styles.badge}>
          <EText style={styles.count}>{count}</EText>
        </View>
      )}
      <AppModal transparent statusBarTranslucent visible={isOpen} animationType="fade" onRequestClose={close}>
        <View style={styles.mask}>
          <Pressable role="button" aria-label={t('close')} style={StyleSheet.absoluteFill} onPress={close} />
          <View style={[sheetColumn, styles.sheet]}>
            <ModalWrap title={t('_media.uploads')} onClose={close} safeArea>
              <GoodsUploadQueueView queue={queue} />
            </ModalWrap>
          </View>
        </View>
      </AppModal>
    </View>
  );
});

/** A header icon that opens the list of uploads. It is shown only while some are running or have failed. */
export const UploadQueueIcon = observer(function UploadQueueIcon() {
  const queue = useGlobalData(GoodsUploadQueueStore);
  return queue.hasActiveTasks ? <ActiveIcon queue={queue} /> : null;
});

/**
 * The badge overlaps the icon and ignores touches, so that a tap on it still reaches the icon.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    badge: {
      position: 'absolute',
      top: 2,
      right: 0,
      minWidth: 18,
      minHeight: 18,
      paddingHorizontal: 4,
      borderRadius: 9,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.redColor,
      pointerEvents: 'none',
    },
    count: { fontSize: fonts.sizeSm, fontWeight: '700', color: colors.depthBgInfoColor },
    mask: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.4)' },
    sheet: { height: '60%' },
  });
