import "./magicNet/index.ts";
import "./mount/index.ts";
