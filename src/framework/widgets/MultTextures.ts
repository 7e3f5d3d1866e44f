/** Settings for drawing several textures in one batch, which is switched off. */
export const MultBatch2D = {
  enable: false,
  parent: null as object | null,
  textures: [] as object[],
  hash: 0,
  reset(): void {
    MultBatch2D.textures.length = 0;
  },
};
