/*
 * Holds what both guild war battles need: handing out a guild's war buffs as passives, and leaving
 * the result. The buff functions are called from the modes while the battle is set up; the scene's
 * part begins when the result is closed. ReturnToWar then chooses between the war and the hub by
 * the season's stored status and the outcome of a refresh.
 */
#include "battle/modes/guild_wars_battle_scene.h"

#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "battle/units/base_play_unit.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild_buffs.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/guild_wars.h"
#include "net/protocol/game/guild_wars.h"

namespace {

constexpr std::int32_t WarIsOverText = 33188;

} // namespace

void GuildWarsBattle::GiveBuffs(const UnitList& units, const std::vector<std::int32_t>& buffs)
{
    for (const std::int32_t buff : buffs)
        if (const std::int32_t passive = BMGuild::GetGuildWarsBuffPassiveID(buff); passive != -1)
            for (const auto& unit : units)
                unit->bonusPassive.push_back(passive);
}

const std::vector<std::int32_t>& GuildWarsBattle::OwnBuffs()
{
    // The function returns a reference, so the empty list has to outlive the call. It serves a
    // guild that has no match at the moment.
    static const std::vector<std::int32_t> none;
    const auto& match = BMUserInfo::State().GuildInfo->GuildWarsMatch;
    return match ? match->vecBuffInfo : none;
}

void GuildWarsBattleScene::SetUpResult(PBDungeonResult& result)
{
    // The popup must not go back by itself: ReturnToWar may have to wait for a message or a reply
    // first.
    result.endPreScene = result.nextStageVisible = result.retryVisible = false;
    result.callEnd.Subscribe(this, [this] { ReturnToWar(); });
}

// The war may have ended during the battle: then its result waits behind the hub. Nothing else leads out of a finished battle, so
// the hub also follows a failed refresh.
void GuildWarsBattleScene::ReturnToWar()
{
    const auto openHub = [] { BMScene::LoadScene(SceneType::EMenu); };
    if (BMUserInfo::GetGuildWarsSeasonStatus() != GuildWarsSeasonType::War) {
        BMPopupBox::ShowMessage(BMString::GetString(WarIsOverText))->subjectConfirm.Subscribe(this, openHub);
        return;
    }
    // Going back waits for the reply, so that the war's screen opens with figures that include
    // this battle.
    refresh.Send(
        this, [&] { GameServer::CheckGuildWarsInfoReq(); }, GameServer::OnCheckGuildWarsInfoAck(), BMScene::PreScene, openHub);
}
