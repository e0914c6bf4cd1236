/*
 * Keeps the guild's raids in GuildInfo and reads monsters and their HP from them. The phase of a
 * guild war is not stored: it follows from whether the season's number is odd and whether the
 * clock lies within its dates. A match record tells whether the guild has applied. The last method
 * belongs to BRGuild but consults the player state, because what it shows of a defence slot
 * depends on whether the current war is against an AI.
 */
#include "data/player/battles/guild_battles.h"

#include "base/enums/modes/season_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_season_value.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_raid.h"
#include "base/records/guild/br_guild_raid_monster_hp.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "base/records/guild/br_guild_wars_pvp_index.h"
#include "base/records/guild/br_guild_wars_unit.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/rules/guild/guild_raid.h"

namespace BMUserInfo {

namespace {

Ref<BRGuildRaidMonsterHP> RaidMonster(std::int32_t dungeonID, EUnitPosition position)
{
    for (const auto& raid : State().GuildInfo->vecRaid)
        if (raid->DungeonID == dungeonID)
            if (const auto monster = FindBy(raid->vecMonInfo, &BRGuildRaidMonsterHP::Position, ToInt(position)))
                return monster;
    return nullptr;
}

} // namespace

void AddGuildRaid(const std::vector<Ref<BRGuildRaid>>& raids)
{
    State().GuildInfo->vecRaid = raids;
}

void AddGuildRaid(const Ref<BRGuildRaid>& raid)
{
    ReplaceAsLast(State().GuildInfo->vecRaid, raid, &BRGuildRaid::DungeonID);
}

Ref<BRGuildRaid> GetGuildRaidInfo(GuildRaidDifficultyType type)
{
    // The difficulty is not read from the raid but derived from its DungeonID through the rules.
    const auto difficulty = [](const BRGuildRaid& raid) { return BMContents::GetGuildRadeGradeType(raid.DungeonID); };
    return FindBy(State().GuildInfo->vecRaid, difficulty, type);
}

std::int64_t GetGuildDungeonMonsterTotalHP(const Ref<BRGuildRaid>& raid)
{
    return raid ? SumOf(raid->vecMonInfo, &BRGuildRaidMonsterHP::InitHP) : 0;
}

std::int64_t GetGuildDungeonMonsterCurrentHPAll(const Ref<BRGuildRaid>& raid)
{
    return raid ? SumOf(raid->vecMonInfo, &BRGuildRaidMonsterHP::HP) : 0;
}

std::int64_t GetCurrentGuildDungeonMonsterHP(std::int32_t dungeonID, EUnitPosition position)
{
    const auto monster = RaidMonster(dungeonID, position);
    return monster ? monster->HP : 0;
}

std::int64_t GetCurrentGuildDungeonMonsterMaxHP(std::int32_t dungeonID, EUnitPosition position)
{
    const auto monster = RaidMonster(dungeonID, position);
    // Falls back to 0, so a caller that divides by it must check first.
    return monster ? monster->InitHP : 0;
}

GuildWarsSeasonType GetGuildWarsSeasonStatus()
{
    const auto season = GetBRSeasonValue(SeasonType::GuildWars);
    return season ? GetGuildWarsSeasonStatus(*season, GetTime()) : GuildWarsSeasonType::Wait;
}

GuildWarsSeasonType GetGuildWarsSeasonStatus(const BRSeasonValue& season, DateTime now)
{
    // Both ends are left out: exactly at the start or the end, now counts as outside.
    const bool inside = season.tmStartDate < now && now < season.tmEndDate;
    // Season 7 gives Apply inside its dates and Wait outside; season 8 gives War inside and Search
    // outside. Comparing with 0 also catches negative odd numbers, whose remainder is -1.
    if (season.iSeasonValue % 2 != 0)
        return inside ? GuildWarsSeasonType::Apply : GuildWarsSeasonType::Wait;
    return inside ? GuildWarsSeasonType::War : GuildWarsSeasonType::Search;
}

bool IsGuildWarsApplied()
{
    const auto& match = State().GuildInfo->GuildWarsMatch;
    const auto season = GetBRSeasonValue(SeasonType::GuildWars);
    // A match for season 8 counts during seasons 7 and 8, but no longer in 9. A match season of -1
    // never counts, whatever the current season.
    return match && season && match->Season != -1 && match->Season >= season->iSeasonValue;
}

bool IsGuildWarsUsedUnit(std::int64_t unitID)
{
    return FindBy(State().guildWarsUnit, &BRGuildWarsUnit::UnitID, unitID) != nullptr;
}

} // namespace BMUserInfo

Ref<BRGuildWarsPvpIndex> BRGuild::GetPvpIndexInfo(std::int32_t index) const
{
    constexpr std::int32_t AttacksOfMirror = 3;
    const auto slot = FindBy(vecGuildWarsPvpIndex, &BRGuildWarsPvpIndex::Index, index);
    if (!slot || !BMUserInfo::State().guildWars->IsAI())
        return slot;
    // The changes below are for show, so they go to a clone and the guild's own slot keeps its
    // values.
    const auto shown = slot->Clone();
    shown->DefenseParty1Attack = AttacksOfMirror;
    shown->DefenseParty2Attack = 0;
    // The slot's own player is entered as the attacker of its first party, so the slot looks as if
    // its owner had fought it.
    shown->DefenseParty1AttackProfile = slot->UserRepresentProfile;
    shown->DefenseParty1AttackNickName = slot->NickName;
    return shown;
}
