import {
  ThrottleButton as KitThrottleButton,
  type ThrottleButtonProps,
} from '@client/vek-component/controls/ThrottleButton';

const INTERVAL = 500;

/** The kit's button, which ignores a second press within half a second. */
export const ThrottleButton = (props: ThrottleButtonProps) => (
  <KitThrottleButton interval={INTERVAL} {...props} />
);
