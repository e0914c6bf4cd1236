/*
 * Shows the name and stage of a training tower battle, and the next save stage as long as there is
 * one.
 */
#include "widgets/dungeons/training_tower_dungeon_ui.h"

#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/modes/towers.h"
#include "engine/scene/scene_object.h"
#include "framework/text/bctm_pro.h"

COMPONENT(TrainingTowerDungeonUI)

void TrainingTowerDungeonUI::Init(const DungeonData& dungeonData)
{
    dungeoNameText->SetText(BMContents::DungeonName(dungeonData.DungeonID()));
    stageIndexText->SetText(dungeonData.Stage_index);
    const std::int32_t nextSave = BMContents::GetTrainingTowerNextSaveStage(dungeonData);
    // -1 means that no save stage lies ahead. The parent is switched, not just the label, so that
    // the pill goes with its number.
    nextSaveStageText->Object()->Parent()->Show(nextSave != -1);
    nextSaveStageText->SetText(nextSave);
}
