/*
 * Loads a shop's settings for the assistant, lets the user edit them and saves them. Edits are
 * kept apart from the loaded record, and the two are merged for display. Saving fetches the record
 * again and lays only the edited fields over it. Two refs carry facts that handlers need at once,
 * without a render: that the save succeeded, so the page may close without a question, and that
 * the price cell refused a range, which stops one save.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { ShopAiInfo } from '@client/contract/ai';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useAiParams } from '../AiParams';
import { getShopInfo, saveShopInfo } from '../aiApi';
import { GradientButton } from '../GradientButton';
import { InputCell } from './InputCell';
import { RangeInputCell } from './RangeInputCell';
import { TipsView } from './TipsView';

/** What the assistant is told about the shop. */
export function ConfigScreen() {
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  const navigation = useNavigation();
  const { shopId } = useAiParams();
  // Holds only the fields touched here. A field typed back to its loaded value stays in it, so the
  // page still counts as changed.
  const [changes, setChanges] = useState<Partial<ShopAiInfo>>({});
  // A ref, because goBack follows right after the assignment in save, and the beforeRemove
  // listener must see the new value without waiting for a render.
  const isSaved = useRef(false);
  // With an open start and an end of 20, typing 50 as the start reports 5 and then refuses 50, so
  // the cell falls back to 5. The flag keeps a save from storing that 5 before the user has seen
  // it.
  const hasRefusedPrices = useRef(false);
  const { value, error, reload } = useLoaded(async () => (await getShopInfo({ shopId })).data!);
  const hasChanges = Object.keys(changes).length > 0;

  useEffect(
    () =>
      navigation?.addListener('beforeRemove', async (event) => {
        if (!hasChanges || isSaved.current) return;
        // Has to run before the await, while the event is still being handled. The held action is
        // dispatched again once the user agrees to leave.
        event.preventDefault();
        if (await askToConfirm(t('_ai.unsaved'))) navigation.dispatch(event.data.action);
      }),
    [navigation, hasChanges, t],
  );

  if (!value) {
    return (
      <View style={styles.page}>
        <NavigationHeader titleItem={t('_ai.setting')} />
        <LoadStatus error={error} onRetry={reload} />
      </View>
    );
  }
  const info = { ...value, ...changes };
  // The updater form merges into the latest state, so two edits made before a render both survive.
  const change = (changed: Partial<ShopAiInfo>) => setChanges((before) => ({ ...before, ...changed }));
  const cellOf = (field: keyof ShopAiInfo) => ({
    value: info[field],
    placeholder: t('enterPrefix'),
    onChangeText: (text: string) => change({ [field]: text }),
  });

  async function save() {
    // The user first sees the prices that have taken the place of the refused ones.
    if (hasRefusedPrices.current) {
      // Cleared before the return, so that a second press saves the prices now shown. Dismissing
      // the keyboard blurs the cell, which drops the refused text.
      hasRefusedPrices.current = false;
      Keyboard.dismiss();
      toast.show(t('_ai.badRange'));
      return;
    }
    const { ok } = await runWithLoading(
      async () => {
        // Others may have changed other fields since this page was opened.
        const { data = info } = await getShopInfo({ shopId });
        // The edits go last and win over the fresh record. If the response carries no data, info
        // takes its place.
        await saveShopInfo({ shopId, jsonParam: { ...data, ...changes } });
      },
      { success: t('_ai.saved') },
    );
    // A failed save leaves the page open with the edits still in place.
    if (!ok) return;
    isSaved.current = true;
    navigation?.goBack();
  }

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('_ai.setting')} />
      <KeyboardAwareScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
        <View style={styles.card}>
          <InputCell title={t('_ai.mainGoods')} {...cellOf('mainGoods')} />
          <RangeInputCell
            title={t('_ai.prices')}
            subTitle={t('_ai.perPiece')}
            value={{ start: info.priceStart, end: info.priceEnd }}
            onValueChange={({ start, end }) => change({ priceStart: start, priceEnd: end })}
            onRefusedChange={(isRefused) => {
              // A blur of the cell makes no call here, so the flag outlives the refused text until
              // a valid range is typed or a save is stopped.
              hasRefusedPrices.current = isRefused;
            }}
          />
          <InputCell title={t('_ai.address')} {...cellOf('address')} />
          <InputCell title={t('_ai.openingHours')} {...cellOf('openingHours')} />
          <InputCell multiline title={t('_ai.intro')} showSeparate={false} {...cellOf('intro')} />
        </View>
        <TipsView />
        <GradientButton title={t('_ai.save')} onPress={save} />
      </KeyboardAwareScrollView>
    </View>
  );
}

const getStyles = ({ colors, space }: KitTheme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    column: {
      width: '100%',
      maxWidth: 720,
      alignSelf: 'center',
      gap: 16,
      padding: space.hSpacingSm,
      paddingBottom: 40,
    },
    card: { borderRadius: 14, backgroundColor: colors.primaryBackgroundColor },
  });
