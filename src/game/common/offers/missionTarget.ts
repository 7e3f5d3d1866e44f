/** A mission's parameter is its target, or a kind and the target: "25", "3:10". */
export function missionTarget(logicParam: string): number {
  const [first = "", second = first] = logicParam.split(":");
  return Number.parseInt(second, 10) || 0;
}
