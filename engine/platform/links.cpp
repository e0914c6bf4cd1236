/*
 * Passes an address on to the system, or to a replacement opener, after comparing its beginning
 * with a list of permitted ones. Open and OpenStorePage differ just in that list and share OpenIf.
 * The comparison also holds when a replacement is set.
 */
#include "engine/platform/links.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/core/text.h"

#include <SDL.h>

namespace Links {

namespace {

Managed<std::function<void(const std::string&)>> replacement;

bool OpenIf(const std::string& address, std::initializer_list<std::string_view> beginnings)
{
    if (address.empty())
        return false;
    if (std::ranges::none_of(beginnings, [lower = ToLower(address)](auto beginning) { return lower.starts_with(beginning); })) {
        Log::Warning("a link of the kind \"{}\" is not opened", address.substr(0, address.find(':')));
        return false;
    }
    if (*replacement)
        (*replacement)(address);
    else if (SDL_OpenURL(address.c_str()) != 0) {
        Log::Warning("a link could not be opened: {}", SDL_GetError());
        return false;
    }
    return true;
}

} // namespace

bool Open(const std::string& address)
{
    return OpenIf(address, {"http://", "https://", "mailto:"});
}

bool OpenStorePage(const std::string& address)
{
    return OpenIf(address, {"http://", "https://", "market://", "itms-apps://"});
}

void SetOpener(std::function<void(const std::string&)> opener)
{
    *replacement = std::move(opener);
}

} // namespace Links
