/** See tools/apart.mjs. */
declare module "*?apart" {
  const code: string;
  export default code;
}
