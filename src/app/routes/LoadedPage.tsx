import { useTranslation } from '@client/base/i18n/localization';
import { appControl } from '@client/platform/app-control';
import { useEffect, useState } from 'react';
import { PageLoading } from './PageLoading';
import { PageNotice } from './PageNotice';
import type { Page, PageLoader } from './route';

/** The code of a page, fetched when the page is first opened and kept for the run. */
export class PageCode {
  page?: Page;

  constructor(private readonly fetch: PageLoader) {}

  async load(): Promise<void> {
    this.page ??= await this.fetch();
  }
}

interface LoadedPageProps {
  code: PageCode;
  /** What the navigator gives the page. */
  given: object;
}

/** In a browser a page's code comes over the network, which may fail as any request does. */
export function LoadedPage({ code, given }: LoadedPageProps) {
  const { t } = useTranslation();
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>(code.page ? 'loaded' : 'loading');
  const [wasRepeated, setRepeated] = useState(false);

  useEffect(() => {
    if (state !== 'loading') return;
    code.load().then(
      () => setState('loaded'),
      (error) => {
        kwlog(`page: ${error}`);
        setState('failed');
      },
    );
  }, [code, state]);

  const goOn = () => {
    // The server has a newer client by now, in which this code has another name.
    if (wasRepeated) return appControl.restart();
    setRepeated(true);
    setState('loading');
  };

  if (code.page) return <code.page {...given} />;
  if (state !== 'failed') return <PageLoading />;
  return <PageNotice text={t('pageFailed')} actionTitle={t('retry')} onAction={goOn} />;
}
