/*
 * Stacks variants of the navigation header inside a `DemoPage`, which brings its own header above
 * them. The variants differ in what they pass as left, title and right items: plain strings,
 * elements or nothing. One of them takes `KindTitle`, a title that keeps its own state and opens a
 * list.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { useRef, useState } from 'react';
import { Pressable, View } from 'react-native';
import { DropDownList } from '@/components/drop-down/DropDownList';
import { DropSelector, type DropSelectorHandle } from '@/components/drop-selector/DropSelector';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { DemoPage } from './DemoPage';

/**
 * `as const` keeps the literal types, so `checked` can hold only these values. Each value serves
 * as React key, state and translation key at once.
 */
const KINDS = ['all', 'income', 'expenditure'] as const;

/** A title that chooses what its page shows. */
function KindTitle() {
  const { t } = useTranslation();
  const [checked, setChecked] = useState<(typeof KINDS)[number]>('all');
  // Gives the rows inside `renderContent` a way to reach the selector that shows them.
  const selector = useRef<DropSelectorHandle>(null);
  return (
    <DropSelector
      ref={selector}
      title={`${t('accountStatement')}-${t(checked)}`}
      testID="kind"
      renderContent={() => (
        <>
          {KINDS.map((kind) => (
            <Pressable
              key={kind}
              role="radio"
              aria-checked={kind === checked}
              style={{ minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 }}
              onPress={() => {
                // Pressing the row that is already checked leaves the state as it is but still
                // calls `destroy`.
                setChecked(kind);
                selector.current?.destroy();
              }}
            >
              <EText style={{ fontWeight: kind === checked ? '600' : '400' }}>{t(kind)}</EText>
            </Pressable>
          ))}
        </>
      )}
    />
  );
}

export function HeadersDemo() {
  const { t } = useTranslation();
  // `rightItem` takes a single node, so the icons are wrapped in one row. The menu's click handler
  // is empty, so choosing an entry has no effect on the page.
  const icons = (
    <View style={{ flexDirection: 'row' }}>
      <HeaderIcon name="scan" />
      <HeaderIcon name="camera" />
      <DropDownList
        items={(['print', 'share', 'delete'] as const).map((key) => ({ title: t(key) }))}
        onItemClickAtIndex={() => {}}
        contentView={<HeaderIcon name="more" />}
      />
    </View>
  );
  // The last header in the column gets no props at all and so shows what the component does by
  // default.
  return (
    <DemoPage title={t('_billing.saleBill')}>
      <NavigationHeader alwaysShowBackItem titleItem={t('_billing.saleBill')} rightItem={icons} />
      <NavigationHeader alwaysShowBackItem titleItem={t('splitView.emptyTip')} rightItem={t('save')} />
      <NavigationHeader
        leftItem={<HeaderWord text={t('cancel')} onPress={() => {}} />}
        titleItem={t('_billing.saleBill')}
        rightItem={t('clear')}
      />
      <NavigationHeader leftItemHidden titleItem={t('_billing.saleBill')} />
      <NavigationHeader
        alwaysShowBackItem
        titleItem={<KindTitle />}
        rightItem={<HeaderIcon name="export" />}
      />
      <NavigationHeader />
    </DemoPage>
  );
}
