import { ServiceSlot } from '@client/base/container/ServiceSlot';
import type { ComponentType } from 'react';

/** The assistant's entry button and first-use guide. Both position themselves above the home. */
export const assistantButton = new ServiceSlot<ComponentType>('AssistantButton');
export const assistantGuide = new ServiceSlot<ComponentType>('AssistantGuide');
