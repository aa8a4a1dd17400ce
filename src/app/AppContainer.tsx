import { container } from '@client/base/container/storeContainer';
import { Text, View } from 'react-native';

export function AppContainer() {
  return (
    <View>
      <Text>{container ? 'vek' : ''}</Text>
    </View>
  );
}
