/*
 * Picks the second entry of the fiesta event dungeon list before the team setting or play scene
 * opens, so the list needs at least two entries.
 */
#include "data/player/selection.h"
#include "data/rules/events/event_lookups.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

void SelectEventDungeon()
{
    BMUserInfo::SetContents(ContentsType::EventDungeon, BMEvent::GetFiestaEventDungeonIDList().at(1));
}

const Scenes scenes{
    {SceneType::EEventDungeonTeamSetting, SelectEventDungeon},
    {SceneType::EEventDungeonPlayScene, SelectEventDungeon},
};

} // namespace
} // namespace Examples
