// Asked by the address sanitizer before main(): it misreads the thread-local memory of graphics drivers, and
// then crashes while it looks for leaks.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
