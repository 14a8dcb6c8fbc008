// Part of every test program: how the leak check gets along with the graphics driver.

// The check runs when the driver is already unloaded, and then blames it for what it can no longer name.
extern "C" int dlclose(void*) {
    return 0;
}

// It also guesses where the driver's libraries keep the memory of their threads, and now and then reads from a place
// that does not exist.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0:detect_stack_use_after_return=1";
}

// SDL never lets go of the system's message bus.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus";
}
