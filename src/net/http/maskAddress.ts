/** The parts of an address that open an account. */
const SECRETS = /([?&](?:token|code|signature|encryptedData|iv)=)[^&]*/gi;

/** An address as it may stand in a log. */
export const maskAddress = (address: string): string => address.replace(SECRETS, "$1***");
