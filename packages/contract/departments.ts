import { byApiKey, type ServerResult } from './operation';
import type { NamedId } from './session';

export interface DepartmentNode extends NamedId {
  children?: DepartmentNode[];
}

export const departmentOps = {
  /** The tree below the company's own node. */
  tree: byApiKey<object, ServerResult<{ rows?: DepartmentNode[] }>>('qv-vek-getDepTreeWithoutTop'),
};
