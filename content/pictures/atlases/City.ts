// The badges that lead to the features.
export { city as default } from "../ui/city.ts";
