/** Brings every component of the engine: prefabs name them, so each must be there although nobody imports its class. */
import "./animation/Animation.ts";
import "./draw/Graphics.ts";
import "./draw/Mask.ts";
import "./draw/Sprite.ts";
import "./draw/UIOpacity.ts";
import "./sound/AudioSource.ts";
import "./text/Label.ts";
import "./text/LabelOutline.ts";
import "./text/RichText.ts";
import "./widgets/BlockInputEvents.ts";
import "./widgets/Button.ts";
import "./widgets/Layout.ts";
import "./widgets/ProgressBar.ts";
import "./widgets/Slider.ts";
import "./widgets/Toggle.ts";
import "./widgets/Widget.ts";
