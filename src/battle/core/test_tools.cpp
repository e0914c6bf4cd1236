/*
 * Decides whether test tools are on, and answers no as long as there is no patch info to name the
 * server.
 */
#include "battle/core/test_tools.h"

#include "account/firebase_message.h"
#include "content/patch/patch_info.h"
#include "data/rules/events/event_list.h"

bool AreTestToolsOn()
{
    if (BMFirebaseMessage::IsReal() || !BMEvent::CheckEvent(EventKind::TestTools))
        return false;
    const auto patchInfo = BMPatcher::GetPatchVersionInfo();
    return patchInfo && patchInfo->server == 0;
}
