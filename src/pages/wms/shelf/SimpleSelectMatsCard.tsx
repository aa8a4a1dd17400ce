import { modalPortal } from '@client/base/dialogs/modalPortal';
import type { Id } from '@client/contract/session';
import { SimpleGoodsShelfView } from './SimpleGoodsShelfView';

interface CardProps {
  /** The position. */
  locationId: Id;
  /** Called after goods were put on the position. */
  shelfSuccess(): void;
}

/** The sheet that puts goods on a position. */
export const SimpleSelectMatsCard = {
  show(props: CardProps): void {
    modalPortal.show(<SimpleGoodsShelfView {...props} onCancelClick={SimpleSelectMatsCard.dismiss} />, {
      animation: true,
      containerStyle: { justifyContent: 'flex-end', alignItems: 'stretch' },
      animationIn: 'slideInUp',
      animationOut: 'slideOutDown',
    });
  },
  dismiss(): void {
    void modalPortal.hide();
  },
};
