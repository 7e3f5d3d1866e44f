/** The id by which a table file names a record's subtype: a 32-bit hash of its full name. */
export function typeIdOf(fullName: string): number {
  let hash = 0;
  for (let i = 0; i < fullName.length; i++) hash = (Math.imul(hash, 31) + fullName.charCodeAt(i)) | 0;
  return hash;
}
