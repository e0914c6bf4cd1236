/*
 * Builds the message and the store link for an outdated version from the patch-info row, falling
 * back to the settings.
 */
#include "screens/startup/update_notice.h"

#include "base/settings.h"
#include "content/patch/patch_info.h"
#include "engine/core/log.h"
#include "engine/platform/links.h"
#include "screens/startup/build_texts.h"

UpdateNotice UpdateNotice::Current()
{
    const Settings& settings = Settings::Current();
    const auto row = BMPatcher::GetPatchVersionInfo();
    const std::string message = row ? row->UpdateMessage() : "";
    // The message is empty both without a row and for a row without text; either way the built-in
    // text with the running version replaces it.
    return {message.empty() ? TextOf(BuildText::VersionUnknown, settings.version) : message,
            row ? row->market : settings.StorePage()};
}

void UpdateNotice::OpenStore() const
{
    Log::Info("market link {}", storeLink);
    Links::OpenStorePage(storeLink);
}
