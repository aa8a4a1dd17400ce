import { createContext } from 'react';

/** The props of the kit's `WebView` that are the same for every page of the web application. */
export interface WebApp {
  baseUrl: string;
  locale?: string;
  commonData?: object;
}

export const WebAppContext = createContext<WebApp>({ baseUrl: '' });
