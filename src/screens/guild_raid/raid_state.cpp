#include "screens/guild_raid/raid_state.h"

#include "data/player/battles/guild_battles.h"
#include "data/player/possessions/collection.h"
#include "engine/core/share.h"

namespace GuildRaidState {

bool HasRewardLeft(std::int32_t dungeonID, std::int32_t season)
{
    return BMUserInfo::GetCollectionValue(CollectionType::DungeonClearCount, dungeonID, season) < 1;
}

float HPShare(const Ref<BRGuildRaid>& raid)
{
    return ShareOf(BMUserInfo::GetGuildDungeonMonsterCurrentHPAll(raid), BMUserInfo::GetGuildDungeonMonsterTotalHP(raid));
}

} // namespace GuildRaidState
