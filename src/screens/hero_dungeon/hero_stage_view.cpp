#include "screens/hero_dungeon/hero_stage_view.h"

#include "base/colors.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/battles/hero_dungeons.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/progression.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/graphic.h"
#include "framework/popups/error_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"

void HeroStageView::UpdateReward(std::int32_t dungeonID)
{
    for (const auto& cell : rewardList)
        cell->Object()->Show(false);
    const auto stage = BMContents::GetDungeonData(dungeonID);
    if (!stage)
        return;

    const bool isFirst = !BMContents::CheckDungeonClear(dungeonID);
    const auto rewards = Filtered(stage->FixedReward(), [isFirst](const auto& reward) { return reward.IsListed(isFirst); });
    for (std::size_t i = 0; i < std::min(rewards.size(), rewardList.size()); ++i) {
        rewardList[i]->Object()->Show(true);
        rewardList[i]->Init(rewards[i]->ToBRResourceInfo());
    }
    ShowPart(firstRewardObj, isFirst);
    ShowPart(repeatRewardObj, !isFirst);
}

Color HeroStageView::ColorOf(bool isFine)
{
    return isFine ? BromExtentions::white : BromExtentions::red_br;
}

void HeroStageView::ShowPlays(Link<BCTMPro> count, Link<Graphic> caption) const
{
    const Color color = ColorOf(BMUserInfo::IsHeroDungeonPlayable(*stageInfoSc));
    count->SetText(BMUserInfo::CheckClearHeroDungeonToday(stageInfoSc->DungeonID()) ? 0 : 1, 1);
    count->SetColor(color);
    caption->SetColor(color);
}

bool HeroStageView::MayPlay() const
{
    if (BMUserInfo::IsHeroDungeonPlayable(*stageInfoSc))
        return true;
    const bool isOpen =
        BMUserInfo::IsHeroDungeonReached(*stageInfoSc) && BMUserInfo::CheckHerodungeonOpen(stageInfoSc->DungeonID()).open;
    BMPopupBox::ShowClientError(isOpen ? BMError::Error_ClearedDungeon : BMError::Error_NotOpenDungeon);
    return false;
}

void HeroStageView::OpenTeamScreen() const
{
    BMScene::LoadScene(Ref<SAStage>::Make(SceneType::EHeroDungeonTeamSetting, ContentsType::Hero, stageInfoSc->DungeonID()));
}
