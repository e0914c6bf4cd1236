#include "data/player/br_local_data.h"
#include "data/player/selection.h"
#include "data/rules/events/event_lookups.h"
#include "sample/server/examples/examples.h"

namespace Examples {
namespace {

void SelectEventDungeon()
{
    const std::int32_t dungeonID = BMEvent::GetFiestaEventDungeonIDList().at(1);
    BRLocalData::Instance().SelectEventDungeonID = dungeonID;
    BMUserInfo::SetContents(ContentsType::EventDungeon, dungeonID);
}

const Scenes scenes{
    {SceneType::EEventDungeonTeamSetting, SelectEventDungeon},
    {SceneType::EEventDungeonPlayScene, SelectEventDungeon},
};

} // namespace
} // namespace Examples
