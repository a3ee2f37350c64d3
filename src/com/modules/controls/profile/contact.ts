// How the operators can reach a player who sends feedback.

/** From 19:00 to 06:59 by the device's clock nobody answers at once, so the form asks for a contact. */
export const needsContact = (hour: number): boolean => hour >= 19 || hour <= 6;

const isQqNumber = (contact: string): boolean => /^\s*[\d.]{5,11}\s*$/.test(contact);

const isMailAddress = (contact: string): boolean =>
  contact.includes("@") && contact.includes(".") && !/^[.@]|[.@]$|@\./.test(contact);

/** A mobile number has eleven digits, and so passes as a QQ number. */
export const isContact = (contact: string): boolean => isQqNumber(contact) || isMailAddress(contact);
