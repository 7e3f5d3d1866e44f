/*
 * Converts angles between degrees and radians, and writes the unit vector of an angle in degrees
 * into `out`, which it returns.
 */
import type { Vec2 } from "../../engine/base/math.ts";

export const angle_to_radian = (degrees: number): number => (degrees * Math.PI) / 180;
export const radian_to_angle = (radians: number): number => (radians * 180) / Math.PI;

export function angle_to_vector(degrees: number, out: Vec2 = { x: 0, y: 0 }): Vec2 {
  out.x = Math.cos(angle_to_radian(degrees));
  out.y = Math.sin(angle_to_radian(degrees));
  return out;
}
