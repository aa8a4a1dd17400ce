import { createContext } from 'react';

/** True inside a side panel, where going back from the first page closes the panel. */
export const InSidePanelContext = createContext(false);
