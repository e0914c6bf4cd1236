// A process runs many tests. With the usual 256 MB of freed memory held back, it would spend half its time on fresh pages.
extern "C" const char* __asan_default_options()
{
    return "quarantine_size_mb=48:malloc_context_size=12:handle_abort=1";
}
