/*
 * Shows the portrait of a floor's boss with the floor's stage number, and hides the whole object
 * when no boss is found.
 */
#include "widgets/dungeons/boss_dungeon_icon.h"

#include "content/assets/asset.h"
#include "content/rows/dungeon_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/heroes/lookups.h"

COMPONENT(BossDungeonIcon)

void BossDungeonIcon::InitBossInfo(std::int32_t dungeonID)
{
    const auto floor = BMContents::GetDungeonData(dungeonID);
    // An unknown dungeon, a floor without boss info and an unknown unit all end as null.
    const auto boss = floor && floor->personalBossInfo ? BMUnit::GetUnitInfo(floor->personalBossInfo->BossID) : nullptr;
    // Set both ways, so an icon hidden by an earlier call comes back.
    Object()->Show(boss != nullptr);
    if (!boss)
        return;
    // The sprite goes by skin, not by boss: a Skin_ID of 12 loads boss_img_12.
    BMAsset::LoadSprite("spritepacker/common", "commonPacker", fmt::format("boss_img_{}", boss->Skin_ID), icon);
    textRank->SetText(floor->Stage_index);
}
