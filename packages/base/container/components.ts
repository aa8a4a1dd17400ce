export function nameOf(component: { displayName?: string; name?: string }): string {
  return component.displayName || component.name || 'Component';
}

const ownOfReact = new Set([
  ...['name', 'length', 'prototype', 'arguments', 'caller', 'displayName', 'defaultProps', 'propTypes'],
  ...[
    'contextType',
    'getDerivedStateFromProps',
    'getDerivedStateFromError',
    '$$typeof',
    'type',
    'compare',
    'render',
  ],
]);

/** Copies a screen's static properties, such as navigation options, to its wrapper. */
export function copyStatics<Wrapper extends object>(from: object, to: Wrapper): Wrapper {
  for (const key of Reflect.ownKeys(from)) {
    if (ownOfReact.has(key as string)) continue;
    const descriptor = Object.getOwnPropertyDescriptor(from, key);
    if (descriptor) Object.defineProperty(to, key, descriptor);
  }
  return to;
}
