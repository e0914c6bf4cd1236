/*
 * Fills a card with one stage: the hero's backdrop, the number, the subtitle, the conditions, the
 * plays and the reward. It all comes from stageInfoSc, which must be set before Init. The start
 * button leads to the team screen only if MayPlay agrees.
 */
#include "screens/hero_dungeon/hero_dungeon_stage_item.h"

#include "base/records/br_pair_int2.h"
#include "data/player/battles/hero_dungeons.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/heroes/looks/colors.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"

void HeroDungeonStageItem::Init()
{
    BMUnit::SetUnitProfileDetailBack(stageInfoSc->UnitID, -1, profileImage);
    for (const auto& image : background)
        image->SetColor(BMUnit::GetHerodungeonUnitBackgroundColor(BMUnit::GetUnitGroup(stageInfoSc->UnitID)));
    strName->SetText(stageInfoSc->Stage_index);
    subtitle->SetStringID(stageInfoSc->subtitleID);
    ShowConditions();
    ShowPlays(strClearCnt, startText);
    UpdateReward(stageInfoSc->DungeonID());
}

void HeroDungeonStageItem::Start()
{
    startBtn->OnPress().Subscribe(this, [this] {
        if (MayPlay())
            OpenTeamScreen();
    });
}

void HeroDungeonStageItem::ShowConditions()
{
    // The original is only a pattern for the rows and stays hidden. Old rows are destroyed first,
    // so that another Init doesn't double them. A stage not yet reached shows none.
    lockSpecOriginal->Show(false);
    dungeonLockPrevDungeon->DestroyChildren();
    if (!BMUserInfo::IsHeroDungeonReached(*stageInfoSc))
        return;
    for (const auto& condition : BMUserInfo::CheckHerodungeonOpen(stageInfoSc->DungeonID()).rules) {
        // The pair holds a text id and a state, where 0 means that the condition is met.
        const bool holds = condition->second == 0;
        const auto row = lockSpecOriginal->Copy(dungeonLockPrevDungeon);
        row->Show(true);
        row->GetBelow<BCTMPro>()->SetStringID(condition->first, ColorOf(holds));
        row->GetBelow<Image>()->Object()->Show(holds);
    }
}

COMPONENT(HeroDungeonStageItem)
