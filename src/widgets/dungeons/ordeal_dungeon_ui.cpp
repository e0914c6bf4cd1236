/*
 * Heads a battle with its floor or title and counts its waves. Each Init stores maxWave and then
 * calls ChangeWave(0), which reads it; later calls to ChangeWave move the count on.
 */
#include "widgets/dungeons/ordeal_dungeon_ui.h"

#include "content/rows/dungeon_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/heart_heater/hh_dungeon_list.h"
#include "engine/scene/scene_object.h"
#include "framework/text/bctm_pro.h"

COMPONENT(OrdealDungeonUI)

void OrdealDungeonUI::Init(const Ref<const OrdealDungeonInfo>& _info)
{
    ShowFloor(_info ? _info->floor : 1, _info ? _info->maxWave : 1);
}

void OrdealDungeonUI::Init(const Ref<const PersonalBossInfo>& _info)
{
    ShowFloor(_info ? _info->floor : 1, _info ? _info->maxWave : 1);
}

void OrdealDungeonUI::Init(const Ref<const HHDungeonList>& _info)
{
    // This battle has a title from the string table instead of a floor number; without a row the
    // title is empty.
    dungeoNameText->SetText(_info ? BMString::GetString(_info->titleID) : "");
    maxWave = _info ? _info->maxWave : 1;
    ChangeWave(0);
    stageIndexText->Object()->Show(maxWave > 1);
}

void OrdealDungeonUI::ChangeWave(std::int32_t currentWave)
{
    // Waves count from 0 in code and from 1 on screen: with maxWave 5, a currentWave of 2 is shown
    // as 3 of 5.
    stageIndexText->SetText(currentWave + 1, maxWave);
}

void OrdealDungeonUI::ShowFloor(std::int32_t floor, std::int32_t waves)
{
    dungeoNameText->SetText(floor);
    maxWave = waves;
    ChangeWave(0);
}
