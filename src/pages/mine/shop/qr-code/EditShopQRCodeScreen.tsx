/*
 * Edits one payment code: its scanned content, a centre picture and a caption, with a live preview
 * below them. The fields write straight to the store, and the preview's container is registered
 * there so that saving can capture it as a picture. Saving checks the input, lets the store upload
 * the capture, leaves the page and hands the finished code to the `completeHandler` from the
 * route.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { pressDebounce } from '@client/base/util/PressGuard';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { KWImage } from '@client/ui/image/KWImage';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { addCenterImage } from './addCenterImage';
import { EditShopQRCodeStore } from './EditShopQRCodeStore';

/**
 * Side of the code in the preview, and so in the captured picture. With the padding of 16 around
 * it, the captured view is 272 wide.
 */
const CODE_SIZE = 240;
const FAULT_SECONDS = 2;

const EditShopQRCode = observer(function EditShopQRCode({
  navigation,
  route,
}: ScreenProps<'EditShopQRCode'>) {
  const { item, completeHandler } = route.params;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const store = useLocalStore<EditShopQRCodeStore>();
  const { qrcode, centerImageSource } = store;

  // Fills the store before the first paint, so an edited code doesn't appear as an empty form
  // first. Without an `item` the fields stay empty for a new code. `edit` also makes the loaded
  // input the state with which `hasChanges` compares.
  useLayoutEffect(() => {
    if (item) store.edit(item);
  }, [store, item]);

  const scanQRCode = () =>
    navigation.navigate('Scan', {
      shouldGoBackWhenRecieve: true,
      // An empty result keeps the present code and caption. Otherwise both are replaced, since
      // `setScanned` sets the caption too.
      completeHanlder: (code) => (code ? store.setScanned(code) : alertHelper.alert(t('noQrCodeRead'))),
    });

  async function save() {
    Keyboard.dismiss();
    // Stops before anything is uploaded if there is no code or the caption is too long.
    if (store.fault) {
      toast.show(store.fault, FAULT_SECONDS);
      return;
    }
    const { value: code } = await runWithLoading(() => store.finish());
    // Without a result, for instance because the preview isn't mounted, the page stays open and
    // keeps its input.
    if (!code) return;
    if (navigation.canGoBack()) navigation.goBack();
    completeHandler(code);
  }

  // The preview is mounted only while there is a code. `collapsable={false}` keeps its container
  // as a native view on Android, where a plain layout view could be optimized away and leave
  // nothing to capture. The `key` mounts a new code image when the content changes.
  return (
    <HeaderPage
      titleItem={t('paymentCode')}
      onGoBack={askBeforeLeaving(store)}
      footer={
        <FootBar underForm>
          <Button kind="main" text={t('save')} onPress={save} />
        </FootBar>
      }
    >
      <KeyboardAwareScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.column, styles.cells]}
      >
        <FormEditCell
          isRequired
          title={t('qrCode')}
          value={qrcode}
          placeholder={t('_org.tapToScan')}
          onValueClick={scanQRCode}
        />
        <DividerLineH />
        <FormEditCell
          title={t('_org.centrePicture')}
          value={
            <View style={styles.thumbnail}>
              {centerImageSource ? (
                <KWImage source={centerImageSource} style={StyleSheet.absoluteFill} />
              ) : (
                <IconFont name="picture" size={24} color={colors.secondaryInfoColor} />
              )}
            </View>
          }
          onValueClick={() => pressDebounce.onPress(() => addCenterImage(store))}
        />
        <DividerLineH />
        <FormEditCell
          type="input"
          title={t('_org.caption')}
          value={store.remark}
          placeholder={t('_org.captionHint')}
          onInput={store.setRemark}
        />
        {qrcode !== '' && (
          <View style={styles.preview}>
            <View ref={store.setViewShot} collapsable={false} style={styles.code}>
              <KWQRCodeImage
                key={qrcode}
                value={qrcode}
                size={CODE_SIZE}
                centerImageSource={centerImageSource}
              />
            </View>
          </View>
        )}
      </KeyboardAwareScrollView>
    </HeaderPage>
  );
});

export const EditShopQRCodeScreen = withLocalStore(EditShopQRCode, EditShopQRCodeStore);

/**
 * The white padding belongs to the captured view itself, so the uploaded picture has the margin as
 * well.
 */
const getStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    column: pageColumn,
    cells: { paddingVertical: 8 },
    thumbnail: {
      width: 44,
      height: 44,
      marginVertical: 6,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      borderWidth: 1,
      borderRadius: radius.radiusXs,
      borderColor: colors.borderColor,
    },
    preview: { alignItems: 'center', padding: space.vSpacingMd },
    // Scanners need a white margin, whatever the palette.
    code: { padding: 16, backgroundColor: '#ffffff' },
  });
