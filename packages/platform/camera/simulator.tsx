import { useEffect, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { PickedPhoto } from '../image-picker/types';
import type { CameraAccess, CameraFailure, CameraProps, CodeType } from './types';

class CameraSimulator implements CameraAccess {
  /** Cameras that are mounted from now on fail with it. */
  failure?: CameraFailure;
  /** What the shutter takes; without one it fails. */
  photo?: PickedPhoto;
  /** The codes in every image file. */
  codesInFiles: string[] = [];
  readonly running = new Set<{ current: CameraProps }>();

  async hasPermission() {
    return this.failure !== 'denied';
  }

  requestPermission() {
    return this.hasPermission();
  }

  async readCodes() {
    return this.codesInFiles;
  }

  /** Reports one frame that holds the code, or none. */
  show(value?: string, type: CodeType = 'code-128') {
    for (const { current } of this.running) {
      current.onCodes?.(value && current.codeTypes?.includes(type) ? [{ type, value }] : []);
    }
  }
}

export const camera = new CameraSimulator();

export function Camera(props: CameraProps) {
  const latest = useRef(props);
  latest.current = props;

  useEffect(() => {
    if (camera.failure) return latest.current.onFailure(camera.failure);
    camera.running.add(latest);
    latest.current.onReady?.({ hasTorch: true });
    return () => void camera.running.delete(latest);
  }, []);

  useImperativeHandle(props.ref, () => ({
    takePhoto: async () => camera.photo ?? Promise.reject(new Error('The camera is not ready')),
    focus: async () => {},
  }));

  return <View testID="camera" style={props.style} />;
}
