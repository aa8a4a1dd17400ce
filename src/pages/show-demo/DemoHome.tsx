/*
 * Lists a button for each entry of `demoPages`; its key is both the label and the route name, so a
 * route must be registered under that same name.
 */
import { useNavigation } from '@react-navigation/native';
import { Button } from '@/components/button/Button';
import { DemoPage } from './DemoPage';
import { demoPages } from './demoPages';

export function DemoHome() {
  const navigation = useNavigation<{ navigate(name: string): void }>();
  return (
    <DemoPage title="Controls">
      {Object.keys(demoPages).map((name) => (
        <Button key={name} text={name} onPress={() => navigation.navigate(name)} />
      ))}
    </DemoPage>
  );
}
