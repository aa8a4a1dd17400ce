import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { useTranslation } from '@client/base/i18n/localization';
import { localParseCode } from '@client/vek-component/scan/localParseCode';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { refuseScan } from '../picking-goods/refuseScan';
import { CodeField } from './CodeField';
import { LostAndFoundBindStore } from './LostAndFoundBindStore';

const BILL_CODES = ['pickingOrder', 'packageCode', 'packageCode_pickingOrder'];

const LostAndFoundBind = observer(function LostAndFoundBind({
  navigation,
  route: { params },
}: ScreenProps<'LostAndFoundBind'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<LostAndFoundBindStore>();
  useLayoutEffect(() => store.setPicked(params ?? {}), [store, params]);

  useScannerCodes((code) => {
    if (store.isBusy) return refuseScan(t('lastScanRunning'));
    const isBill = !store.bill || BILL_CODES.includes(localParseCode({ code })?.type ?? '');
    if (isBill) store.handleQueryBatchDetail(code);
    else store.handleVerifyTag(code);
  });

  async function handleBack(done: (leave: boolean) => void) {
    if (!store.exitMarker) return done(true);
    const leaves = await askToConfirm(t('lostAndFound_exit_unsaved_hint'), {
      cancleTitle: t('lostAndFound_exit_keep_binding'),
      confirmTitle: t('lostAndFound_exit_discard'),
    });
    done(leaves);
  }

  return (
    <HeaderPage
      titleItem={t('_finder.bind')}
      rightItem={t('_finder.history')}
      onRightItemClick={() => navigation.navigate('LostAndFoundHistory')}
      onGoBack={handleBack}
      footer={
        <FootBar underForm>
          <Button kind="main" text={t('link')} style={styles.submit} onPress={() => store.handleSubmit()} />
        </FootBar>
      }
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
        <SettingCard>
          <CodeField
            label={t('pickingList')}
            value={store.billText}
            disabled={store.isBusy}
            onChange={(text) => store.setBillText(text)}
            onCode={(code) => store.handleQueryBatchDetail(code)}
          />
          <CodeField
            label={t('lostAndFound_tag_code')}
            value={store.tagCode}
            state={store.tagState === 'ok' ? t('_finder.lit') : undefined}
            disabled={store.isBusy}
            onChange={(text) => store.setTagCode(text)}
            onCode={(code) => store.handleVerifyTag(code)}
          />
        </SettingCard>
        <EText style={styles.hint}>
          {`${t('_finder.bindHint')} `}
          <EText style={styles.warning}>{t('_finder.mustLight')}</EText>{' '}
          <EText role="link" style={styles.link} onPress={() => navigation.navigate('LostAndFoundTagList')}>
            {t('_finder.allTags')}
          </EText>
        </EText>
      </ScrollView>
    </HeaderPage>
  );
});

export const LostAndFoundBindScreen = withLocalStore(LostAndFoundBind, LostAndFoundBindStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    column: { width: '100%', maxWidth: 720, alignSelf: 'center' },
    hint: { margin: 2 * space.hSpacingSm, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    warning: { fontWeight: '700', color: colors.dangerColor },
    link: { fontWeight: '700', color: colors.blueColor },
    submit: { borderRadius: 22 },
  });
