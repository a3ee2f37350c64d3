import { storage } from "@engine";

// The accounts that this device knows. Enter signs in with the stored name, or else as a guest.

/** The device's guest. Only this id leads back to that character, so it is kept when a name takes the guest's place. */
export function guestId(): string | null {
  return storage.get(storage.get("username") ? "guest_udid" : "udid") || null;
}

/** From now on Enter signs in by name. */
export function rememberName(username: string, udid: string): void {
  storage.set("guest_udid", guestId() ?? "");
  storage.set("username", username);
  storage.set("udid", udid);
}

/** From now on Enter brings back the guest. The name stays known to the account dialog. */
export function rememberGuest(udid: string): void {
  storage.set("last_username", lastName());
  storage.remove("username");
  storage.set("udid", udid);
}

export function lastName(): string {
  return storage.get("username") || storage.get("last_username") || "";
}
