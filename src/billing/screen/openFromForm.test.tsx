import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react-native';
import { master_dispatch, master_get_root_state } from '@/core/navigation/masterDetailNav';
import { setMasterNavigator } from '@/core/navigation/masterNavigator';
import { testLine } from '../lines/testLines';
import { openFromForm } from './openFromForm';

const Stack = createStackNavigator();
const Empty = () => null;
const openPages = () => master_get_root_state()?.routes.map(({ name }) => name);

test('a second press on a form does not open its page twice, but a press after going back opens it again', () => {
  render(
    <NavigationContainer ref={setMasterNavigator}>
      <Stack.Navigator>
        <Stack.Screen name="SaleBillForm" component={Empty} />
        <Stack.Screen name="SkuEditView" component={Empty} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const press = () => openFromForm('SkuEditView', { sku: testLine() });
  act(() => {
    press();
    press();
  });
  act(press);
  expect(openPages()).toEqual(['SaleBillForm', 'SkuEditView']);
  act(() => {
    master_dispatch({ type: 'GO_BACK' });
    press();
  });
  expect(openPages()).toEqual(['SaleBillForm', 'SkuEditView']);
});
