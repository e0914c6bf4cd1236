/*
 * Works out the boss, stars and rewards of a guild war. WarOf picks the table row for a roster
 * size, and that row leads to the boss dungeon, the star limit and the reward groups. Stars
 * against the boss follow from a guild's share of the joint damage, while the total reward is
 * built from the points of both guilds in PvP. For a match, PvpGroupCount serves as the roster
 * size.
 */
#include "data/rules/guild/guild_wars.h"

#include "base/enums/modes/guild_wars_index_type.h"
#include "base/enums/modes/party_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "base/records/guild/br_guild_wars_pvp_index.h"
#include "base/type3_key.h"
#include "content/rows/guild_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "content/rows/resource_columns.h"
#include "content/rows/shop_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/shops/shops.h"
#include "engine/core/enum.h"
#include "engine/core/numbers.h"
#include "engine/core/sort.h"

namespace BMContents {

namespace {

constexpr std::int32_t PvpDungeon = 40004;
constexpr float ShareForAllStars = 0.95f;

// The size must match a row exactly; there is no fallback to the nearest one. Callers have to
// handle null.
Ref<const GuildWarInfo> WarOf(std::int32_t memberCount)
{
    const auto war = FindBy(Tables().guildWarInfo, &GuildWarInfo::UserCount, memberCount);
    return Expected(war, "GuildWarInfo", memberCount);
}

// What is owned piece by piece is also listed piece by piece.
bool IsStackable(const BRResourceInfo& reward)
{
    const auto type = static_cast<ResourceType>(reward.Type1);
    return type != ResourceType::Unit && type != ResourceType::Artifact && type != ResourceType::SceneCard &&
           type != ResourceType::Accessory;
}

// Adds the group's rewards to the total once per round, so zero or fewer times adds nothing. A
// stackable reward raises the first entry with the same key, while units, artifacts, scene cards
// and accessories get an entry of their own each time.
void AddRewards(std::vector<Ref<BRResourceInfo>>& total, std::int32_t rewardGroup, std::int32_t times)
{
    const auto rewards = GetGuildWarsRewardList(rewardGroup);
    for (std::int32_t i = 0; i < times; ++i) {
        for (const auto& reward : rewards) {
            // The total gets a clone because its entries grow in place while the same rewards are
            // read again in the next round. For a value of 5 taken three times, the stack goes 5,
            // 10, 15; if it were the reward itself, it would double to 10 and then to 20.
            const auto key = Type3Key::GetKey(*reward);
            const auto stack = FindFirst(total, [&](const BRResourceInfo& entry) { return Type3Key::GetKey(entry) == key; });
            if (stack && IsStackable(*reward))
                stack->AddValue(*reward);
            else
                total.push_back(reward.Clone());
        }
    }
}

} // namespace

Rows<GuildWarInfo> GetGuildWarInfoList()
{
    // Sorts a copy of the list, so the shared table keeps its own order.
    auto wars = Tables().guildWarInfo;
    SortBy(wars, [](const auto& war) { return war->UserCount; });
    return wars;
}

std::int32_t GetGuildWarsPvpDungeonID()
{
    return PvpDungeon;
}

GuildWarsIndexType GetGuildWarsPvpIndexType(const BRGuildWarsPvpIndex& defence, PartyType partyType)
{
    switch (partyType) {
    case PartyType::GuildWarsDefense1: return static_cast<GuildWarsIndexType>(defence.DefenseParty1Attack);
    case PartyType::GuildWarsDefense2: return static_cast<GuildWarsIndexType>(defence.DefenseParty2Attack);
    // Only the two defence parties have a state here.
    default: return GuildWarsIndexType::NONE;
    }
}

std::int32_t GetGuildWarsPveDungeonID(std::int32_t memberCount)
{
    const auto war = WarOf(memberCount);
    return war ? war->DungeonID : -1;
}

Ref<const BRDungeonMonsterData> GetGuildWarsBossMonsterInfo(std::int32_t memberCount)
{
    const auto war = WarOf(memberCount);
    const auto dungeon = war ? RequireDungeonData(war->DungeonID) : nullptr;
    if (!dungeon)
        return {};
    // Takes the first monster whose unit is marked as a boss and passes over those without a unit
    // row. The result is null if the war, its dungeon or such a monster is not found.
    return FindFirst(dungeon->monsterList, [](const auto& monster) {
        const auto unit = BMUnit::GetUnitInfo(monster.unit_id);
        return unit && unit->Boss == 1;
    });
}

Ref<const UnitInfo> GetGuildWarsBossUnitInfo(std::int32_t memberCount)
{
    const auto boss = GetGuildWarsBossMonsterInfo(memberCount);
    return boss ? BMUnit::GetUnitInfo(boss->unit_id) : nullptr;
}

std::int32_t GetGuildWarsMonsterStarPoint(std::int32_t memberCount)
{
    const auto war = WarOf(memberCount);
    return war ? war->MonsterStarPoint : 0;
}

std::int32_t GetGuildWarsPveGetStarPoint(std::int64_t totalDamage, std::int64_t matchGuildTotalDamage, std::int32_t memberCount)
{
    const std::int32_t mostStars = GetGuildWarsMonsterStarPoint(memberCount);
    // Also keeps the divisions below valid: the combined damage is at least 1 and the number of
    // stars is not zero.
    if (totalDamage < 1 || mostStars < 1)
        return 0;

    // Added as unsigned numbers, since the sum of two large damages can exceed the signed range. A
    // negative damage of the other guild counts as 0.
    const auto combined = static_cast<std::uint64_t>(totalDamage) + std::max<std::int64_t>(matchGuildTotalDamage, 0);
    const float share = static_cast<float>(totalDamage) / static_cast<float>(combined);
    // With 20 stars at most, each one costs a share of 0.95 / 20 = 0.0475. Damage of 300 against
    // 100 is a share of 0.75, which gives 15.79 and so 15 stars. A share of 1 would give 21, hence
    // the cap at 20.
    const float sharePerStar = ShareForAllStars / static_cast<float>(mostStars);
    return std::min(Truncate(share / sharePerStar), mostStars);
}

std::int32_t GetGuildWarsPveGetStarPoint(const BRGuildWarsMatch& match)
{
    return GetGuildWarsPveGetStarPoint(match.PveTotalDamage, match.MatchGuildPveTotalDamage, match.PvpGroupCount);
}

std::vector<Ref<BRResourceInfo>> GetGuildWarsRewardList(std::int32_t rewardGroup)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    for (const auto& row : Tables().guildWarRewardGroup) {
        if (row->RewardGroup != rewardGroup)
            continue;
        if (row->ResourceType1 != ToInt(ResourceType::CashBoxReward)) {
            rewards.push_back(ResourceOf(row->ResourceType1, row->ResourceType2, row->value));
            continue;
        }
        // For a cash box, ResourceType2 is the id of the box, and its contents are listed in place
        // of the box itself.
        for (const auto& content : BMResource::GetCashBox(row->ResourceType2))
            rewards.push_back(content->ToBRResource());
    }
    return rewards;
}

std::vector<Ref<BRResourceInfo>> GetGuildWarsTotalRewardList(const BRGuildWarsMatch& match)
{
    const auto war = WarOf(match.PvpGroupCount);
    if (!war)
        return {};

    std::vector<Ref<BRResourceInfo>> total;
    AddRewards(total, war->StarRewardGroup, match.PvpTotalPoint);
    // A win pays the winner's star rewards on top of the normal ones, and the base reward once. At
    // 7 to 5 that is 7 rounds of each star group and one of the base group; at 5 to 5 only the 5
    // normal rounds remain, as a draw is not a win.
    if (match.PvpTotalPoint > match.MatchGuildPvpTotalPoint) {
        AddRewards(total, war->WinStarRewardGroup, match.PvpTotalPoint);
        AddRewards(total, war->WinBaseRewardGroup, 1);
    }
    return total;
}

} // namespace BMContents
