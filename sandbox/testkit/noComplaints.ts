/** Each test of a file that imports this fails on a complaint that it hasn't announced. */
import { beforeEach } from "vitest";
import { Complaints } from "./Complaints.ts";

export const complaints = new Complaints();

/** The test means to cause this, and fails when it doesn't come: `expectComplaint(/错误码.?1001/)`. */
export const expectComplaint = (pattern: RegExp): void => complaints.expect(pattern);

beforeEach(({ onTestFinished }) => {
  const stop = complaints.listen();
  // After all other hooks: closing the windows may complain too.
  onTestFinished(() => {
    stop();
    const lines = complaints.take();
    if (lines.length > 0) throw new Error(`There were complaints:\n${lines.join("\n")}`);
  });
});
