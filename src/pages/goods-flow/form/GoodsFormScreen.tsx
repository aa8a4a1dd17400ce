/*
 * Shows the goods form as a page and connects its parts. `withLocalStore` supplies the store that
 * the component reads, and a `GoodsFormFlow` built on that store handles opening, saving and
 * enabling. `WhenLoaded` gets `flow.open` as its loader around the fields, and the two buttons at
 * the bottom call the flow instead of the store. Leaving the page goes through `askBeforeLeaving`,
 * which is given the store.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import type { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { observer } from 'mobx-react-lite';
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { FormEditView } from '@/components/form-edit/FormEditView';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { UploadHint } from '../upload-queue/UploadHint';
import { UploadQueueIcon } from '../upload-queue/UploadQueueIcon';
import { GoodsFormFlow } from './GoodsFormFlow';
import { GoodsFormStore } from './GoodsFormStore';
import { goodsCells } from './goodsCells';

/**
 * The component has to be an observer, because it reads `model`, `isEdit` and `isWarehouse` while
 * rendering and must render again when they change.
 */
const GoodsFormScreen = observer(function GoodsFormScreen({
  navigation,
  route: { params = {} },
}: ScreenProps<'GoodsForm'>) {
  const { t } = useTranslation();
  const store = useLocalStore<GoodsFormStore>();
  const scrollRef = useRef<ComponentRef<typeof KeyboardAwareScrollView>>(null);
  // The initializer runs once, so the flow survives renders and keeps the first `params`. The
  // scroll callback reads the ref when it is called, since the ref is still empty here.
  const [flow] = useState(
    () => new GoodsFormFlow(store, params, navigation, () => scrollRef.current?.scrollTo({ y: 0 })),
  );
  useEffect(() => store.media.listen(), [store]);
  // Both effects return the function that they get, so React calls it when the screen goes away.
  useEffect(() => flow.keepDraft(), [flow]);
  const { model } = store;
  // The warehouse form has no items that name the style.
  const styleName = store.isWarehouse && model ? joinTexts([model.code, model.name]) : undefined;
  // With `ids` the title gives the number of styles, for example 3 for three ids. Otherwise it
  // depends on `isEdit`, so it changes once a new style has been stored.
  const title = params.ids
    ? t('_goodsForm.editSeveral', { count: splitIds(params.ids).length })
    : t(store.isEdit ? '_goodsForm.edit' : '_goodsForm.add');

  return (
    <HeaderPage
      titleItem={styleName ?? title}
      hasFoot
      rightItem={params.ids ? t('styleHistory') : <UploadQueueIcon />}
      onRightItemClick={() => navigation.push('GoodsPropertyEditHistory')}
      onGoBack={askBeforeLeaving(store)}
    >
      <WhenLoaded load={flow.open}>
        <FormEditView
          store={store}
          cells={goodsCells}
          scrollRef={scrollRef}
          testIDPrefix="goods"
          bottoms={[
            {
              title: t(model?.delflag === '1' ? 'enable' : 'disableStop'),
              hasPermission: Boolean(model) && !store.isWarehouse,
              handler: () => flow.handleChangeEnableState(),
            },
            { title: t('save'), type: 'important', handler: () => flow.save() },
          ]}
        />
      </WhenLoaded>
      <UploadHint />
    </HeaderPage>
  );
});

/** The goods form of the shop mode and of the warehouse mode. */
export const GoodsFormIndex = withLocalStore(GoodsFormScreen, GoodsFormStore);
