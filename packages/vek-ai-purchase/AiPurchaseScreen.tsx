/*
 * Takes pictures of purchase tickets and registers them with the service. The camera view hands
 * over a batch, whose file ids are sent one by one as new tasks inside runWithLoading, and the
 * task list opens once the batch has gone through. The history button leads to the same list
 * without a new picture.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { cameraColors } from '@client/vek-component/camera/cameraColors';
import type { PickedImage } from '@client/vek-component/camera/pickedImages';
import { TakePhotoView } from '@client/vek-component/camera/TakePhotoView';
import { useParams } from '@client/vek-component/flow/useParams';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { Page } from '@client/vek-component/layout/Page';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import { EText } from '@client/vek-component/text/EText';
import { buryingPoint } from '@client/vek-component/tracking/buryingPoint';
import { useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { AIPurchaseApi } from './AIPurchaseApi';
import { AI_PURCHASE_TASKS } from './aiPurchaseRoutes';

/** Photographs tickets. Each picture becomes a task, which the list shows. */
export function AiPurchaseScreen() {
  const { t } = useTranslation();
  const api = useGlobalData(AIPurchaseApi);
  const navigation = useNavigation();
  const onBack = useParams()?.onBack;
  const { top } = useInsets();
  // The empty dependency list ties the event to the opening of the screen, so later renders don't
  // report it again.
  useEffect(() => buryingPoint('AIPurchaseBegin'), []);

  const openTasks = () => navigation?.navigate(AI_PURCHASE_TASKS as never);

  // The requests run one after another, so tasks are created in the order of the pictures, and the
  // first request that throws ends the loop. If the second of three fails, the first is already a
  // task and the third is not sent.
  async function addTasks(images: PickedImage[]) {
    const { ok } = await runWithLoading(async () => {
      for (const { fileId } of images) {
        // A picture without a file id gives the task nothing to refer to, so it is passed over.
        if (fileId) await api.purOcrTicketAddTask({ docId: fileId });
      }
    });
    // After a failure the camera stays open, and neither the tracking event nor the list follows.
    if (!ok) return;
    buryingPoint('uploadImagePurchase');
    openTasks();
  }

  return (
    <Page
      pageMode="mix"
      statusBarProps={{ barStyle: 'light-content', backgroudColor: cameraColors.background }}
    >
      <View style={[styles.bar, { marginTop: top }]}>
        <CameraControl icon="back" label={t('back')} onPress={() => onBack?.()} />
        <CameraControl showsLabel icon="bill" label={t('photoHistory')} onPress={openTasks} />
      </View>
      <TakePhotoView submitDoc maxWidth={1080} maxHeight={1920} maxSize={3.5} onGetPic={addTasks} />
    </Page>
  );
}

interface CameraControlProps {
  icon: GlyphName;
  label: string;
  showsLabel?: boolean;
  onPress(): void;
}

/**
 * The label names the control for assistive technology even when just the icon is drawn;
 * showsLabel adds it as visible text.
 */
function CameraControl({ icon, label, showsLabel, onPress }: CameraControlProps) {
  return (
    <Pressable role="button" aria-label={label} style={styles.control} onPress={onPress}>
      <IconFont name={icon} size={24} color={cameraColors.text} />
      {showsLabel && <EText style={styles.label}>{label}</EText>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 20 },
  control: { minWidth: 44, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { fontSize: 15, color: cameraColors.text },
});
