#include "base/enums/modes/contents_type.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/modes/world_raid.h"
#include "sample/server/examples/examples.h"

namespace Examples {
namespace {

void ChooseSoloRaid()
{
    BMUserInfo::SetContents(ContentsType::WorldRaid, BMContents::GetWorldRaidSinglePlayDungeonList().front()->DungeonID());
}

const Scenes scenes{
    {SceneType::EWorldRaidSingleTeamSetting, ChooseSoloRaid},
};

} // namespace
} // namespace Examples
