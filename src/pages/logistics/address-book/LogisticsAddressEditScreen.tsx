/*
 * Edits one address and returns it to the opener through the route's `callBack`. The page opens
 * the store with the route's parameters, then shows either a form of rows with a box for pasted
 * text, or a single text box for a one-line address. Both parts take the same local store as the
 * page and write each input to it at once, so they need no props. Saving goes through the store's
 * `finish`, which checks the input and decides whether the server is involved.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SwitchRow } from '@/components/setting-rows/SettingRow';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type AddressItem, LogisticsAddressEditStore } from './LogisticsAddressEditStore';
import { showRegionPicker } from './showRegionPicker';

export const LogisticsAddressEditScreen = withLocalStore(
  observer(function LogisticsAddressEdit({ navigation, route }: ScreenProps<'LogisticsAddressEdit'>) {
    const { t } = useTranslation();
    const styles = useStyles(settingScreenStyles);
    const store = useLocalStore<LogisticsAddressEditStore>();
    // `open` resolves without a value, so it is mapped to true to tell a finished load from a
    // pending one. Until then the form is not drawn and saving is disabled, which keeps the user
    // from saving an address that is not filled in yet.
    const { value: isLoaded, error, reload } = useLoaded(() => store.open(route.params).then(() => true));

    async function save() {
      // `finish` throws on an empty required field or a failed request. The page then stays open
      // with its input, and the opener hears nothing.
      const { ok, value: address } = await runWithLoading(() => store.finish());
      if (!ok) return;
      route.params.callBack(address);
      navigation.goBack();
    }

    return (
      <HeaderPage
        titleItem={t('_logistics.address')}
        onGoBack={askBeforeLeaving(store)}
        footer={
          <FootBar underForm>
            <Button kind="main" text={t('save')} disabled={!isLoaded} onPress={save} />
          </FootBar>
        }
      >
        {isLoaded ? (
          <ScrollView
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={[styles.column, { paddingBottom: 16 }]}
          >
            {store.isSimple ? <PlainAddress /> : <AddressForm />}
            <SettingCard>
              <SwitchRow
                label={t('_logistics.setDefault')}
                isOn={store.defaultFlag === '1'}
                onChange={(isOn) => store.setAddrDefaultFlag(isOn ? '1' : '0')}
              />
            </SettingCard>
          </ScrollView>
        ) : (
          <LoadStatus error={error} onRetry={reload} />
        )}
      </HeaderPage>
    );
  }),
  LogisticsAddressEditStore,
);

const AddressForm = observer(function AddressForm() {
  const { t } = useTranslation();
  const { fonts, fontFunScaling } = useTheme();
  const textSize = fontFunScaling(fonts.sizeAssist);
  const store = useLocalStore<LogisticsAddressEditStore>();

  // Shows the alert only when recognition worked but the region did not match. The other
  // recognised fields are filled in by then, so the user only has to choose the region. A failed
  // run gets no second message here.
  async function recognise() {
    const { ok, value: isMatched } = await runWithLoading(() => store.getFormatAddressData());
    if (ok && !isMatched) alertHelper.alert(t('regionAutoMatchFailed'));
  }

  async function chooseRegion() {
    // The picker needs the tree of regions, so it opens only after the tree has been loaded into
    // the store. If loading fails, the tap ends here.
    if (!(await runWithLoading(() => store.getAddresData())).ok) return;
    showRegionPicker({
      tree: store.addrTreeList,
      value: store.currentAddrValue,
      // The picker reports names from the top level down, the form in which the store keeps a
      // region, so no ids have to be looked up.
      onChoose: (labels) => store.setRegion(labels),
    });
  }

  // Draws one row of the store. Each row is marked as required, which matches the check in the
  // store that rejects any visible row left blank.
  const renderItem = ({ key, title, placeHolder, type, keyboardType, value }: AddressItem) => {
    const cell = { title, value, placeholder: placeHolder, isRequired: true, testID: `address_${key}` };
    // The region is never typed: its cell has no `onInput` and only opens the picker.
    if (type === 'region') return <FormEditCell key={key} {...cell} onItemClick={chooseRegion} />;
    // Read during rendering, so that the observer follows it. Without contacts the name row gets
    // no choices and works as a plain input.
    const { contactTexts } = store;
    return (
      <FormEditCell
        key={key}
        {...cell}
        type={type}
        keyboardType={keyboardType}
        onInput={(text) => store.updateFormItemsMap(key, { value: text })}
        {...(type === 'inputAndDrop' &&
          contactTexts.length > 0 && {
            dropListDatas: contactTexts,
            // The index counts in `contactTexts`, which has one text for each of the store's
            // `contacts` in the same order, so it fits both lists.
            onSelectItem: (index) => store.setupContact(index),
          })}
      />
    );
  };

  return (
    <>
      <SettingCard>{store.rows.map(renderItem)}</SettingCard>
      <SettingCard>
        <TextBox
          title={t('fillAddressFromText')}
          value={store.formatAddress}
          placeholder={t('pasteAddressHint')}
          onChange={(text) => store.setFormatAddress(text)}
        >
          <Button
            kind="word"
            text={t('clearAddress')}
            textSize={textSize}
            onPress={() => store.setFormatAddress('')}
          />
          <Button text={t('recogniseAddress')} textSize={textSize} onPress={recognise} />
        </TextBox>
      </SettingCard>
    </>
  );
});

/**
 * The quick texts come from one translation, split at its commas. Each button appends its text to
 * the end of the address without a separator: "Main" and "Road" give "MainRoad". The text is also
 * the key of its button, so a translation must not repeat one.
 */
const PlainAddress = observer(function PlainAddress() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<LogisticsAddressEditStore>();
  return (
    <SettingCard>
      <TextBox
        title={t('addressDetails')}
        value={store.detailAddress}
        placeholder={t('streetAddressHint')}
        onChange={(text) => store.setDetailAddress(text)}
      />
      <View style={styles.quick}>
        <EText style={styles.title}>{t('quickEntry')}</EText>
        {t('_logistics.quickTexts')
          .split(',')
          .map((text) => (
            <Button
              key={text}
              text={text}
              onPress={() => store.setDetailAddress(store.detailAddress + text)}
            />
          ))}
      </View>
    </SettingCard>
  );
});

/**
 * The box keeps no text of its own: `value` must follow `onChange`, or typing has no effect.
 */
interface TextBoxProps {
  title: string;
  value: string;
  placeholder: string;
  onChange(text: string): void;
  /** Buttons beside the title. */
  children?: ReactNode;
}

/**
 * The title is a separate text above the input, so it is also given to the input as its label for
 * screen readers.
 */
function TextBox({ title, value, placeholder, onChange, children }: TextBoxProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <View style={styles.box}>
      <View style={styles.head}>
        <EText style={styles.title}>{title}</EText>
        {children}
      </View>
      <ETextInput
        multiline
        numberOfLines={4}
        aria-label={title}
        value={value}
        placeholder={placeholder}
        placeholderTextColor={colors.placeholderColor}
        style={styles.input}
        onChangeText={onChange}
      />
    </View>
  );
}

/**
 * The input's minimum height goes through the font scaling, so the box grows along with larger
 * text.
 */
const getStyles = ({ colors, fonts, space, fontFunScaling }: Theme) =>
  StyleSheet.create({
    box: { padding: space.hSpacingSm, gap: 8 },
    head: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 8 },
    title: { flexGrow: 1, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    input: {
      minHeight: fontFunScaling(88),
      textAlignVertical: 'top',
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
    quick: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: 8,
      padding: space.hSpacingSm,
    },
  });
