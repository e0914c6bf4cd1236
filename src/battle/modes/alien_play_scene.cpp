/*
 * Runs a boss fight whose monsters share their HP with a server. The mode publishes the boss's
 * rages and the hits on enemies, and the scene subscribes to both when it creates the mode: a rage
 * shows a toast, a hit updates the score and may be sent at once. Replies bring back the monsters'
 * HP, which replaces the local values when no request is open any more. At the end the scene
 * reports the summed damage of the allied units and the turn reached.
 */
#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "base/records/dungeons/br_alien_mon_info.h"
#include "battle/core/battle_end.h"
#include "battle/core/battle_mode.h"
#include "battle/core/start_hp.h"
#include "battle/core/start_passives.h"
#include "battle/modes/dungeon_battle_scene.h"
#include "battle/units/base_play_unit.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/player_state.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/alien_dungeons.h"
#include "net/protocol/game/alien_dungeons.h"
#include "net/session/alien_dungeon_result.h"
#include "net/session/br_net_game_server.h"
#include "widgets/small/score_animation_ui.h"

namespace {

constexpr std::int32_t BattleOverText = 9732;
constexpr std::int32_t BossGrowsText = 9733;

constexpr std::int32_t RageTurn = 10;
constexpr std::int32_t TurnsBetweenRages = 3;
constexpr std::int32_t FirstRagePassive = 2;
constexpr std::int32_t LaterRagePassive = 3;

// What the monsters gain as that turn begins.
std::optional<std::int32_t> RageOf(std::int32_t turn)
{
    // Turn 10 gives the first passive, then turns 12, 15, 18 and so on give the later one. Turn 9
    // is a multiple of three too, but comes too early.
    if (turn == RageTurn)
        return FirstRagePassive;
    if (turn > RageTurn && turn % TurnsBetweenRages == 0)
        return LaterRagePassive;
    return std::nullopt;
}

class AlienMode : public BattleMode {
public:
    struct Hit {
        EUnitPosition position = EUnitPosition::None;
        std::int32_t damage = 0; // below 0 for healing
    };

    AlienMode() : BattleMode(ContentsType::AlienNomalDungeon) {}

    void CreatePlayUnit(BasePlayUnit& unit) override { StartHP::Alien(unit); }

    bool RM_NextTurnBegin(Battle& battle, NextTrunSync& turn) override
    {
        const auto rage = RageOf(battle.currentTurn);
        // Without a rage, or past the turn limit, the base mode decides how the turn goes on. A
        // rage turn doesn't ask it and always continues.
        if (!rage || IsPastTurnLimit(battle))
            return BattleMode::RM_NextTurnBegin(battle, turn);
        // The turn loop calls this before it fires the passives of the turn's beginning, so the
        // new ones are in place by then.
        if (const auto passive = BMUnit::GetPassive(*rage))
            for (const auto& unit : battle.unitScriptList)
                if (!unit->IsAlly())
                    UsePassive(battle, *unit, *passive);
        OnRage.Publish();
        return true;
    }

    void OnChangeHP(Battle&, BasePlayUnit& unit, std::int32_t changeHP) override
    {
        // Damage is published as a positive number: a change of -250 becomes 250, a heal of 100
        // becomes -100. Widened first, because the lowest 32-bit value has no positive
        // counterpart.
        if (unit.IsEnermy())
            OnHit.Publish({unit.position, Saturate32(-std::int64_t{changeHP})});
    }

    Subject<> OnRage;
    Subject<Hit> OnHit;
};

} // namespace

// A boss that several players wear down together. The server keeps its HP, and hears of each hit; of a world boss only the sum.
class AlienPlayScene : public DungeonBattleScene {
public:
    Link<ScoreAnimationUI> score;
    FIELDS_OF(DungeonBattleScene, score)

protected:
    std::unique_ptr<BattleMode> CreateMode() override
    {
        // A reference, so a newer record also replaces the selected one in the player's state, and
        // the ids below are read from whichever record remains.
        auto& boss = BMUserInfo::State().selectAlienInfo;
        // Others may have wounded it since it was selected.
        if (const auto latest = BMUserInfo::GetAlienDungeonInfo(boss->UID, boss->AccountID))
            boss = latest;
        alienDungeonUID = boss->UID;
        createAccountID = boss->AccountID;

        auto mode = std::make_unique<AlienMode>();
        mode->OnRage.Subscribe(this, [] { BMPopupBox::ShowToast(BMString::GetString(BossGrowsText)); });
        mode->OnHit.Subscribe(this, [this](const AlienMode::Hit& hit) { Report(hit); });
        return mode;
    }

    Stream<Rewards> OnEndReply() const override
    {
        return GameServer::OnAlienDungeonEndAck().Select([](const auto& result) { return result->reward; });
    }

    void Prepare() override
    {
        DungeonBattleScene::Prepare();
        auto& session = BRNetGameServer::Instance();
        // A reply knows nothing of the hits that are still on their way, so only the last one tells how the boss stands.
        GameServer::OnAlienDungeonAttackAck().Subscribe(this, [this](const Ref<BRAlienDungeonInfo>& boss) {
            // After three hits the first two replies only lower the count; the third brings it to
            // 0 and sets the HP.
            if (--hitsUnderWay == 0)
                TakeSharedHP(*boss);
        });
        session.OnRequestFailed().Subscribe(this, [this](const FailedRequest& failed) {
            // A failed hit has to be counted off as well, or the count would never come back to 0
            // and no later reply would be used. The failure itself carries no HP, so the bars stay
            // as they are.
            if (failed.requestID == GameServerC2S::Common::Rmi_AlienDungeonAttackReq)
                --hitsUnderWay;
        });
    }

    void GameEnd() override
    {
        GameServer::AlienDungeonEndReq(createAccountID, alienDungeonUID, battle->dungeonID, DamageDealt(),
                                       fmt::format("turn {}", battle->currentTurn));
    }

    void SetUpResult(PBDungeonResult& result) override
    {
        result.dungeonName = BMString::GetString(BattleOverText);
        // Shown as cleared however the fight went, with neither a next stage nor a retry on offer.
        // The way back is the subscription below.
        result.clear = true;
        result.nextStageVisible = result.retryVisible = result.endPreScene = false;
        result.callEnd.Subscribe(this, [] { BMScene::PreScene(); });
    }

private:
    std::int32_t DamageDealt() const
    {
        // Each unit's damage loses its fraction before it is added, so 10.7 and 20.7 make 30. The
        // sum is kept in 64 bits and limited only at the end.
        std::int64_t sum = 0;
        for (const auto& unit : battle->unitScriptList)
            if (unit->IsAlly())
                sum += Truncate(unit->dealmeta.attack);
        return Saturate32(sum);
    }

    // After a fight that was given up in the middle of an action, the rest of its hits counts for nobody.
    void Report(const AlienMode::Hit& hit)
    {
        // The score is taken anew from the units' totals instead of adding up hits, and it also
        // moves when the hit itself is not reported.
        score->SetTargetScore(DamageDealt());
        if (battle->IsAlienWorldBoss() || endReport.IsSent())
            return;
        // Counted before the request goes out, so that its reply can't be counted off first.
        ++hitsUnderWay;
        GameServer::AlienDungeonAttackReq(createAccountID, alienDungeonUID, ToInt(hit.position), hit.damage);
    }

    // A late reply doesn't refill the bar of a monster that has fallen here.
    void TakeSharedHP(const BRAlienDungeonInfo& boss)
    {
        for (const auto& monster : boss.vecMonInfo) {
            const auto unit = battle->GetUnit(UnitTeam::Team2p, static_cast<EUnitPosition>(monster->Pos));
            // Records are matched to units by position. One without a unit on the field is
            // skipped.
            if (!unit || unit->isRealDie)
                continue;
            // Both values take the server's number, so that what is calculated next starts from
            // the same HP as the bar shows.
            unit->currentHP = unit->calcHP = static_cast<double>(monster->HP);
            unit->OnChangeHud.Publish(unit->teamType);
        }
    }

    // Set from the selected boss when the mode is created; together with the finder's id it names
    // the boss in every request, so no request may be sent earlier.
    std::int64_t alienDungeonUID = -1;
    std::int32_t createAccountID = -1; // the finder
    int hitsUnderWay = 0;
};
COMPONENT(AlienPlayScene)
