// Node cannot load the package by its bare name, and its real module has no types beside it.
declare module "maxrects-packer/dist/maxrects-packer.mjs" {
  export * from "maxrects-packer";
}
