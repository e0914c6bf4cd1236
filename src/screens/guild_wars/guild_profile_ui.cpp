#include "screens/guild_wars/guild_profile_ui.h"

#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "base/records/guild/br_guild_wars_rank.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/guild/guild_mark.h"

COMPONENT(GuildProfileUI)

namespace {

constexpr std::int32_t ByComputerText = 33308;

} // namespace

void GuildProfileUI::Init(const BRGuildBase& guild)
{
    Init(guild.MarkFlag, guild.MarkColorIndex, guild.Name, guild.UID);
    if (guildLevelText)
        guildLevelText->SetText(BMGuild::GetGuildLevel(guild.Contribution));
}

void GuildProfileUI::Init(const BRGuildWarsRank& rank)
{
    Init(rank.GuildMarkFlag, rank.GuildColorIndex, rank.GuildName, rank.GuildUID);
}

void GuildProfileUI::Init(const BRGuildWarsMatch& match)
{
    Init(match.MatchGuildMarkFlag, match.MatchGuildMarkColorIndex, match.MatchGuildName, match.MatchGuildUID);
}

void GuildProfileUI::Init(std::int32_t markFlag, std::int32_t markColor, const std::string& guild, std::int64_t guildUID)
{
    ShowGuildMark(markFlag, markColor, guildMarkImage, guildMarkColorIndexImage);
    const bool isMirror = BMUserInfo::State().GuildInfo->IsGuildWarsAI(guildUID);
    if (!guild.empty())
        guildName->SetText(isMirror ? guild + BMString::GetString(ByComputerText) : guild);
}
