/*
 * Sets up the scenes and popups of the ordeal tower and the training tower. For battles and team
 * settings, a function chooses the contents type and the dungeon; for stage selection, the scene
 * gets an argument instead; for popups, a function returns a filled argument. Template parameters
 * turn one body into several table rows.
 */
#include "framework/popup_args/towers.h"
#include "data/player/possessions/resources.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/modes/tower_climbs.h"
#include "framework/popup_args/dungeons.h"
#include "framework/scene_args/dungeons.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// Shared by MonstersOfFloor and Keeper, so that the single monster shown belongs to the floor
// whose monsters are listed.
constexpr std::int32_t KeepersFloor = 20010;

// The floor is looked up when the scene is set up, unlike the fixed one in FloorForSix. The table
// uses group 3 for the team setting and -1 for the battle.
template<std::int32_t Group> void OrdealFloor()
{
    BMUserInfo::SetContents(ContentsType::OrdealTower, BMContents::GetPlayableOrdealFloor(Group));
}

template<std::int32_t Group> Ref<SceneArg> InTower()
{
    const auto towers = Ref<SAOrdealTowers>::Make();
    towers->group = Group;
    return towers;
}

// The stage found for group 1 is used at once, so the lookup has to find one.
void TrainingStage()
{
    BMUserInfo::SetContents(ContentsType::TrainingTower, BMContents::GetTrainingTowerShownStage(1)->DungeonID());
}

void FloorForSix()
{
    BMUserInfo::SetContents(ContentsType::OrdealTower, 20009);
}

// The same stage as in TrainingStage, with the ticket count then set to 0. The player must already
// have an entry for ticket 1, because it is changed in place.
void WithoutTickets()
{
    TrainingStage();
    BMUserInfo::GetResourceInfo(ResourceType::TrainingTowerTicket, 1)->Value1 = 0;
}

template<std::int32_t Group> Ref<PopupBoxArg> HeroesOfGroup()
{
    const auto view = Ref<PBUnitGroupView>::Make();
    view->groupID = Group;
    return view;
}

Ref<PopupBoxArg> MonstersOfFloor()
{
    const auto monsters = Ref<PBOrdealDungeonMonsterInfo>::Make();
    monsters->dungeonData = BMContents::GetDungeonData(KeepersFloor);
    return monsters;
}

// Takes the first monster whose equip_id isn't -1. The search result is dereferenced straight
// away, so KeepersFloor must have such a monster.
Ref<PopupBoxArg> Keeper()
{
    const auto& monsters = BMContents::GetDungeonData(KeepersFloor)->MonsterList();
    const auto details = Ref<PBMonsterUnitInfo>::Make();
    details->monsterInfo = *std::ranges::find_if(monsters, [](const auto& monster) { return monster->equip_id != -1; });
    return details;
}

Ref<PopupBoxArg> Skip()
{
    const auto skip = Ref<PBTrainingTowerSkip>::Make();
    skip->groupID = 1;
    skip->stageIndex = 3;
    return skip;
}

Ref<PopupBoxArg> CheckPointAhead()
{
    return Ref<PBTrainingTowerCheckPointStartAnimation>::Make();
}

// The flag picks the dungeon too: true gives 15106 with bSave set, false gives 15105 without it.
template<bool IsCheckPoint> Ref<PopupBoxArg> StageWon()
{
    const auto end = Ref<PBTrainingTowerCheckPointEndAnimation>::Make();
    end->bSave = IsCheckPoint;
    end->DungeonID = IsCheckPoint ? 15106 : 15105;
    return end;
}

// The stage selection needs no preparation, hence the empty lambdas; its variants differ only in
// the group that InTower passes.
const Scenes scenes{
    {SceneType::EOrdealDungeonStageSelect, [] {}},
    {SceneType::EOrdealDungeonStageSelect, [] {}, "floor", InTower<-1>},
    {SceneType::EOrdealDungeonStageSelect, [] {}, "reward", InTower<0>},
    {SceneType::EOrdealDungeonTeamSetting, OrdealFloor<3>},
    {SceneType::EOrdealDungeonTeamSetting, FloorForSix, "six"},
    {SceneType::EOrdealDungeonPlay, OrdealFloor<-1>},
    {SceneType::ETrainingTowerDungeonTeamSetting, TrainingStage},
    {SceneType::ETrainingTowerDungeonTeamSetting, WithoutTickets, "poor"},
    {SceneType::ETrainingTowerPlay, TrainingStage},
};

const Popups popups{
    {"PopupboxUnitGroupView"_popup, HeroesOfGroup<2>},
    {"PopupboxUnitGroupView"_popup, HeroesOfGroup<-1>, "all"},
    {"PopupboxOrdealDungeonMonsterInfo"_popup, MonstersOfFloor},
    {"PopupboxMonsterUnitInfo"_popup, Keeper},
    {"PopupboxTrainingTowerSkip"_popup, Skip},
    {"PopupboxTrainingTowerCheckPointStartAnimation"_popup, CheckPointAhead},
    {"PopupboxTrainingTowerCheckPointEndAnimation"_popup, StageWon<false>},
    {"PopupboxTrainingTowerCheckPointEndAnimation"_popup, StageWon<true>, "save"},
};

} // namespace
} // namespace Examples
