import { isIdSet } from '@client/base/util/isIdSet';
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { CustomerAvatar } from '@/components/customer-avatar/CustomerAvatar';
import type { Navigation } from '@/core/navigation/Navigation';

interface CustomerLinkProps {
  id?: string;
  name?: string;
  /** The texts beside the avatar. */
  children: ReactNode;
}

/** A customer in the head of a group. A press opens the customer's page, unless there is no customer. */
export function CustomerLink({ id, name = '', children }: CustomerLinkProps) {
  const navigation = useNavigation<Navigation>();
  return (
    <Pressable
      role="link"
      disabled={!isIdSet(id)}
      style={styles.row}
      onPress={() => isIdSet(id) && navigation.navigate('CustomerInfoNew2', { id })}
    >
      <CustomerAvatar name={name} size={36} />
      <View style={styles.texts}>{children}</View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  texts: { flex: 1 },
});
