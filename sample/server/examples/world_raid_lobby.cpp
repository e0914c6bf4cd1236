/*
 * Prepares the world raid's main scene, once as it is and once with an extra event running, and
 * its solo team setting.
 */
#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "data/player/selection.h"
#include "data/player/server_time.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/events/event_list.h"
#include "data/rules/modes/world_raid.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// Takes the first dungeon of the solo list, which must not be empty.
void ChooseSoloRaid()
{
    BMUserInfo::SetContents(ContentsType::WorldRaid, BMContents::GetWorldRaidSinglePlayDungeonList().front()->DungeonID());
}

void SwitchPartiesOff()
{
    // The event starts a day before now and ends a day after, so it is running whenever the scene
    // is opened.
    const auto now = BMUserInfo::GetTime();
    BMEvent::vecEventInfo().push_back(Ref<BREventInfo>::Of(
        {.ID = ToInt(EEVENT::EVENT_ID_6008), .tmStart = now.AddDays(-1), .tmEnd = now.AddDays(1), .Arg1 = "6"}));
}

const Scenes scenes{
    {SceneType::EWorldRaidMain, [] {}},
    {SceneType::EWorldRaidMain, SwitchPartiesOff, "closed"},
    {SceneType::EWorldRaidSingleTeamSetting, ChooseSoloRaid},
};

} // namespace
} // namespace Examples
