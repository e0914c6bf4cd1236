/*
 * Shows the rank at which a dungeon opens, and covers it with the lock while the rank check fails.
 */
#include "widgets/dungeons/contents_rank_limit_ui.h"

#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "engine/scene/scene_object.h"
#include "framework/text/bctm_pro.h"

COMPONENT(ContentsRankLimitUI)

void ContentsRankLimitUI::Init(std::int32_t dungeonID)
{
    const auto dungeon = BMContents::GetDungeonData(dungeonID);
    if (dungeon)
        rankText->SetText(dungeon->OpenLv());
    // The null test comes first, so the rank check runs only for a dungeon that was found.
    contents->Show(dungeon && !BMContents::CheckContentsOpenUserRank(dungeonID));
}
