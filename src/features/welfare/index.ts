import "./WelfareModel.ts";
