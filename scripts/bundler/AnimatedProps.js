import Original from 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps';

/*
 * Replaces the node that renders an animated component again for each frame of its animation. Ours skips the frames in
 * which the component's values stay the same. Those of a page mostly do, because the browser slides it by CSS.
 */
export default class AnimatedProps extends Original {
  update() {
    const values = JSON.stringify(this.__getAnimatedValue());
    if (values === this.rendered) return;
    this.rendered = values;
    super.update();
  }
}
