/*
 * Gathers business controls that need more than plain props: a guide over a page element, sheets
 * opened by buttons, a validated form, and two whole screens run inside a flow. The first page
 * keeps only the chosen tags in state and lists their names at the bottom. The two screens share a
 * small wrapper that gives them a single route and one way back. Two of the three exports are
 * wrapped to wait for the demo session; the shop price page works from constants and is not.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { LabelTypeEnum, type SysLabel } from '@client/contract/colorTags';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { EticketBindRecord } from '@client/vek-component/eticket-bind-record/EticketBindRecord';
import { BizWrap } from '@client/vek-component/flow/BizWrap';
import { Form, FormItem } from '@client/vek-component/form/Form';
import { InputForm } from '@client/vek-component/form/InputForm';
import { NumberInputForm } from '@client/vek-component/form/numberForms';
import { CheckForm, SingleGridForm } from '@client/vek-component/form/toggleForms';
import { RenderGuide } from '@client/vek-component/guide/RenderGuide';
import { useGuideTargets } from '@client/vek-component/guide/useGuideTargets';
import { useNewGuide } from '@client/vek-component/guide/useNewGuide';
import { Row } from '@client/vek-component/layout/Row';
import { NewFeatureMenu } from '@client/vek-component/new-feature-menu/NewFeatureMenu';
import { ShareOfficialAccountView } from '@client/vek-component/official-account/ShareOfficialAccountView';
import { showSearchResultModal } from '@client/vek-component/picture-search/showSearchResultModal';
import { PositionEditScreen } from '@client/vek-component/position-edit/PositionEditScreen';
import { showLocationSelectPage } from '@client/vek-component/select/showSelectPage';
import { ShopPriceEditScreen } from '@client/vek-component/sku-price-edit/ShopPriceEditScreen';
import { EText } from '@client/vek-component/text/EText';
import { playVideo } from '@client/vek-component/video/playVideo';
import { useNavigation } from '@react-navigation/native';
import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { showColorTag } from '@/components/color-tag/showColorTag';
import { DemoPage } from './DemoPage';
import { withDemoSession } from './withDemoSession';

/**
 * Three matches in falling order of rate, with codes A-100 to A-102.
 */
const results = [0.97, 0.91, 0.62].map((rate, index) => ({
  id: String(index),
  code: `A-10${index}`,
  name: 'Linen shirt',
  price: '¥129',
  rate,
}));

export const KitBusinessDemo = withDemoSession(function KitBusinessDemo() {
  const { t } = useTranslation();
  const [tags, setTags] = useState<SysLabel[]>([]);
  // One guide step, so index 0 is the only valid one for the target ref and the render function
  // below.
  const guider = useNewGuide({ guides: [{ title: t('splitView.emptyTip'), width: 260 }] });
  const targetRef = useGuideTargets(guider);
  // The same element is used in the page and in the guide, so the highlighted copy looks like the
  // original.
  const target = <EText style={styles.target}>useNewGuide</EText>;
  // Set again on every render, so the guide draws the current element. The index has to agree with
  // targetRef(0), which marks the place on the page.
  guider.setRender(() => target, { index: 0 });

  // Maps a label to its opener. The label serves as both button title and React key, so adding an
  // entry is enough to get another button.
  const sheets: Record<string, () => unknown> = {
    // The current tags go in as the value and the setter comes back as the handler, so reopening
    // the sheet starts from the last choice.
    showColorTag: () =>
      showColorTag({ labelType: LabelTypeEnum.saleInOweMode, value: tags, onChange: setTags }),
    // Takes the first location only; an empty selection leaves it undefined, which the optional
    // access tolerates.
    showLocationSelectPage: () =>
      showLocationSelectPage({ onChange: ([location]) => toast.show(location?.name) }),
    // Only the number of confirmed results is shown, taken from the list's length.
    showSearchResultModal: () =>
      showSearchResultModal({ results, onConfirm: ({ length }) => toast.show(String(length)) }),
    bindRecords: () =>
      slideModal.show(
        <TallSheet title={t('eReceiptLinkHistory')} onClose={() => slideModal.hide()}>
          <EticketBindRecord apiParams={{ dwid: '2002' }} />
        </TallSheet>,
      ),
    playVideo: () => playVideo({ source: 'scanCodeInstruction' }),
  };

  // collapsable={false} keeps the wrapping view as a real native view on Android, where a view
  // used only for layout may be flattened away and its ref could no longer be measured.
  // RenderGuide stands beside DemoPage rather than inside it, so it doesn't belong to the page's
  // content.
  return (
    <View style={styles.page}>
      <DemoPage title={t('more')}>
        <Row justifyContent="space-between">
          <NewFeatureMenu permissions={{ commissionCenter: true, customHome: true }} onSelect={toast.show} />
          <View ref={targetRef(0)} collapsable={false}>
            {target}
          </View>
        </Row>
        <ShareOfficialAccountView />
        <View style={styles.form}>
          <Form initialValues={{ code: 'A-1029', isOn: 1 }}>
            <FormItem
              required
              name="code"
              label={t('styleNo')}
              rules={[{ required: true, message: t('styleFieldHint') }]}
            >
              <InputForm copyable placeholder={t('styleNo')} />
            </FormItem>
            <FormItem name="price" label={t('purchasePrice')}>
              <NumberInputForm allowDecimals min={0} placeholder={t('numValidTips')} />
            </FormItem>
            <FormItem name="isOn" label="CheckForm">
              <CheckForm title={t('stock')} />
            </FormItem>
            <FormItem name="isEnabled" label="SingleGridForm">
              <SingleGridForm title={{ yes: t('stateEnabled'), no: t('stateDisabled') }} />
            </FormItem>
          </Form>
        </View>
        {Object.entries(sheets).map(([title, open]) => (
          <ActionButton key={title} type="outlined" title={title} onPress={open} />
        ))}
        <EText>{tags.map(({ name }) => name).join(', ')}</EText>
      </DemoPage>
      <RenderGuide guider={guider} />
    </View>
  );
});

/**
 * Runs one screen as a flow with a single route. completeHandler comes after the spread params, so
 * finishing leads back whatever the params contain.
 */
function Flow({ page, params }: { page: ComponentType; params: object }) {
  const navigation = useNavigation();
  // Does nothing when there is no earlier page, as when the demo is opened directly by its URL.
  const back = () => navigation.canGoBack() && navigation.goBack();
  return (
    <BizWrap
      routes={[{ name: 'first', component: page }]}
      initRoute="first"
      bizParams={{ ...params, completeHandler: back }}
      onBack={back}
    />
  );
}

export const RoleDemo = withDemoSession(() => (
  <Flow page={PositionEditScreen} params={{ id: '3', curRoleId: '1' }} />
));

/**
 * Price types get the ids stdprice1 to stdprice3, and the rows use these ids as property names, so
 * the two have to stay in step. 'Bulk' is stdprice3 and therefore read-only, while 'Wholesale',
 * stdprice2, has no price in any row. The first two shops form the group 'City' and the third
 * 'Depot'.
 */
const shopPrices = {
  canShowPurprice: true,
  readOnlyKeys: ['stdprice3'],
  availablePriceTypeItems: ['Retail', 'Wholesale', 'Bulk'].map((name, index) => ({
    priceid: `stdprice${index + 1}`,
    name,
  })),
  rows: ['Market Street', 'Riverside Arcade', 'Dock Warehouse'].map((shop, index) => ({
    key: shop,
    pricegroup: index < 2 ? 'City' : 'Depot',
    show_invid: shop,
    purprice: '48.5',
    stdprice1: '129',
    stdprice3: '79',
  })),
};

export const ShopPricesDemo = () => <Flow page={ShopPriceEditScreen} params={shopPrices} />;

const styles = StyleSheet.create({
  page: { flex: 1 },
  target: { padding: 8 },
  form: { backgroundColor: '#fff' },
});
