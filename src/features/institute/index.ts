/*
 * Hooks the institute's window to its home entry and loads its model.
 */
import { homeEntries } from "../home/homeEntries.ts";
import "./InstituteModel.ts";
import { ProxyInstitute } from "./InstituteWindow.ts";

homeEntries.Institute = () => ProxyInstitute.Open();
