/*
 * Fills the panel from one floor's data: its texts, the mark of a cleared floor, the party
 * markers, the rewards and the first monster. ShowRewards serves both reward lists by copying one
 * template cell.
 */
#include "screens/ordeal/ordeal_floor_panel.h"

#include "base/records/account/br_resource_info.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "data/rules/modes/towers.h"
#include "engine/scene/scene_object.h"
#include "framework/text/bctm_pro.h"
#include "screens/ordeal/party_rule.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

COMPONENT(OrdealFloorPanel)

void OrdealFloorPanel::Show(const DungeonData& floor)
{
    const OrdealDungeonInfo& info = *floor.ordealInfo;
    stageIndex->SetText(floor.Stage_index);
    floorClear->Show(BMContents::CheckDungeonClear(floor.DungeonID()));
    partyInfo->SetText(PartyRuleOf(info));
    partyCount->SetText(info.partyCount);
    // With a partyCount of 3 and five markers, markers 0 to 2 show and 3 and 4 are hidden.
    for (std::int32_t i = 0; i < std::ssize(partyImage); ++i)
        partyImage[i]->Show(i < info.partyCount);

    ShowRewards(info.clearRewardGroup, clearRewardParent);
    if (info.groupID == BMUnit::AllGroups)
        ShowRewards(info.waitRewardGroup, waitRewardParent);
    if (info.monUnitID_1 != -1)
        foe->SetUnitAnimation(info.monUnitID_1, UnitDetailSpineAniType::Wait, /*shadow=*/false);
}

void OrdealFloorPanel::ShowRewards(std::int32_t rewardGroup, Link<SceneObject> parent)
{
    // The old cells go before the test for -1, so a floor without a reward leaves the parent
    // empty. The template must not lie under it.
    parent->DestroyChildren();
    if (rewardGroup == -1)
        return;
    for (const auto& resource : BMContents::GetOrdealDungeonRewardGroup(rewardGroup))
        reward->CopyTo(parent, Ref<BRResourceInfo>::Make(*resource));
}
