/*
 * Looks up guild buffs and guild war buffs and joins them with what the player's guild owns.
 * Ordinary buffs are grouped by passive id, each group holding the rows of its levels, and most
 * searches go through LevelsOf. PresentBuffLevel and NextBuffLevel combine those rows with the
 * owned level from BMUserInfo. Guild war buffs are a flat table and lead on to a passive, which
 * supplies their description.
 */
#include "data/rules/guild/guild_buffs.h"

#include "base/enums/modes/contents_type.h"
#include "base/records/guild/br_guild_buff.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/guild_rows.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/social/guild.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/guild/guild_tables.h"
#include "data/rules/heroes/passives.h"
#include "engine/core/enum.h"

namespace BMGuild {

namespace {

// Levels from here on are never offered as a kind's first one.
constexpr std::int32_t BuffLevelLimit = 1'000'000;

Rows<GuildBuffInfo> LevelsOf(std::int32_t passiveID)
{
    const auto kind = Tables().guildBuffInfo.Get(passiveID);
    // An unknown kind gives an empty list, so the searches built on it simply find nothing.
    if (!kind)
        return {};
    return kind->list;
}

} // namespace

Rows<GuildBuffScrollData> guildBuffInfo()
{
    return Tables().guildBuffInfo.Values();
}

Ref<const GuildBuffInfo> GetGuildBuffInfo(std::int32_t buffUID)
{
    // The uid alone does not tell its kind, so the kinds are tried in turn. With a known passive
    // id, GetGuildBuffUIDInfo searches just one.
    for (const auto& [passiveID, kind] : Tables().guildBuffInfo)
        if (auto buff = GetGuildBuffUIDInfo(passiveID, buffUID))
            return buff;
    return {};
}

Ref<const GuildBuffInfo> GetGuildBuffLevelInfo(std::int32_t passiveID, std::int32_t level)
{
    return FindBy(LevelsOf(passiveID), &GuildBuffInfo::BuffLevel, level);
}

Ref<const GuildBuffInfo> GetGuildBuffUIDInfo(std::int32_t passiveID, std::int32_t buffUID)
{
    return FindBy(LevelsOf(passiveID), &GuildBuffInfo::BuffUID, buffUID);
}

Ref<const GuildBuffInfo> GetGuildMinLevelBuffInfo(std::int32_t passiveID)
{
    Ref<const GuildBuffInfo> lowest;
    // The rows may be in any order. Of equal levels the first one stays, and a kind whose levels
    // all reach the limit gives no row.
    for (const auto& buff : LevelsOf(passiveID))
        if (buff->BuffLevel < (lowest ? lowest->BuffLevel : BuffLevelLimit))
            lowest = buff;
    return lowest;
}

Ref<const GuildBuffInfo> PresentBuffLevel(std::int32_t passiveID)
{
    const auto owned = BMUserInfo::GetGuildTopLevelBuff(passiveID);
    // A kind that is not owned is represented by its lowest level. An owned uid that the table
    // lacks gives null.
    return owned ? GetGuildBuffUIDInfo(passiveID, owned->BuffUID) : GetGuildMinLevelBuffInfo(passiveID);
}

Ref<const GuildBuffInfo> NextBuffLevel(std::int32_t passiveID)
{
    const auto present = PresentBuffLevel(passiveID);
    const bool isOwned = present && BMUserInfo::GetGuildTopLevelBuff(passiveID);
    return isOwned ? GetGuildBuffLevelInfo(passiveID, present->BuffLevel + 1) : present;
}

bool CheckPassiveContents(std::int32_t passiveID, ContentsType type)
{
    // One row allows one passive in one mode, so a passive with no row works in none.
    return std::ranges::any_of(Tables().guildBuffContents,
                               [&](const auto& row) { return row->passiveID == passiveID && row->modeID == ToInt(type); });
}

std::vector<std::int32_t> GetBuyBuff()
{
    std::vector<std::int32_t> passives;
    for (const auto& bought : BMUserInfo::GetBuyGuildBuffList()) {
        // Keeps only the buffs that apply to the contents selected at the moment, so the result
        // changes with that selection.
        if (!CheckPassiveContents(bought->PassiveID, BMUserInfo::State().SelectContents))
            continue;
        const auto buff = GetGuildBuffUIDInfo(bought->PassiveID, bought->BuffUID);
        // -1 means that the level has no passive for this use.
        if (buff && buff->pvePassiveID != -1)
            passives.push_back(buff->pvePassiveID);
    }
    return passives;
}

Rows<GuildWarBuffInfo> GetGuildWarsBuffList()
{
    return Tables().guildWarBuffInfo;
}

Ref<const GuildWarBuffInfo> GetGuildWarsBuffInfo(std::int32_t buffID)
{
    const auto buff = FindBy(Tables().guildWarBuffInfo, &GuildWarBuffInfo::BuffID, buffID);
    return Expected(buff, "GuildWarBuffInfo", buffID);
}

std::int32_t GetGuildWarsBuffPassiveID(std::int32_t buffID)
{
    const auto buff = GetGuildWarsBuffInfo(buffID);
    return buff ? buff->PassiveID : -1;
}

std::string GetGuildWarsbuffDesc(std::int32_t buffID)
{
    const auto buff = GetGuildWarsBuffInfo(buffID);
    if (!buff)
        return {};
    // The description belongs to the passive, not to the buff row. If either of the two is
    // missing, the text is empty.
    const auto passive = Expected(BMUnit::GetPassiveInfo(buff->PassiveID), "SkillPassiveInfo", buff->PassiveID);
    return passive ? BMString::GetString(passive->DescID) : std::string();
}

} // namespace BMGuild
