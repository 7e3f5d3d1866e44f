/** The log texts of a service's row: for the answer, and for a failure. */
export const loggedAs = (log: string) => ({ log, errorLog: `${log}错误：` });
