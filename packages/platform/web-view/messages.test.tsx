/*
 * Tests message delivery by running the injected scripts in a jsdom page. The mocked native view
 * only records each script; the test then evaluates them in a window that has the listeners and
 * compares what arrived.
 */
import { render } from '@testing-library/react-native';
import { JSDOM } from 'jsdom';
import { createRef } from 'react';
import { WebView } from '.';
import type { WebPage } from './types';

/**
 * Jest moves the mock above the imports, and lets its factory use this variable because the name
 * starts with `mock`.
 */
const mockScripts: string[] = [];
jest.mock('react-native-webview', () => ({
  WebView({ ref }: { ref: React.Ref<object> }) {
    const { useImperativeHandle } = jest.requireActual('react');
    useImperativeHandle(ref, () => ({ injectJavaScript: (script: string) => mockScripts.push(script) }));
    return null;
  },
}));

beforeEach(() => {
  mockScripts.length = 0;
});

test.each([
  ['its window', ['window']],
  ['its document', ['document']],
  // Each system posts to another one.
  ['both', ['document', 'window']],
] as const)('a page that listens on %s gets a message once, and only with the given origin', (_, targets) => {
  const ref = createRef<WebPage>();
  render(<WebView ref={ref} url="https://web.example/commission" />);
  // The quotes, the closing tag and the line break show whether the text survives being embedded
  // in a script.
  const text = JSON.stringify({ eventType: 'token', data: '"</script>\n' });
  ref.current?.postMessage(text, 'https://web.example');
  ref.current?.postMessage(text, 'https://other.example');

  // With this option `window.eval` works, while scripts inside the page do not run.
  const { window } = new JSDOM('', { runScripts: 'outside-only' });
  const received: string[] = [];
  for (const target of targets) {
    const listener = (event: Event) => received.push((event as MessageEvent).data);
    window[target].addEventListener('message', listener);
  }
  for (const script of mockScripts) window.eval(script);
  expect(received).toEqual([text]);
});
