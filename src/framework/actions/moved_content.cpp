#include "framework/actions/moved_content.h"

#include "content/patch/patch_info.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/bm_popup_box.h"

namespace {

constexpr std::int32_t ContentMovedText = 28949;

} // namespace

Sequence AskToRestartIfContentMoved()
{
    co_await BMPatcher::UpdateDownloadInfo();
    if (BMPatcher::CompareEqualsPatchVersionInfo())
        co_return;

    const auto box = Ref<PBConfirm>::Make();
    box->strDescID = ContentMovedText;
    box->subjectConfirm.Subscribe(&Owner::Program(), [] { BMPatcher::RestartAppForAOS(); });
    // No login follows until the restart, so it lies above the sign-in's wait, and outlasts a change of scene.
    BMPopupBox::ShowPopupBox(box, {.order = PopupboxStackOrder::HIGHEST});
}
