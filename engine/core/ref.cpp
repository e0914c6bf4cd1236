#include "engine/core/ref.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <fmt/core.h>
#include <memory>
#include <stdexcept>
#include <string>

namespace {

constexpr int framesSearched = 8;

// The first function outside the references themselves. The program is linked with its symbols for this.
std::string CallingFunction()
{
    void* frames[framesSearched];
    const int count = backtrace(frames, framesSearched);
    for (int i = 1; i < count; ++i) {
        Dl_info info;
        if (!dladdr(frames[i], &info) || !info.dli_sname)
            continue;
        int status = 0;
        std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, &status), std::free);
        const std::string_view name = readable ? readable.get() : info.dli_sname;
        if (!name.starts_with("Ref<") && !name.starts_with("Link<") && !name.starts_with("ThrowNone"))
            return std::string(name.substr(0, name.find('(')));
    }
    return "an unnamed function";
}

} // namespace

void ThrowNone(std::string_view type)
{
    throw std::logic_error(fmt::format("{} used while none in {}", type, CallingFunction()));
}

void ThrowNotFirstBase(std::string_view type)
{
    throw std::logic_error(fmt::format("{} does not lie at the start of its record, so no Ref can hold it", type));
}
