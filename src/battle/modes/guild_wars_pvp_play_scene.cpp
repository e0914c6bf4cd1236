/*
 * Plays an attack on a member of the other guild. Both the defender's party and the other guild's
 * buffs are read from the war's data in the player's state, which therefore has to be loaded
 * before the scene opens. The mode builds on the arena's and replaces the source of the opposing
 * units, the buffs and the number of blocks. The scene sets up the arena's display and sends the
 * verdict, after which the common flow takes over.
 */
#include "base/play_unit_info.h"
#include "base/records/arenas/br_arena_info.h"
#include "battle/modes/arena_hud.h"
#include "battle/modes/arena_mode.h"
#include "battle/modes/guild_wars_battle_scene.h"
#include "battle/scene/hud/dungeon_turn_count_text_ui.h"
#include "battle/units/base_play_unit.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "data/player/records/arena_match_user.h"
#include "net/game_server/guild_wars.h"
#include "net/protocol/game/guild_wars.h"

namespace {

const GuildWarsInfo& War()
{
    // Dereferenced without a check, so the war's data must exist for as long as the battle does.
    return *BMUserInfo::State().guildWars;
}

// The defender as an opponent in the arena. His party comes from the war.
Ref<ArenaMatchUser> Defender()
{
    const auto defender = Ref<ArenaMatchUser>::Make();
    defender->brArenaInfo = Ref<BRArenaInfo>::Make();
    // The stats go in here because the arena's mode takes an opponent and knows nothing of a war.
    defender->brArenaInfo->vecAwakenStat = War().matchAwakenStat;
    return defender;
}

class GuildWarsPvpMode : public ArenaMode {
public:
    GuildWarsPvpMode() : ArenaMode(ContentsType::GuildWarsPvp, Defender()) {}

    std::int32_t ControlChainMaxCount(UnitTeam) const override { return GuildWarsBattle::MostBlocks; }

    std::vector<PlayUnitInfo> CreatePlayUnitInfoOtherTeam(Battle&, UnitTeam) override
    {
        std::vector<PlayUnitInfo> units;
        // The side is set on the new copy in the list, not on the unit in the war's data.
        for (const auto& unit : War().GetMatchUserPartyUnitInfo())
            units.emplace_back(*unit).team = UnitTeam::Team2p;
        return units;
    }

    void SetBonusPassive(Battle& battle) override
    {
        // The comparison with myTeam decides whose buffs a side gets. If the player is Team1p,
        // that side has the own guild's buffs and Team2p those of the other guild.
        for (const auto& team : {UnitTeam::Team1p, UnitTeam::Team2p})
            GuildWarsBattle::GiveBuffs(battle.GetTeamUnits(team),
                                       team == battle.myTeam ? GuildWarsBattle::OwnBuffs() : War().GetGuildBuff());
    }
};

} // namespace

// An attack on a defence party of the other guild, which the computer plays.
class GuildWarsPvpPlayScene : public GuildWarsBattleScene {
public:
    Link<ArenaHud> arenaHud;
    FIELDS_OF(GuildWarsBattleScene, arenaHud)

    void TestEnd() { WinAtOnce(); }
    METHODS(TestEnd)

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<GuildWarsPvpMode>(); }

    // The numbers of the battle before go on.
    void SeedRandom() override {}

    // The turns stand below the two players, as in the arenas.
    void InitHUD() override
    {
        arenaHud->Init(battle.get(), War());
        // The position has to be replaced before the update that follows, which would otherwise
        // work with the old one.
        textTurn->defaultPosition = textTurn->pvpPosition;
        textTurn->UpdateUI();
    }

    Stream<Rewards> OnEndReply() const override
    {
        // An empty list stands in for the rewards, and the reply's number is dropped. The reply
        // still starts the way to the result.
        return GameServer::OnPlayGuildWarsPvpRewardAck().Select([](std::int32_t) { return Rewards(); });
    }

    // The verdict goes out as it is, so the server can tell giving up from a defeat.
    void GameEnd() override { GameServer::PlayGuildWarsPvpRewardReq(War().GetMatchUserAccountID(), battle->dungeonClear); }
};
COMPONENT(GuildWarsPvpPlayScene)
