// Without this the page never hears of promises that are rejected outside the framework.
Object.assign(globalThis, { __zone_symbol__DISABLE_WRAPPING_UNCAUGHT_PROMISE_REJECTION: false })
