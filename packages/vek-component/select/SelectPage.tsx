import { Page } from '../layout/Page';
import { NavigationHeader } from '../navigation/NavigationHeader';
import { useNavigation } from '../navigation/useNavigation';
import type { SelectConfig } from './SelectConfig';
import { SelectView } from './SelectView';

/** The select page as a route. Its parameters are the configuration. */
export function SelectPage({ route: { params = {} } }: { route: { params?: SelectConfig } }) {
  const navigation = useNavigation();
  return (
    <Page pageMode="safeArea">
      <NavigationHeader titleItem={params.title} />
      <SelectView config={params} onClose={() => navigation?.goBack()} />
    </Page>
  );
}
