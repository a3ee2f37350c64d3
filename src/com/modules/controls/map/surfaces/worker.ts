// The map library draws shapes with the help of a worker, which the polyfills of the page don't reach.
import "core-js/modules/es.array.at.js";
import "core-js/modules/es.object.has-own.js";
import "maplibre-gl/dist/maplibre-gl-worker.mjs";
