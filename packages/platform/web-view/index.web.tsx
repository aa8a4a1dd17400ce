/*
 * Shows pages and HTML texts in sandboxed frames. Messages go out through the frame's window and
 * come back as events on the client's own window, where `WebView` picks those of its frame and
 * passes them on in the shape of the native event.
 */
import { useEffect, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { frameRights } from './frameRights';
import { originOf } from './originOf';
import type { HtmlViewProps, WebViewProps } from './types';

const frameStyle = { flex: 1, width: '100%', border: 'none' };

export function WebView({ url, onMessage, onLoad, style, ref }: WebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  // Holds the newest callback, because the listener below is added only once, on mount.
  const latest = useRef(onMessage);
  latest.current = onMessage;

  useImperativeHandle(ref, () => ({
    // The browser itself drops the message if the frame's page has another origin.
    postMessage: (text, origin) => frame.current?.contentWindow?.postMessage(text, origin),
    goBack: () => false,
  }));

  useEffect(() => {
    const hear = ({ source, data, origin }: MessageEvent) => {
      // The window also hears other frames and scripts, so the sender is compared with this frame.
      if (source !== frame.current?.contentWindow || typeof data !== 'string') return;
      latest.current?.({ nativeEvent: { data, url: origin } });
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, []);

  return (
    <View style={[{ flex: 1 }, style]}>
      {originOf(url) && (
        <iframe
          ref={frame}
          src={url}
          title={url}
          sandbox={frameRights({ url })}
          onLoad={() => onLoad?.()}
          style={frameStyle}
        />
      )}
    </View>
  );
}

export function HtmlView({ html, title, onLoad, style }: HtmlViewProps) {
  return (
    <View style={[{ flex: 1 }, style]}>
      <iframe
        srcDoc={html}
        title={title}
        sandbox={frameRights({ html })}
        onLoad={() => onLoad?.()}
        style={frameStyle}
      />
    </View>
  );
}
