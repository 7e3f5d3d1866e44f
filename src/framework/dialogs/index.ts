// The components that the prefabs of toasts, prompts and the busy sign name.
import "./CommonPrompt.ts";
import "./LoadingIndicator.ts";
import "./Notify.ts";
import "./systemTips.ts";
