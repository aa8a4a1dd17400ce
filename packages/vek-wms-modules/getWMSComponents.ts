import type { FlowRoute } from '@client/vek-component/flow/BizWrap';

/** The pages that the lists of the package open by name. */
export const getWMSComponents = (): FlowRoute[] => [];
