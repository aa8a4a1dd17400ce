import { type ComponentType, createContext, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PageModal, type PageModalFunctions } from './PageModal';

/** The functions of the page's modal: empty until it has mounted, `null` outside such a page. */
export const BaseConponentContext = createContext<Partial<PageModalFunctions> | null>(null);

/** Gives a screen its own panel, which any descendant can open. */
export function withBaseComponent<Props extends object>(Screen: ComponentType<Props>): ComponentType<Props> {
  return function WithBaseComponent(props: Props) {
    const [functions, setFunctions] = useState<Partial<PageModalFunctions>>({});
    return (
      <View style={styles.page}>
        <BaseConponentContext value={functions}>
          <Screen {...props} />
        </BaseConponentContext>
        <PageModal onGetFunc={setFunctions} />
      </View>
    );
  };
}

const styles = StyleSheet.create({
  page: { flex: 1, width: '100%', height: '100%', position: 'relative', backgroundColor: '#f0f0f0' },
});
