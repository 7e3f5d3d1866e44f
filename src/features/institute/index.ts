import "./InstituteModel.ts";
import "./InstituteWindow.ts";
