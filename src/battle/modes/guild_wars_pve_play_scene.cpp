/*
 * Plays a member's battle against the boss of a guild war and sends the damage as one number. The
 * mode gives the player's side the guild's buffs and adds up the boss's losses, while the scene
 * shows the running total and reports it at the end. The reply is turned into an empty list of
 * rewards, which lets the common flow after a battle run unchanged.
 */
#include "battle/core/battle_mode.h"
#include "battle/modes/damage_tally.h"
#include "battle/modes/guild_wars_battle_scene.h"
#include "battle/units/base_play_unit.h"
#include "framework/popup_args/dungeon_result.h"
#include "net/game_server/guild_wars.h"
#include "net/protocol/game/guild_wars.h"
#include "widgets/small/score_animation_ui.h"

namespace {

class GuildWarsPveMode : public BattleMode {
public:
    GuildWarsPveMode() : BattleMode(ContentsType::GuildWarsPve) {}

    std::int32_t ControlChainMaxCount(UnitTeam) const override { return GuildWarsBattle::MostBlocks; }
    void SetBonusPassive(Battle& battle) override
    {
        GuildWarsBattle::GiveBuffs(battle.GetTeamUnits(battle.myTeam), GuildWarsBattle::OwnBuffs());
    }

    // Only what the boss loses counts, and nothing that it regains.
    void OnChangeHP(Battle&, BasePlayUnit& unit, std::int32_t changeHP) override
    {
        // Losses of 500, then a gain of 200, leave the tally at 500. Monsters beside the boss add
        // nothing.
        if (!unit.IsEnermy() || !unit.isBoss || changeHP >= 0)
            return;
        // Converted before the sign is turned, as the lowest 32-bit integer cannot be negated.
        tally.Add(unit.position, -static_cast<double>(changeHP));
        OnHit.Publish();
    }

    DamageTally tally;
    Subject<> OnHit;
};

} // namespace

// A member's one battle against the boss of a guild war. Its damage counts for the guild, whoever is left standing.
class GuildWarsPvePlayScene : public GuildWarsBattleScene {
public:
    Link<ScoreAnimationUI> score;
    FIELDS_OF(GuildWarsBattleScene, score)

protected:
    std::unique_ptr<BattleMode> CreateMode() override
    {
        auto made = std::make_unique<GuildWarsPveMode>();
        // Kept before ownership passes to the caller, because GameEnd reads the tally through it.
        mode = made.get();
        mode->OnHit.Subscribe(this, [this] { score->SetTargetScore(mode->tally.Total()); });
        return made;
    }

    Stream<Rewards> OnEndReply() const override
    {
        // The number in the reply is not used, but the reply itself is needed: without it the
        // result would not open.
        return GameServer::OnPlayGuildWarsPveRewardAck().Select([](std::int32_t) { return Rewards(); });
    }

    // Who gives up has dealt nothing.
    void GameEnd() override
    {
        const bool isGivenUp = battle->dungeonClear == DungeonClear::GivenUp;
        // The tally is left as it is and 0 is sent in its place, so the score on screen may differ
        // from the report.
        GameServer::PlayGuildWarsPveRewardReq(isGivenUp ? 0 : mode->tally.LongTotal());
    }

    void SetUpResult(PBDungeonResult& result) override
    {
        GuildWarsBattleScene::SetUpResult(result);
        // Set after the base and after isBossStage has been worked out, so that one still follows
        // from the real verdict.
        result.clear = true;
    }

private:
    GuildWarsPveMode* mode = nullptr; // the battle's
};
COMPONENT(GuildWarsPvePlayScene)
