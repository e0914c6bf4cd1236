#include "screens/startup/update_notice.h"

#include "base/settings.h"
#include "content/patch/patch_info.h"
#include "engine/core/log.h"
#include "engine/platform/links.h"
#include "screens/startup/build_texts.h"

UpdateNotice UpdateNotice::Current()
{
    if (const auto row = BMPatcher::GetPatchVersionInfo())
        return {row->UpdateMessage(), row->market};
    const Settings& settings = Settings::Current();
    return {TextOf(BuildText::VersionUnknown, settings.version), settings.StorePage()};
}

void UpdateNotice::OpenStore() const
{
    Log::Info("market link {}", storeLink);
    Links::OpenStorePage(storeLink);
}
