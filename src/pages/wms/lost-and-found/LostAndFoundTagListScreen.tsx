/*
 * Shows the tags as a list that can be searched, and lets a bound tag be released from its parcel.
 * `TagListStore` holds the rows, `FinderList` draws them through `renderRow`, and pressing a row
 * opens the history of that tag. Codes arrive through `useScannerCodes` or through the scanner
 * behind the header icon, and both ways end in `store.searchCode`. A release changes the server
 * first and then reloads the store, so no row is edited in place.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { BindingStatus } from '@client/contract/itemFinder';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { Button } from '@/components/button/Button';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { openScanner } from '@/core/scan/openScanner';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { FinderList } from './FinderList';
import { TagListStore } from './finderLists';
import { LostAndFoundApi } from './LostAndFoundApi';
import { showFailure } from './showFailure';

/** All tags, each with the parcel that it is on. */
export const LostAndFoundTagListScreen = withLocalStore(function LostAndFoundTagList({
  navigation,
}: ScreenProps<'LostAndFoundTagList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<TagListStore>();
  const handleCode = (code: string) => store.searchCode(code);
  useScannerCodes(handleCode);

  // Sends nothing if the user declines. The list is reloaded only after a success; a failure goes
  // to `showFailure` and leaves the rows as they are.
  async function handleUnbind(tagCode: string) {
    const agreed = await askToConfirm(t('confirm_unbind'), {
      title: t('lostAndFound_unbind'),
      confirmTitle: t('confirm'),
    });
    if (!agreed) return;
    const { ok } = await runWithLoading(() => LostAndFoundApi.unbindPackage({ tagCode, unbindType: 2 }), {
      success: t('success'),
      failure: showFailure,
    });
    if (ok) await store.reload();
  }

  return (
    <HeaderPage
      titleItem={t('_finder.tags')}
      rightItem={<HeaderIcon name="scan" label={t('_scan.title')} onPress={() => openScanner(handleCode)} />}
    >
      <FinderList
        store={store}
        keyOf={({ tagCode }) => tagCode}
        renderRow={({ tagCode, bindingStatus, pickingBillNo }) => {
          // Any other status counts as idle, with no parcel in the note and no release button. A
          // bound tag without a bill number shows `#-`.
          const isBound = bindingStatus === BindingStatus.bound;
          return (
            <SettingRow
              label={tagCode}
              note={
                isBound ? punctuate`${t('link')}：#${pickingBillNo || '-'}` : t('lostAndFound_status_idle')
              }
              onPress={() => navigation.navigate('LostAndFoundHistory', { tagCode })}
            >
              {isBound ? (
                <Button kind="word" text={t('unlinkTag')} onPress={() => handleUnbind(tagCode)} />
              ) : undefined}
            </SettingRow>
          );
        }}
      />
    </HeaderPage>
  );
}, TagListStore);
