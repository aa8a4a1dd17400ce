/*
 * Runs a small flow of two routes inside `BizWrap`, both showing the same component. The shop goes
 * in as `bizParams`, and the page reads it back with `useParams`. A scan is stored in the page's
 * state, parsed during render and shown as three values.
 */
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { BizWrap } from '@client/vek-component/flow/BizWrap';
import { useParams } from '@client/vek-component/flow/useParams';
import { InfoRow } from '@client/vek-component/layout/InfoRow';
import { Page } from '@client/vek-component/layout/Page';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import { localParseCode } from '@client/vek-component/scan/localParseCode';
import { usePDAScan } from '@client/vek-component/scan/usePDAScan';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

function ScanPage() {
  const navigation = useNavigation<{ navigate(name: string): void; goBack(): void }>();
  const shop = useParams<{ shop: string }>()?.bizParams?.shop;
  // Undefined until the first scan, so the `code` value starts as an empty string.
  const [code, setCode] = useState<string>();
  usePDAScan((scan) => setCode(scan.code));
  // Derived on each render and not stored, so it cannot lag behind `code`. An absent result shows
  // an empty type and `{}` as its info.
  const parsed = localParseCode({ code });
  return (
    <Page>
      <NavigationHeader titleItem={`usePDAScan, ${shop}`} />
      <InfoRow
        infos={[
          { title: 'code', value: code ?? '', width: 'full' },
          { title: 'type', value: parsed?.type ?? '' },
          { title: 'info', value: JSON.stringify(parsed?.info ?? {}), width: 'full', numberOfLines: 3 },
        ]}
      />
      <ActionButton title="next" onPress={() => navigation.navigate('next')} />
    </Page>
  );
}

const routes = [
  { name: 'first', component: ScanPage },
  { name: 'next', component: ScanPage },
];

/** A flow of pages that receive scans. To simulate one, type a code quickly and press Enter. */
export function FlowDemo() {
  // Read outside `BizWrap`, so this is the navigation of the surrounding stack, and `onBack`
  // leaves the whole flow.
  const navigation = useNavigation();
  return (
    <BizWrap
      routes={routes}
      initRoute="first"
      bizParams={{ shop: 'Aurora' }}
      onBack={() => navigation.goBack()}
    />
  );
}
