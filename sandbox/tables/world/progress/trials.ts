/** The titles that are left only by winning a class trial, in the order of the trials. */
export const trialTitles: readonly number[] = [3, 6, 8, 9];
