#pragma once

#include "base/enums/modes/contents_type.h"
#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct GuildBuffInfo;
struct GuildBuffScrollData;
struct GuildWarBuffInfo;

// The buffs that a guild buys, and those of guild wars. A kind of buff is named by its passive id.
namespace BMGuild {

// Every kind with its levels, in the order of the table.
Rows<GuildBuffScrollData> guildBuffInfo();
Ref<const GuildBuffInfo> GetGuildBuffInfo(std::int32_t buffUID);
Ref<const GuildBuffInfo> GetGuildBuffLevelInfo(std::int32_t passiveID, std::int32_t level);
Ref<const GuildBuffInfo> GetGuildBuffUIDInfo(std::int32_t passiveID, std::int32_t buffUID);
Ref<const GuildBuffInfo> GetGuildMinLevelBuffInfo(std::int32_t passiveID);
// The level that the player's guild has, or the lowest one if it has none yet; and the one that it can reach, none after the
// last.
Ref<const GuildBuffInfo> PresentBuffLevel(std::int32_t passiveID);
Ref<const GuildBuffInfo> NextBuffLevel(std::int32_t passiveID);

// Whether a kind works in the battles of that content.
bool CheckPassiveContents(std::int32_t passiveID, ContentsType type);
// The battle passives of the bought buffs that are in force and work in the selected content.
std::vector<std::int32_t> GetBuyBuff();

// How many of the war buffs a guild takes into a war.
inline constexpr std::size_t WarBuffsOfGuild = 2;
Rows<GuildWarBuffInfo> GetGuildWarsBuffList();
Ref<const GuildWarBuffInfo> GetGuildWarsBuffInfo(std::int32_t buffID);
// -1 for an unknown buff.
std::int32_t GetGuildWarsBuffPassiveID(std::int32_t buffID);
std::string GetGuildWarsbuffDesc(std::int32_t buffID);

} // namespace BMGuild
