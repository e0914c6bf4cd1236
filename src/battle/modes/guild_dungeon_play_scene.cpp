/*
 * Plays one attempt at a guild's raid boss and sends the damage done. The mode adds up HP changes
 * of the enemy side and publishes two events: a hit moves the score on screen, and a new turn
 * makes the scene ask the server for the state of the raid. Two flags steer the end: isVoid, set
 * by Leave, keeps GameEnd from reporting, while isEndRefused, set when the server rejects the
 * report, changes the result. A void attempt goes back to the guild through ReturnToGuild and not
 * through the result popup.
 */
#include "base/records/guild/br_guild_member.h"
#include "base/records/guild/br_guild_raid.h"
#include "battle/core/battle_mode.h"
#include "battle/core/start_hp.h"
#include "battle/modes/damage_tally.h"
#include "battle/modes/dungeon_battle_scene.h"
#include "battle/units/base_play_unit.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/social/guild.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/guild.h"
#include "net/game_server/guild_raid.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/guild_raid.h"
#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"
#include "widgets/small/score_animation_ui.h"

namespace {

constexpr std::int32_t RaidMovedOnText = 25946;

constexpr std::int32_t ManaPerTurn = 3;
constexpr std::int32_t MostBlocks = 12;

class GuildRaidMode : public BattleMode {
public:
    GuildRaidMode() : BattleMode(ContentsType::GuildDungeon, ManaPerTurn) {}

    std::int32_t ControlChainMaxCount(UnitTeam) const override { return MostBlocks; }
    // The raid's boss may be a common monster elsewhere.
    void CreatePlayUnit(BasePlayUnit& unit) override
    {
        const auto& stage = unit.battle->currentDungeonData;
        // The |= keeps the mark of a unit that is a boss already. Without stage data nothing
        // changes.
        unit.isBoss |= stage && unit.unitInfo->ID == stage->areaMonsterID;
        StartHP::GuildDungeon(unit);
    }

    bool RM_NextTurnBegin(Battle& battle, NextTrunSync& turn) override
    {
        // Published before the common start of the turn, so the scene has asked about the raid, or
        // has begun to leave, when the turn goes on.
        OnTurnBegin.Publish();
        return BattleMode::RM_NextTurnBegin(battle, turn);
    }

    void OnChangeHP(Battle&, BasePlayUnit& unit, std::int32_t changeHP) override
    {
        if (!unit.IsEnermy())
            return;
        // Healing is taken off again: a change of -300 adds 300, and a later +50 leaves 250. The
        // conversion comes before the minus because the lowest 32-bit integer has no positive
        // counterpart.
        tally.Add(unit.position, -static_cast<double>(changeHP));
        OnHit.Publish();
    }

    DamageTally tally;
    Subject<> OnTurnBegin, OnHit;
};

} // namespace

// One attempt at the boss that all members of a guild wear down. Each turn asks how the raid stands: when another member has
// felled the boss, or the player is no longer in the guild, the attempt is void and reports nothing.
class GuildDungeonPlayScene : public DungeonBattleScene {
public:
    Link<ScoreAnimationUI> score;
    FIELDS_OF(DungeonBattleScene, score)

    void WinTest() override { WinAtOnce(); }

protected:
    std::unique_ptr<BattleMode> CreateMode() override
    {
        auto made = std::make_unique<GuildRaidMode>();
        // The raw pointer is taken before ownership goes to the caller. It is needed for the
        // tally, which the common mode does not have.
        mode = made.get();
        mode->OnTurnBegin.Subscribe(this, [this] { AskForRaid(); });
        // The whole total is passed at every hit, not the difference, so a missed update would do
        // no lasting harm.
        mode->OnHit.Subscribe(this, [this] { score->SetTargetScore(mode->tally.Total()); });
        return made;
    }

    void Prepare() override
    {
        DungeonBattleScene::Prepare();
        auto& session = BRNetGameServer::Instance();
        // The reply to AskForRaid. A different dungeon ID means that the guild has gone on to
        // another boss, even if the flag is not set.
        GameServer::OnGuildRaidSyncInfoAck().Subscribe(this, [this](const Ref<BRGuildRaid>& raid) {
            if (raid->ClearFlag == Cleared || raid->DungeonID != battle->dungeonID)
                Leave(BMString::GetString(RaidMovedOnText));
        });
        // Failures of other requests are ignored here, and so is an end request that failed
        // without an error from the server.
        session.OnRequestFailed().Subscribe(this, [this](const FailedRequest& request) {
            if (request.requestID != GameServerC2S::Common::Rmi_GuildRaidEndReq || !request.error)
                return;
            isEndRefused = true;
            // Only an accepted end tells the tickets that are left.
            if (BMUserInfo::IsInGuild())
                GameServer::GetGuildInfoReq();
        });
    }

    void GameEnd() override
    {
        if (!isVoid)
            GameServer::GuildRaidEndReq(battle->dungeonID, mode->tally.Report(), fmt::format("turn {}", battle->currentTurn),
                                        /*normal=*/0);
    }

    Sequence BeforeResult(Rewards) override
    {
        if (isEndRefused)
            co_await AwaitMessageRead();
    }

    void SetUpResult(PBDungeonResult& result) override
    {
        // The verdict of the battle does not matter: an attempt succeeds when its damage has been
        // accepted, also if all heroes fell.
        result.clear = !isEndRefused;
        // No retry from here, since another attempt depends on how the raid stands by then.
        result.nextStageVisible = result.retryVisible = false;
    }

private:
    static constexpr std::int32_t Cleared = 1;

    void AskForRaid()
    {
        if (isVoid)
            return;
        // Answered from the member's stored state, so an expelled player leaves without another
        // request.
        if (BMUserInfo::State().GuildMember->MemberState == ToInt(BRGuildMember::EMEMBER_STATE::GUILD_LEAVE))
            return Leave(BMString::GetString("guildRaid.expelled"_text));
        GameServer::GetGuildRaidSyncInfoReq(battle->dungeonID);
    }

    // An end that has been reported counts, whatever is heard after it.
    void Leave(std::string reason)
    {
        // The order matters. If the end has been sent, the exchange is not reached and isVoid
        // stays false. Otherwise it sets the flag and tells whether it was set before, so that
        // replies from several turns bring up one message.
        if (endReport.IsSent() || std::exchange(isVoid, true))
            return;
        BMPopupBox::ShowMessage(std::move(reason))->subjectConfirm.Subscribe(this, [this] { ReturnToGuild(); });
    }

    void ReturnToGuild()
    {
        // Captures nothing and is copied into the handlers below, which run after this method has
        // returned. The list of earlier scenes is cleared so that the way back does not lead into
        // the void attempt.
        const auto open = [](auto screen) {
            BMScene::LoadScene(screen, {.stack = false});
            BMScene::ClearPreSceneList();
        };
        if (!BMUserInfo::IsInGuild())
            return open(SceneType::EMenu);
        // The guild's data is fetched anew before the raid tab opens, since what is stored has
        // just proved out of date. If that fails, the hub opens and the player is not stuck.
        guildInfo.Send(
            this, [&] { GameServer::GetGuildInfoReq(); }, GameServer::OnGetGuildInfoAck(),
            [open] { open(Ref<SAGuildMain>::Make(GuildTab::Raid)); }, [open] { open(SceneType::EMenu); });
    }

    GuildRaidMode* mode = nullptr; // the battle's
    bool isVoid = false;
    bool isEndRefused = false;
    RequestGuard guildInfo;
};
COMPONENT(GuildDungeonPlayScene)
