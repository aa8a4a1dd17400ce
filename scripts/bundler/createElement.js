import { createElement as create } from 'react';
import AccessibilityUtil from 'react-native-web/dist/modules/AccessibilityUtil';
import createDOMProps from 'react-native-web/dist/modules/createDOMProps';

/*
 * Replaces the function that creates the elements of React Native for Web. The original wraps each text in a component
 * and a context for its writing direction. None of our languages is written from right to left.
 */
export default function createElement(component, props, options) {
  const element =
    (typeof component === 'string' && AccessibilityUtil.propsToAccessibilityComponent(props)) || component;
  return create(element, createDOMProps(element, props, options));
}
