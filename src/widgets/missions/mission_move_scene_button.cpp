/*
 * Sets up a mission's button from its link and from whether its content is open. Without a link to
 * a scene it shows the in-progress text and can't be pressed; with one it can be pressed if the
 * content is open, and otherwise tells why not in the lock colour.
 */
#include "widgets/missions/mission_move_scene_button.h"

#include "data/rules/dungeons/content_opening.h"
#include "data/rules/missions/mission_info.h"
#include "framework/text/bctm_pro.h"
#include "widgets/buttons/ui_button_move_scene.h"

COMPONENT(MissionMoveSceneButton)

namespace {

constexpr std::int32_t InProgressText = 1104;
constexpr std::int32_t GoText = 2915;
constexpr std::int32_t LinkToScene = 0;

} // namespace

void MissionMoveSceneButton::Init(const MissionInfo& info)
{
    const bool leadsOn = info.LinkType == LinkToScene;
    // A contentType of -1 means that nothing has to be opened first.
    const bool isOpen = info.contentType == -1 || BMContents::CheckContentOpen(info.contentType);
    btn->Object()->Get<Image>()->SetSprite(leadsOn ? moveSceneImage : noneMoveSceneImage);
    btn->SetUsable(leadsOn && isOpen);
    text->SetStringID(leadsOn ? GoText : InProgressText, defaultTextColor);
    if (!leadsOn)
        return;

    moveScene->moveScene = static_cast<UIButtonMoveScene::ESceneType>(info.LinkValue);
    if (!isOpen) {
        // Replaces the text and colour set above, so it has to come after them.
        text->ShowText(BMContents::GetContentOpenString(info.contentType));
        text->SetColor(lockTextColor);
    }
}
