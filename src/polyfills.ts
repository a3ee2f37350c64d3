// What the oldest supported browsers lack of the standard library; `tsconfig.json` keeps the code from using more.
import "core-js/modules/es.array.at.js";
import "core-js/modules/es.array.find-last.js";
import "core-js/modules/es.array.find-last-index.js";
import "core-js/modules/es.array.to-reversed.js";
import "core-js/modules/es.array.to-sorted.js";
import "core-js/modules/es.array.to-spliced.js";
import "core-js/modules/es.array.with.js";
import "core-js/modules/es.object.has-own.js";
import "core-js/modules/es.promise.any.js";
import "core-js/modules/es.string.at-alternative.js";
import "core-js/modules/es.string.replace-all.js";

// The reason is a `TimeoutError`, as in the standard, so callers can tell a timeout from an
// ordinary abort.
AbortSignal.timeout ??= (ms) => {
  const abort = new AbortController();
  setTimeout(() => abort.abort(new DOMException("The time is up.", "TimeoutError")), ms);
  return abort.signal;
};

// Needs `function`, since an arrow function would not get the signal as `this`.
AbortSignal.prototype.throwIfAborted ??= function (this: AbortSignal) {
  if (this.aborted) throw this.reason;
};

// Emptying comes first, or the new nodes would be wiped too. Without arguments the element just
// ends up empty.
Element.prototype.replaceChildren ??= function (this: Element, ...nodes) {
  this.textContent = "";
  this.append(...nodes);
};
