import { modalPortal } from '@client/base/dialogs/modalPortal';
import { RuleSelectView, type RuleSelectViewProps } from './RuleSelectView';

interface RuleSelectProps extends RuleSelectViewProps {
  /** Called after the sheet has closed, for any reason. */
  onDismiss?(): void;
}

/** The sheet in which the kind of a staff commission is chosen. */
export const RuleSelect = {
  show({ onDismiss, ...props }: RuleSelectProps): void {
    modalPortal.show(<RuleSelectView {...props} />, {
      animationIn: 'slideInUp',
      animationOut: 'slideOutDown',
      unique: true,
      containerStyle: { justifyContent: 'flex-end', alignItems: 'stretch' },
      onModalDidHidden: onDismiss,
    });
  },
  hide: modalPortal.hide,
};
