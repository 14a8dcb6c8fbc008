// Part of every test program: how the sanitizer gets along with the graphics driver, and takes less time.

// The check runs when the driver is already unloaded, and then blames it for what it can no longer name.
extern "C" int dlclose(void*) {
    return 0;
}

// It also guesses where the driver's libraries keep the memory of their threads, and now and then reads from a place
// that does not exist.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0:malloc_context_size=5:max_malloc_fill_size=0:quarantine_size_mb=32:"
           "allocator_release_to_os_interval_ms=-1"
#ifndef HARVALE_CHECKS_STACK  // it costs the whole game a third of its time
           ":detect_stack_use_after_return=0"
#endif
        ;
}

// SDL never lets go of the system's message bus, nor graphics drivers of all that they have taken. The list of the
// system's fonts stays as long as the program, where the check cannot follow it.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus\nleak:libgallium\nleak:swrast_dri\nleak:libfontconfig";
}
