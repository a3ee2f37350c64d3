// The badges of the idle campaign.
export { hangup as default } from "../ui/city.ts";
