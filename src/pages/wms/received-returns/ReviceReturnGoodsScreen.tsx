/*
 * Connects the receive flow to the host app by passing in its settings and a way back.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { AppStore } from '@/core/app/AppStore';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ReceiveReturnGoods } from './ReceiveReturnGoods';

export const ReviceReturnGoodsScreen = observer(function ReviceReturnGoodsScreen({
  navigation,
}: ScreenProps<'ReviceReturnGoods'>) {
  const { isVavUzo } = useGlobalData(AppStore);
  const default_stdprice = useGlobalData(BizParamsStore).value('default_stdprice');
  // The object keeps its identity until one of the two values changes. A new one on each render
  // would look like changed parameters to code that compares by reference.
  const bizParams = useMemo(() => ({ default_stdprice, isVavUzo }), [default_stdprice, isVavUzo]);
  return <ReceiveReturnGoods bizParams={bizParams} onBack={() => navigation.goBack()} />;
});
