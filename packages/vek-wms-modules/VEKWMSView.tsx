import { BizWrap } from '@client/vek-component/flow/BizWrap';
import { getWMSComponents } from './getWMSComponents';
import { VEKWMSHomePage, type WMSBizParams } from './home/VEKWMSHomePage';

interface VEKWMSViewProps {
  /** The page to start with, by default the home page. */
  initRoute?: string;
  bizParams: WMSBizParams;
  onBack?(): void;
}

/** The warehouse package with its own navigation. */
export const VEKWMSView = ({ initRoute = 'vek-wms-view', bizParams, onBack }: VEKWMSViewProps) => (
  <BizWrap
    initRoute={initRoute}
    bizParams={bizParams}
    onBack={onBack}
    routes={[{ name: 'vek-wms-view', component: VEKWMSHomePage }, ...getWMSComponents()]}
  />
);
