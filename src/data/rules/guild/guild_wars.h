#pragma once

#include "base/enums/modes/guild_wars_index_type.h"
#include "base/enums/modes/party_type.h"
#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct BRDungeonMonsterData;
struct BRGuildWarsMatch;
struct BRGuildWarsPvpIndex;
struct BRResourceInfo;
struct GuildWarInfo;
struct UnitInfo;

// Guild wars: members attack the other guild's defence parties (PvP), and both guilds damage one boss (PvE). The size of the
// roster chooses the boss and the rewards.
namespace BMContents {

// By roster size, ascending.
Rows<GuildWarInfo> GetGuildWarInfoList();

std::int32_t GetGuildWarsPvpDungeonID();
// The state of one of a member's two defence parties.
GuildWarsIndexType GetGuildWarsPvpIndexType(const BRGuildWarsPvpIndex& defence, PartyType partyType);

// -1 for an unknown roster size.
std::int32_t GetGuildWarsPveDungeonID(std::int32_t memberCount);
Ref<const BRDungeonMonsterData> GetGuildWarsBossMonsterInfo(std::int32_t memberCount);
Ref<const UnitInfo> GetGuildWarsBossUnitInfo(std::int32_t memberCount);
// The most stars that the boss gives.
std::int32_t GetGuildWarsMonsterStarPoint(std::int32_t memberCount);
// The stars for a guild's share of the damage; 95 % earns them all.
std::int32_t GetGuildWarsPveGetStarPoint(std::int64_t totalDamage, std::int64_t matchGuildTotalDamage, std::int32_t memberCount);
std::int32_t GetGuildWarsPveGetStarPoint(const BRGuildWarsMatch& match);

std::vector<Ref<BRResourceInfo>> GetGuildWarsRewardList(std::int32_t rewardGroup);
// All that a match has earned, with equal resources stacked.
std::vector<Ref<BRResourceInfo>> GetGuildWarsTotalRewardList(const BRGuildWarsMatch& match);

} // namespace BMContents
