import type { ShopAiInfo } from '@client/contract/ai';
import { defineTable } from '../../core/AccountSet';

/** What the assistant knows of the shops, by their ids. */
export const shopAiInfos = defineTable<ShopAiInfo & { id: string }>('shopAiInfos', () => []);
