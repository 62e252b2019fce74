// Pages outside the app load this to learn whether a browser is recent enough for it: one that cannot read the
// syntax below stops here and leaves the flag unset.
class Probe {
  #field = {};

  #method() {
    this.#field ||= {};
    return this.#field?.value;
  }

  run() {
    return this.#method();
  }
}

new Probe().run();
window.supportsOptionalChaining = true;
