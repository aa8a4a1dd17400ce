/*
 * Opens a notice in a layer and closes it after a delay or a press. The layer and its timer are
 * module variables that all callers share.
 */
import { type LayerHandle, layers } from '@client/base/dialogs/layers';
import { NoticeBanner, type NoticeProps } from './NoticeBanner';

const SHOWN_MS = 6000;

let banner: LayerHandle | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

/** A notice at the top of the screen, one at a time. */
export const TopNotifacationView = {
  show(props: NoticeProps = {}): void {
    // Also clears the old timer, which would otherwise close the new notice early.
    TopNotifacationView.dismiss();
    const onClick = () => {
      // Comes before the handler, so a notice that the handler shows stays open.
      TopNotifacationView.dismiss();
      props.onClick?.();
    };
    banner = layers.open('notice', <NoticeBanner {...props} onClick={onClick} />, {
      maskClosable: false,
      animationIn: 'fadeIn',
      animationOut: 'fadeOut',
      containerStyle: { justifyContent: 'flex-start' },
    });
    timer = setTimeout(TopNotifacationView.dismiss, SHOWN_MS);
  },

  dismiss(): void {
    clearTimeout(timer);
    banner?.hide();
    banner = undefined;
  },
};
