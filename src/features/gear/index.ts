import "./artifact/index.ts";
import "./magicNet/index.ts";
import "./mount/index.ts";
import "./wing/index.ts";
