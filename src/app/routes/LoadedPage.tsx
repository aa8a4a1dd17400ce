import { useTranslation } from '@client/base/i18n/localization';
import { appControl } from '@client/platform/app-control';
import { networkInfo } from '@client/platform/network';
import { memo, useEffect, useState } from 'react';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { afterNextFrame } from '@/hooks/afterNextFrame';
import { PageLoading } from './PageLoading';
import { PageNotice } from './PageNotice';
import type { Page, PageLoader } from './route';

/** A page's code, loaded when the page is first opened and then cached. */
export class PageCode {
  page?: Page;

  constructor(private readonly fetch: PageLoader) {}

  async load(): Promise<void> {
    this.page ??= await this.fetch();
  }
}

/** The props from the navigator. */
interface GivenProps {
  navigation?: unknown;
  route?: { key?: string; params?: object };
}

interface LoadedPageProps {
  code: PageCode;
  given: GivenProps;
}

/** Set by a bill form on its own route whenever its first goods come or the last ones go. It needn't render for that. */
const REPORTED: keyof BillFormParams = 'selvoHasGoods';

/** "Another bill" opens the form with an empty id and an empty list, which a new bill has without them. */
const isEmpty = (value: unknown) =>
  value === undefined || value === '' || (Array.isArray(value) && !value.length);

const isSameParam = (old: unknown, given: unknown) => old === given || (isEmpty(old) && isEmpty(given));

function isSameGiven(before: GivenProps, after: GivenProps): boolean {
  const old: Record<string, unknown> = { ...before.route?.params };
  const given: Record<string, unknown> = { ...after.route?.params };
  return (
    before.navigation === after.navigation &&
    before.route?.key === after.route?.key &&
    Object.keys({ ...old, ...given }).every(
      (name) => name === REPORTED || isSameParam(old[name], given[name]),
    )
  );
}

const OpenPage = memo(
  ({ page: Page, given }: { page: Page; given: GivenProps }) => <Page {...given} />,
  (before, after) => before.page === after.page && isSameGiven(before.given, after.given),
);

/** In a browser a page's code is fetched over the network, which can fail. */
export function LoadedPage({ code, given }: LoadedPageProps) {
  const { t } = useTranslation();
  const [state, setState] = useState<'loading' | 'loaded' | 'offline' | 'failed'>(
    code.page ? 'loaded' : 'loading',
  );
  const [wasRepeated, setRepeated] = useState(false);
  const [isPainted, setPainted] = useState(false);

  // The tap is answered first: rendering a page takes a cheap phone longer than a frame.
  useEffect(() => afterNextFrame(() => setPainted(true)), []);

  useEffect(() => {
    if (state !== 'loading') return;
    code.load().then(
      () => setState('loaded'),
      async (error) => {
        kwlog(`page: ${error}`);
        const { isConnected } = await networkInfo.current();
        setState(isConnected ? 'failed' : 'offline');
      },
    );
  }, [code, state]);

  const goOn = () => {
    // The server probably has a newer build with different chunk names. Don't reload when offline: nothing would load.
    if (wasRepeated && state === 'failed') return appControl.restart();
    setRepeated(state === 'failed');
    setState('loading');
  };

  if (code.page && isPainted) return <OpenPage page={code.page} given={given} />;
  if (state === 'loading' || state === 'loaded') return <PageLoading />;
  const text = t(state === 'offline' ? 'requestNotInternet' : 'pageFailed');
  return <PageNotice text={text} actionTitle={t('retry')} onAction={goOn} />;
}
