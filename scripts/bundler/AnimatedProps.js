import Original from 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps';

/*
 * Replaces the node that renders an animated component again for each frame of its animation, also while its own values
 * stay the same, as those of a page do that the browser moves.
 */
export default class AnimatedProps extends Original {
  update() {
    const values = JSON.stringify(this.__getAnimatedValue());
    if (values === this.rendered) return;
    this.rendered = values;
    super.update();
  }
}
