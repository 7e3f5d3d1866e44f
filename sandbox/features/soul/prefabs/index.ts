import "./cards.ts";
import "./overviews.ts";
import "./pages.ts";
import "./tower.ts";
