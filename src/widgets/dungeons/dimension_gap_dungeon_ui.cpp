/*
 * Writes the name and stage number of a dimension gap stage, both taken from the dungeon that the
 * stage's DungeonID points to.
 */
#include "widgets/dungeons/dimension_gap_dungeon_ui.h"

#include "base/records/dungeons/br_dimension_gap_stage_info.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/text/bctm_pro.h"

COMPONENT(DimensionGapDungeonUI)

void DimensionGapDungeonUI::Init(const BRDimensionGapStageInfo& stage)
{
    const auto dungeon = BMContents::RequireDungeonData(stage.DungeonID);
    // Without a dungeon both labels keep their former text.
    if (!dungeon)
        return;
    dungeoNameText->SetText(BMContents::DungeonName(dungeon));
    stageIndexText->SetText(dungeon->Stage_index);
}
