#include "engine/core/ref.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <fmt/core.h>
#include <memory>
#include <stdexcept>
#include <string>

namespace {

constexpr int FramesSearched = 16;
constexpr int MostUnnamed = 2;

std::string ReadableName(const char* symbol)
{
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(symbol, nullptr, nullptr, &status), std::free);
    const std::string_view name = readable ? readable.get() : symbol;
    return std::string(name.substr(0, name.find('(')));
}

bool IsLibraryCode(std::string_view function)
{
    return function.starts_with("Ref<") || function.starts_with("Link<") || function.find("std::") != function.npos;
}

// The first function outside the references and the standard library. The program is linked with its symbols for this.
// Sequences and what only one file knows have none: they are given by their offset, which addr2line turns into a line.
std::string CallingFunction()
{
    void* frames[FramesSearched];
    const auto* const end = frames + backtrace(frames, FramesSearched);
    std::string unnamed;
    int unnamedCount = 0;
    bool isBeyondThrow = false;
    for (const auto* frame = frames; frame != end; ++frame) {
        // A call that never returns may be the last thing in its function, so the address after it is already another's.
        const auto* call = static_cast<const char*>(*frame) - 1;
        Dl_info info;
        if (!dladdr(call, &info))
            continue;
        const auto name = info.dli_sname ? ReadableName(info.dli_sname) : "";
        if (!isBeyondThrow)
            isBeyondThrow = name == "ThrowNone";
        else if (name.empty() && ++unnamedCount <= MostUnnamed)
            unnamed += fmt::format("{:#x} below ", call - static_cast<const char*>(info.dli_fbase));
        else if (!name.empty() && !IsLibraryCode(name))
            return unnamed + name;
    }
    return unnamed + "an unnamed function";
}

} // namespace

void RecordBox::Release() noexcept
{
    if (--count == 0)
        destroy(this);
}

void ThrowNone(std::string_view type)
{
    throw std::logic_error(fmt::format("{} used while none in {}", type, CallingFunction()));
}

void ThrowNotFirstBase(std::string_view type)
{
    throw std::logic_error(fmt::format("{} does not lie at the start of its record, so no Ref can hold it", type));
}
