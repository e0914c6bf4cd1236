#include "screens/commander/commander_panel.h"

#include "engine/scene/scene_object.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

void CommanderPanel::ShowOnlyIn(CommanderSceneState own)
{
    dependencyScript->OnSceneState().Subscribe(this, [this, own](CommanderSceneState state) { Object()->Show(state == own); });
}

void CommanderPanel::ShowPainting(std::int32_t commanderID)
{
    commanderImage->SetCommaderAnimation(commanderID, UnitDetailSpineAniType::Wait, /*shadow=*/false);
    commanderShadowImage->SetCommaderAnimation(commanderID, UnitDetailSpineAniType::BasicWait, /*shadow=*/true);
}
