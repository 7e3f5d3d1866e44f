import { gameParts } from "../../boot/gameParts.ts";
import { ProxyMain } from "./MainWindow.ts";

gameParts.ProxyMain = ProxyMain;
