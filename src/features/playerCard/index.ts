import "./VisitPlayerDetailModel.ts";
