/**
 * Types a group of members of a large class that lives in a file of its own: inside, `this` is the whole class.
 * Write the return types, or TypeScript goes round in circles.
 */
export const membersOf =
  <Self>() =>
  <Members extends object>(members: Members & ThisType<Self>): Members =>
    members;

export function addMembers(target: { prototype: object }, ...groups: object[]) {
  for (const group of groups) Object.defineProperties(target.prototype, Object.getOwnPropertyDescriptors(group));
}
