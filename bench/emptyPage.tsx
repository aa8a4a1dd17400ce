/*
 * Registers an app of a single stack screen with one word of text, so that its start costs little
 * beyond React Native, navigation and the MobX observer.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { registerRootComponent } from 'expo';
import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';

const Stack = createStackNavigator();
const Page = observer(() => <Text>Empty</Text>);

registerRootComponent(() => (
  <NavigationContainer>
    <Stack.Navigator>
      <Stack.Screen name="Empty" component={Page} />
    </Stack.Navigator>
  </NavigationContainer>
));
