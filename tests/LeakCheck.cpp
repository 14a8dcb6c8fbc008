// Sanitizer settings of all test programs but the fuzzer: they ignore leaks of system libraries and save time.

// Keeps all libraries loaded: the leak check at exit can't name or suppress the leaks of an unloaded driver.
extern "C" int dlclose(void*) {
    return 0;
}

// Without the first option, the sanitizer guesses where libraries keep thread-local memory, and sometimes crashes.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0:malloc_context_size=5:max_malloc_fill_size=0:quarantine_size_mb=32:"
           "allocator_release_to_os_interval_ms=-1"
#ifndef HARVALE_CHECKS_STACK  // set only for the engine's tests: the check takes a third of the whole game's time
           ":detect_stack_use_after_return=0"
#endif
        ;
}

// Leaks that aren't the game's: SDL never closes its D-Bus connection, and graphics drivers don't free all of their
// memory. Fontconfig keeps its list of fonts until exit, where the check can't follow the pointers to it.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus\nleak:libgallium\nleak:swrast_dri\nleak:libfontconfig";
}
