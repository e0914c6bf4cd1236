#include "base/records/dungeons/br_dungeon_auto_play_fast_reward.h"
#include "sample/server/core/handler.h"

namespace Server {

HANDLER(DungeonSceneJoin)
{
    Reply(State().UserDungoenAutoPlayInfo, Changes(), Own<BRDungeonAutoPlayFastReward>());
}

} // namespace Server
