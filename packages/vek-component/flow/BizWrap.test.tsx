/*
 * Tests `BizWrap` inside a real host navigator, with pages that show their parameters as text and
 * navigate when pressed. The flow's stack sits on one host screen, next to a page that only the
 * host knows.
 */
import { NavigationContainer, useNavigation } from '@react-navigation/native';
import { createStackNavigator, type StackNavigationProp } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { BizWrap } from './BizWrap';
import { useParams } from './useParams';

type Pages = Record<'list' | 'detail' | 'hostPage' | 'flow', undefined>;

test("a flow navigates between its pages, opens the host's pages and exits only through onBack", async () => {
  const onBack = jest.fn();
  // Builds a page with a link to `to` and a back link. The shop in its title tells where it runs:
  // 'A' comes from the flow's `bizParams`, and 'host' is the fallback without them.
  const page = (title: string, to: keyof Pages) =>
    function Page() {
      const navigation = useNavigation<StackNavigationProp<Pages>>();
      const shop = useParams<{ shop: string }>()?.bizParams?.shop ?? 'host';
      return (
        <>
          <Text onPress={() => navigation.navigate(to)}>{`${title} of ${shop}`}</Text>
          <Text onPress={() => navigation.goBack()}>{`back from ${title}`}</Text>
        </>
      );
    };
  // The start page is deliberately not first, so the test fails if `initRoute` is ignored in
  // favour of the order.
  const routes = [
    { name: 'detail', component: page('detail', 'hostPage') },
    { name: 'list', component: page('list', 'detail') },
  ];
  const Host = createStackNavigator<Pages>();
  render(
    <NavigationContainer>
      <Host.Navigator screenOptions={{ animation: 'none' }}>
        <Host.Screen name="flow">
          {() => <BizWrap routes={routes} initRoute="list" bizParams={{ shop: 'A' }} onBack={onBack} />}
        </Host.Screen>
        <Host.Screen name="hostPage" component={page('page', 'hostPage')} />
      </Host.Navigator>
    </NavigationContainer>,
  );
  const press = async (title: string) => {
    fireEvent.press(await screen.findByText(title));
    // Lets pending promises and the state updates they cause settle before the next step.
    await act(async () => {});
  };

  await press('list of A');
  await press('detail of A');
  await press('back from page');
  await press('back from detail');
  expect(onBack).not.toHaveBeenCalled();
  await press('back from list');
  // `onBack` is a mock that leaves the flow mounted, so the list is still there and a second press
  // must call it again.
  await press('back from list');
  expect(onBack).toHaveBeenCalledTimes(2);
});
