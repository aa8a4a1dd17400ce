/*
 * Runs a list and a detail stack side by side, using the app's split-view parts. A tap on a row
 * asks openListDetail to show that name in the detail stack and falls back to ordinary navigation
 * when it returns false. The row name serves as list entry, route parameter and selection key at
 * once, which is how the highlighted row and the open detail stay matched. Removing a row or
 * clearing the filter is reported to the shared selection, so the detail side can follow the list.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { DateDisplay } from '@client/vek-component/date-range-picker/DateDisplay';
import { EText } from '@client/vek-component/text/EText';
import { type ParamListBase, useNavigation, useRoute } from '@react-navigation/native';
import { createStackNavigator, type StackNavigationProp } from '@react-navigation/stack';
import { useState } from 'react';
import { FlatList, Pressable, View } from 'react-native';
import { BottomActionBtn } from '@/components/bottom-action-btn/BottomActionBtn';
import { Button } from '@/components/button/Button';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { ShopDisplay } from '@/components/shop-selector/ShopDisplay';
import { DetailStackContext, type DetailStackProps } from '@/components/split-view/DetailStackContext';
import { LandscapeSplitContainer } from '@/components/split-view/LandscapeSplitContainer';
import { openListDetail } from '@/components/split-view/listSplit';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { useSplitRowStyle } from '@/components/split-view/splitStyles';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { useTheme } from '@/theme/useTheme';

/**
 * Created once at module level, so the navigator keeps its identity, and with it its screens'
 * state, across renders.
 */
const Stack = createStackNavigator();
const shops = ['中山路店', 'Loja Centro'].map((name, index) => ({ id: index + 1, name }));

/**
 * The stack for the detail side. The empty page is registered under the name it brings along and
 * is also the initial route, so the pane has something to show before a row is chosen.
 * 'NewBillDetail' has to match the name used by Row and Detail when they navigate.
 */
function DemoDetailStack({ emptyPage }: DetailStackProps) {
  return (
    <Stack.Navigator initialRouteName={emptyPage.name} screenOptions={{ headerShown: false }}>
      <Stack.Screen name={emptyPage.name} getComponent={emptyPage.getComponent} />
      <Stack.Screen name="NewBillDetail" component={Detail} />
    </Stack.Navigator>
  );
}

/** Two stacks side by side: that of the gallery, and that of the details. */
export function SplitDemo() {
  // The context carries the stack component itself, not an element, and has to enclose the
  // container for anything beneath to read it.
  return (
    <DetailStackContext value={DemoDetailStack}>
      <LandscapeSplitContainer enabled>
        <List />
      </LandscapeSplitContainer>
    </DetailStackContext>
  );
}

function List() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { selection } = useSplitPane();
  // Adding 10 keeps the suffix at two digits, so the names run from XS2503140010 to XS2503140039
  // and are all different, as the selection key requires. The initialiser function runs only on
  // the first render.
  const [rows, setRows] = useState(() => Array.from({ length: 30 }, (_, index) => `XS25031400${index + 10}`));
  // Removes the top row. Both statements read the rows of the current render, so the name reported
  // to the selection is exactly the one that slice(1) drops.
  const remove = () => {
    selection.onRemoved(rows[0]!);
    setRows(rows.slice(1));
  };
  return (
    <PaneSafeAreaView
      edges={['left', 'right', 'bottom']}
      style={{ flex: 1, backgroundColor: colors.primaryBackgroundColor }}
    >
      <NavigationHeader
        titleItem={t('_billing.saleBill')}
        rightItem={t('delete')}
        onRightItemClick={remove}
      />
      <Chips />
      <FlatList data={rows} renderItem={({ item }) => <Row name={item} />} />
      <Button text={t('clear')} onPress={() => selection.onFilterChanged()} />
    </PaneSafeAreaView>
  );
}

/** Their sheets stay inside the pane. */
function Chips() {
  return (
    <View style={{ flexDirection: 'row', justifyContent: 'space-between' }}>
      <ShopDisplay shopData={shops} />
      <DateDisplay onConfirm={() => {}} />
    </View>
  );
}

/**
 * Row compares its own name with the pane's selected key, so a new selection restyles the old and
 * the new row without any state in the list.
 */
function Row({ name }: { name: string }) {
  const pane = useSplitPane();
  const navigation = useNavigation<StackNavigationProp<ParamListBase>>();
  const { list, fonts, colors } = useTheme();
  const chosen = useSplitRowStyle(pane.selectedKey === name);
  const open = () => {
    // The name is passed twice: inside the params as the id that Detail reads, and last as the key
    // that marks this row as selected. A false result means the detail was not opened there, so
    // the press leads to the 'headers' page instead.
    if (!openListDetail(pane, navigation, true, 'NewBillDetail', { id: name }, name)) {
      navigation.navigate('headers');
    }
  };
  return (
    <Pressable
      style={[
        {
          minHeight: list.listHeightLg,
          padding: 10,
          borderBottomWidth: 1,
          borderColor: colors.divideLineColor,
        },
        chosen,
      ]}
      onPress={open}
    >
      <EText style={{ fontSize: fonts.sizeBase, fontWeight: '600' }}>{name}</EText>
    </Pressable>
  );
}

function Detail() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const navigation = useNavigation<StackNavigationProp<ParamListBase>>();
  // Route params are untyped here, so the cast relies on every navigation to this screen passing
  // an id, as Row and the button below do.
  const { id } = useRoute().params as { id: string };
  // push adds another detail even though this route is already on top, so the title grows from
  // 'XS2503140010' to 'XS2503140010 +' and back returns step by step. 'overlays' is no screen of
  // this stack, so the request passes up to a parent navigator.
  return (
    <View style={{ flex: 1, gap: 10, backgroundColor: colors.primaryGroupBackgroundColor }}>
      <NavigationHeader titleItem={id} rightItem={t('save')} />
      <Chips />
      <BottomActionBtn text={t('more')} onPress={() => navigation.push('NewBillDetail', { id: `${id} +` })} />
      <BottomActionBtn text={t('search')} onPress={() => navigation.navigate('overlays')} />
    </View>
  );
}
