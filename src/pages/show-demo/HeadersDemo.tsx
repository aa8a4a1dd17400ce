import { useTranslation } from '@client/base/i18n/localization';
import { View } from 'react-native';
import { DropDownList } from '@/components/drop-down/DropDownList';
import { HeaderIcon } from '@/components/navigation-header/HeaderIcon';
import { HeaderWord } from '@/components/navigation-header/HeaderWord';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { DemoPage } from './DemoPage';

export function HeadersDemo() {
  const { t } = useTranslation();
  const icons = (
    <View style={{ flexDirection: 'row' }}>
      <HeaderIcon name="scan" />
      <HeaderIcon name="camera" />
      <DropDownList
        items={['print', 'share', 'delete'].map((key) => ({ title: t(key) }))}
        onItemClickAtIndex={() => {}}
        contentView={<HeaderIcon name="more" />}
      />
    </View>
  );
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
      <NavigationHeader />
    </DemoPage>
  );
}
