/*
 * Assembles the main navigation of a foldable around one switch, `isVEK`. The tab navigator and
 * the warehouse stack are different element types, so a change of `isVEK` unmounts the old one
 * with its navigation state. The corner strip is enabled for the warehouse stack alone.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { DuoCornerStripProvider } from '@client/base/window/duoCornerStrip';
import { observer } from 'mobx-react-lite';
import { DetailStackContext } from '@/components/split-view/DetailStackContext';
import { AppStore } from '@/core/app/AppStore';
import { DetailStack } from '../DetailStack';
import { useVekTabs } from '../useVekTabs';
import { createDuoTabNavigator } from './DuoTabNavigator';
import { DuoWmsStack } from './DuoWmsStack';
import { createTabStack } from './duoStacks';

/**
 * Must stay at module level: created during a render, it would be a new component type each time
 * and remount the tabs.
 */
const Tabs = createDuoTabNavigator();

const DuoTabs = observer(function DuoTabs() {
  return (
    <Tabs.Navigator>
      {useVekTabs().map(({ name, component, options }) => (
        <Tabs.Screen key={name} name={name} component={createTabStack(name, component)} options={options} />
      ))}
    </Tabs.Navigator>
  );
});

/** Replaces the main push stack on a foldable: a stack per tab, or a single stack in the warehouse modes. */
export const DuoMainView = observer(function DuoMainView() {
  const { isVEK } = useGlobalData(AppStore);
  return (
    <DetailStackContext value={DetailStack}>
      <DuoCornerStripProvider enabled={!isVEK}>
        {isVEK ? <DuoTabs /> : <DuoWmsStack />}
      </DuoCornerStripProvider>
    </DetailStackContext>
  );
});
