/*
 * Draws one place of the road: the dungeon's number and stars, colours by difficulty, and a mark
 * chosen by the verdict of CheckDungeonOpen.
 */
#include "screens/dungeons/dungeon_list_place.h"

#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/dungeons/stars.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "screens/dungeons/difficulty_color.h"
#include "widgets/rewards/star_reward.h"

COMPONENT(DungeonListPlace)

void DungeonListPlace::Show(const Ref<const DungeonData>& dungeon)
{
    // A place can be hidden at one selection and needed again at the next, so it is switched both
    // ways before the early return.
    Object()->Show(bool(dungeon));
    if (!dungeon)
        return;
    number->SetText(dungeon->Floor(), dungeon->FloorIndex());
    number->SetColor(DifficultyColor(dungeon->ModeType()));
    if (selectedFlag)
        selectedFlag->SetColor(Color::Named(dungeon->ModeType() == ContentsType::HardDungeon ? "fireGround" : "amber"));
    starReward->InitStar(dungeon->DungeonID(), BMContents::GetStarCollection(dungeon->ModeType()));

    const BMError verdict = BMContents::CheckDungeonOpen(dungeon);
    // The verdict is a single value, so at most one mark shows; an error other than these two
    // leaves all three hidden.
    openMark->Show(verdict == BMError::None);
    closeMark->Show(verdict == BMError::Error_RequirePrevDungeonClear);
    lockMark->Show(verdict == BMError::Error_LowUserRankDungeon);
    lockText->SetText(dungeon->OpenLv());
}
