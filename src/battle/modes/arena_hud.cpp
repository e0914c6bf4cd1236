/*
 * Fills the two headers of a battle's HUD and keeps their HP current. Each Init first names both
 * players, from the user's own state, an arena record or a guild war, then calls FollowHP. That
 * publishes both HP ratios once and again whenever a unit reports a change. If either header is
 * missing, Init does nothing.
 */
#include "battle/modes/arena_hud.h"

#include "base/records/arenas/br_arena_info.h"
#include "battle/core/battle.h"
#include "battle/scene/hud/hud_player_total_info.h"
#include "battle/units/base_play_unit.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/looks/skins.h"

COMPONENT(ArenaHud)

namespace {

void ShowPlayer(HudPlayerTotalInfo& header, const BRArenaInfo& player)
{
    header.InitPlayer(player.strNickname, BMUserInfo::GetUserRank(player.iExp), player.RepresentProfile,
                      BMUnit::GetSkinIndexBySkinID(player.SkinID));
}

} // namespace

void ArenaHud::Init(Link<Battle> battle, const BRArenaInfo& opponent)
{
    if (!controlTeam || !enermyTeam)
        return;
    ShowSelf();
    ShowPlayer(*enermyTeam, opponent);
    FollowHP(battle);
}

void ArenaHud::Init(Link<Battle> battle, const GuildWarsInfo& war)
{
    if (!controlTeam || !enermyTeam)
        return;
    ShowSelf();
    enermyTeam->InitPlayer(war.GetMatchUserName(), war.GetMatchUserRank(), war.GetMatchUserProfile(),
                           BMUnit::GetSkinIndexBySkinID(war.GetMatchUserSkinID()));
    FollowHP(battle);
}

void ArenaHud::Init(Link<Battle> battle, const BRArenaInfo& ally, const BRArenaInfo& opponent)
{
    if (!controlTeam || !enermyTeam)
        return;
    ShowPlayer(*controlTeam, ally);
    ShowPlayer(*enermyTeam, opponent);
    FollowHP(battle);
}

void ArenaHud::ShowSelf()
{
    const PlayerState& player = BMUserInfo::State();
    controlTeam->InitPlayer(player.NickName, BMUserInfo::GetUserRank(), player.ProfileID,
                            BMUserInfo::GetUnitSkinIndexFromID(player.ProfileID));
}

void ArenaHud::FollowHP(Link<Battle> battle)
{
    // The link is captured by value because the lambda lives on in the units' subscriptions after
    // this call.
    const auto showHP = [this, battle](TeamType side) {
        (side == TeamType::Ally ? controlTeam : enermyTeam)->chageTeamInfo.Publish(battle->GetHPRatio(side));
    };
    // Both sides are published up front, so that the headers need not wait for the first change.
    showHP(TeamType::Ally);
    showHP(TeamType::Enermy);
    // Only the units listed now are followed, which is why Init has to come after their creation.
    for (const auto& unit : battle->unitScriptList)
        unit->OnChangeHud.Subscribe(this, showHP);
}
