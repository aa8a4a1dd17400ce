import { render } from '@testing-library/react-native';
import { JSDOM } from 'jsdom';
import { createRef } from 'react';
import { WebView } from '.';
import type { WebPage } from './types';

const mockScripts: string[] = [];
jest.mock('react-native-webview', () => ({
  WebView({ ref }: { ref: React.Ref<object> }) {
    const { useImperativeHandle } = jest.requireActual('react');
    useImperativeHandle(ref, () => ({ injectJavaScript: (script: string) => mockScripts.push(script) }));
    return null;
  },
}));

test('a message reaches a page that listens on its window, and only a page of the given origin', () => {
  const ref = createRef<WebPage>();
  render(<WebView ref={ref} url="https://web.example/commission" />);
  const text = JSON.stringify({ eventType: 'token', data: '"</script>\n' });
  ref.current?.postMessage(text, 'https://web.example');
  ref.current?.postMessage(text, 'https://other.example');

  const { window } = new JSDOM('', { runScripts: 'outside-only' });
  const received: string[] = [];
  window.addEventListener('message', ({ data }) => received.push(data));
  for (const script of mockScripts) window.eval(script);
  expect(received).toEqual([text]);
});
