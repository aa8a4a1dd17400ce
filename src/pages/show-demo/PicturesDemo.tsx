/*
 * Lays out picture, goods, input and sharing controls on one gallery page, fed by fixed data so
 * that several variants stand side by side. The page body mounts only once the demo session
 * reports true; a failed session shows its message instead, and a pending one shows dots. Typed
 * text and the count of chosen pictures share one string record in state, so the inputs and the
 * count label redraw from the same source. The share sheet is built on demand and resolves its
 * picture addresses from the same id list that the thumbnails use.
 */
import { container } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { InputCell } from '@client/vek-component/form-edit-cell/InputCell';
import { InputValidatorType } from '@client/vek-component/form-edit-cell/InputValidatorType';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/button/Button';
import { ChooseImageGridView } from '@/components/form-edit/ChooseImageGridView';
import { GoodsItemCellV, GoodsItemMode } from '@/components/goods-item-cell/GoodsItemCellV';
import { ImageView } from '@/components/image-view/ImageView';
import { showImageBrowerModal } from '@/components/image-view/showImageBrowerModal';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import { ShareImageView } from '@/components/share-image-view/ShareImageView';
import { DocSvc } from '@/core/documents/DocSvc';
import { DemoPage } from './DemoPage';
import { useDemoSession } from './useDemoSession';

/**
 * A comma-separated list of four picture ids in a single string, the form in which ImageView, the
 * goods' fileid and DocSvc all receive it here.
 */
const PICTURES = '101000010,102000010,203000021,304000032';
const SUGGESTIONS = ['Anna', 'Annabel', 'Boris'];
const square = { width: 80, height: 80, borderRadius: 4 };

/**
 * Base record for the goods below. They spread it and override single properties, so a change here
 * reaches all three.
 */
const style = {
  fileid: PICTURES,
  name: 'Linen shirt with a long name',
  code: 'A-1029',
  price: 59.9,
  invnum: 120,
  colorDocs: [{ colorId: '2', docId: '102000010' }],
};

/**
 * Fields beside item are passed on as props of the cell, while item itself is its data. The code
 * doubles as the React key, so it has to differ between entries: A-1029, B-7 and C-8. The second
 * entry shows a negative stock of -3, and the third an empty picture list in check mode.
 */
const goods = [
  { item: { ...style, special: 1, selectNum: 12 }, keyWord: 'shirt' },
  { item: { ...style, code: 'B-7', invnum: -3 }, isShowInvnumNegativeIcon: true, isShowAddBtn: true },
  { item: { ...style, code: 'C-8', fileid: '', checked: true }, mode: GoodsItemMode.check, selected: true },
];

/**
 * Resolves the addresses at the moment of the press. The onClose closure may refer to sheet
 * although it is created inside the call that yields it, because it runs only after the
 * assignment. slice(0, 1) keeps an array of at most one picture, so an empty result gives an empty
 * list rather than an undefined entry.
 */
function showShareSheet() {
  const pictures = container.resolve(DocSvc).getBigImageURLsFromDocIDs(PICTURES);
  const sheet = slideModal.show(
    <View style={{ height: 400 }}>
      <ModalWrap title={i18n.t('sharePicture')} onClose={() => sheet.hide()}>
        <ShareImageView images={pictures.slice(0, 1).map((uri) => ({ uri }))} />
      </ModalWrap>
    </View>,
  );
}

function Pictures() {
  const { width } = useWindowDimensions();
  // One record for all inputs, by field key. Only amount has a starting value, the '0' that the
  // noDisplayZero cell needs to show its effect; the others are undefined until first changed.
  const [texts, setTexts] = useState<Record<string, string>>({ amount: '0' });
  // Returns a change handler bound to one key. It merges into the held record through the updater
  // form, so changes to two fields in the same render don't overwrite each other: take('int')('5')
  // turns { amount: '0' } into { amount: '0', int: '5' }.
  const take = (key: string) => (text: string) => setTexts((held) => ({ ...held, [key]: text }));
  return (
    <DemoPage title="ImageView, InputCell">
      <View style={{ flexDirection: 'row', gap: 8 }}>
        <ImageView docIDs={PICTURES} style={square} />
        <ImageView docIDs={PICTURES} index={2} isFetch style={square} />
        <ImageView docIDs={PICTURES} index={1} mode="modal" style={square} />
        <ImageView style={square} />
      </View>
      <View style={{ flexDirection: 'row' }}>
        {goods.map(({ item, ...props }) => (
          <GoodsItemCellV key={item.code} item={item} width={width - 20} {...props} />
        ))}
      </View>
      <ChooseImageGridView
        containerWidth={340}
        numberOFCol={4}
        maxNumberOFImage={8}
        enableMultiple
        sortable
        initialImages={[]}
        onSelectedChanged={(images) => setTexts((held) => ({ ...held, images: String(images.length) }))}
      />
      <EText>{texts.images}</EText>
      <View style={{ backgroundColor: '#fff' }}>
        <InputCell
          title="int"
          validatorType={InputValidatorType.int}
          keyboardType="numeric"
          value={texts.int}
          onChangeText={take('int')}
        />
        <InputCell
          title="noDisplayZero"
          noDisplayZero
          keyboardType="numeric"
          value={texts.amount}
          onChangeText={take('amount')}
        />
        <InputCell
          title="focusedTail"
          focusedTail
          dropListDatas={SUGGESTIONS}
          value={texts.name}
          onChangeText={take('name')}
        />
      </View>
      <FormEditCell
        title="swipeBtnItems"
        value="Aurora"
        swipeBtnItems={[{ text: 'delete', type: 'delete' }]}
        onValueClick={() => {}}
      />
      <FormEditCell
        title="warnText"
        value="Aurora"
        warnText="Aurora"
        question="Aurora"
        onValueClick={() => {}}
      />
      <KWQRCodeImage value="https://example.com/a/long/address?with=parameters" size={160} />
      <Button text="ShareImageView" onPress={showShareSheet} />
      <Button text="showImageBrowerModal" onPress={() => showImageBrowerModal({ urls: [] })} />
    </DemoPage>
  );
}

export function PicturesDemo() {
  // True means ready, an object carries the message to show, and any other falsy value means still
  // waiting. Keeping the page in its own component means its hooks and pictures start only after
  // the session is there.
  const session = useDemoSession();
  if (session !== true) return <EText>{session ? session.message : '...'}</EText>;
  return <Pictures />;
}
