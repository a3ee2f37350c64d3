// Runs in a page before its own scripts. It counts the memory that the script heap doesn't show, and saves a browser
// without a graphics card from filling pixels, which would outweigh all that is measured.
(() => {
  /** Bytes by object, for as long as the object lives. */
  function meter() {
    // A `WeakMap` keeps no object alive but can't be iterated, so weak references beside it make
    // the sum possible.
    const sizes = new WeakMap();
    const objects = new Set();
    return {
      set(object, bytes) {
        if (!object) return;
        // One reference for each object, however often its size changes, or `total` would count it
        // twice.
        if (!sizes.has(object)) objects.add(new WeakRef(object));
        sizes.set(object, bytes);
      },
      total() {
        for (const it of objects) if (!it.deref()) objects.delete(it);
        return [...objects].reduce((sum, it) => sum + (sizes.get(it.deref()) ?? 0), 0);
      },
    };
  }

  // The listener gets the result before the arguments, and the same `this`. Callers still receive
  // the real result.
  function after(owner, name, listener) {
    const real = owner[name];
    owner[name] = function (...args) {
      const result = real.apply(this, args);
      listener.call(this, result, ...args);
      return result;
    };
  }

  const pictures = meter();
  // Four bytes a pixel: 640 × 1136 makes 2,908,160. The empty handler silences only this branch of
  // the promise; the caller still sees the rejection.
  after(window, "createImageBitmap", (coming) =>
    coming.then(
      (bitmap) => pictures.set(bitmap, bitmap.width * bitmap.height * 4),
      () => {},
    ),
  );
  // A closed bitmap has freed its pixels, though the object may live on.
  after(ImageBitmap.prototype, "close", function () {
    pictures.set(this, 0);
  });

  const graphics = meter();
  const gl = WebGL2RenderingContext.prototype;
  // The calls don't name the texture, so the size goes to the one that is bound at that moment.
  const setTexture = (context, width, height) =>
    graphics.set(context.getParameter(gl.TEXTURE_BINDING_2D), width * height * 4);
  after(gl, "texImage2D", function (_, ...args) {
    // `args[1]` is the mipmap level; only level 0 counts. The form with six arguments takes its
    // size from the picture, the longer ones give width and height.
    if (args[1] > 0) return;
    if (args.length === 6) setTexture(this, args[5].width, args[5].height);
    else setTexture(this, args[3], args[4]);
  });
  after(gl, "texStorage2D", function (_, ...args) {
    setTexture(this, args[3], args[4]);
  });
  // `data` is either a buffer with a `byteLength` or the number of bytes itself.
  after(gl, "bufferData", function (_, target, data) {
    const binding = target === gl.ARRAY_BUFFER ? gl.ARRAY_BUFFER_BINDING : gl.ELEMENT_ARRAY_BUFFER_BINDING;
    if (target !== gl.UNIFORM_BUFFER) graphics.set(this.getParameter(binding), data.byteLength ?? data);
  });
  for (const name of ["deleteTexture", "deleteBuffer"]) after(gl, name, (_, object) => graphics.set(object, 0));

  for (const name of ["clear", "drawArrays", "drawElements", "drawArraysInstanced", "drawElementsInstanced"]) {
    gl[name] = () => {};
  }
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (type, options) {
    return getContext.call(this, type, type.startsWith("webgl") ? { ...options, antialias: false } : options);
  };

  // The functions use no `this`, so they work when taken out of their meter.
  window.meters = { pictures: pictures.total, graphics: graphics.total };
})();
