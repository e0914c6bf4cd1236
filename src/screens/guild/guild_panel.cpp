/*
 * Keeps the head that the guild's tabs share and decides when a tab draws and asks for its data.
 * Start sees to both the first time; from then on Shown does.
 */
#include "screens/guild/guild_panel.h"

#include "base/records/guild/br_guild.h"
#include "content/rows/guild_rows.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/guild/guild_drawn.h"
#include "widgets/guild/guild_mark.h"
#include "widgets/small/level_progress.h"

void ShowGuildExp(Link<Image> bar, Link<BCTMPro> label)
{
    const std::int32_t exp = BMUserInfo::State().GuildInfo->Contribution;
    const auto level = BMGuild::GetGuildLevelInfo(exp);
    const std::int32_t reached = level ? level->NeedExp : 0;
    // Both numbers count from the start of the level: with 1500 in all, a level from 1000 and the
    // next at 3000, the bar shows 500 of 2000.
    ShowLevelProgress(*label, *bar, exp - reached, BMGuild::GetNextGuildLevelUpExp(exp) - reached);
}

void GuildPanel::Start()
{
    KeepGuildDrawn(this, [this] {
        if (IsShown())
            DrawGuild();
    });
    hasStarted = true;
    Opened();
}

void GuildPanel::Shown()
{
    // Before Start the controls aren't wired, and Start calls Opened itself.
    if (!hasStarted)
        return;
    DrawGuild();
    Opened();
}

void GuildPanel::DrawGuild()
{
    const auto& guild = *BMUserInfo::State().GuildInfo;
    ShowGuildMark(guild, guildMarkImage, guildMarkColorIndexImage);
    guildLevelText->SetText(BMGuild::GetGuildLevel(guild.Contribution));
    guildNameText->SetText(guild.Name);
    ShowGuildExp(guildLevelProgress, guildExpText);
}
