import { type ComponentType, createContext } from 'react';
import type { Navigation } from '@/core/navigation/Navigation';
import type { SelectMatsParams } from '../goods/pickingParams';

type GoodsList = ComponentType<{ navigation: Navigation; route: { params: SelectMatsParams } }>;

/** The page of the route "SelectMats". The app layer provides it because it owns the route table. */
export const EmbeddedGoodsListContext = createContext<GoodsList | null>(null);
