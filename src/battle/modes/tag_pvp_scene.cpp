/*
 * Fights one round of the player's match and records it. Start fetches the round's record and puts
 * the seed into it, the recording route adds heroes and steps, and EndRound adds the winner. While
 * the match is undecided the next round is loaded; once it is decided the whole match goes to the
 * server as one text. The reply opens the result, and closing that leads out of the scene.
 */
#include "base/records/arenas/br_arena_info.h"
#include "battle/core/control_step.h"
#include "battle/modes/arena_mode.h"
#include "battle/modes/tag_arena_record.h"
#include "battle/modes/tag_arena_round_scene.h"
#include "data/player/battles/battle_random.h"
#include "data/player/battles/tag_arena_rounds.h"
#include "data/player/player_state.h"
#include "data/player/records/arena_match_user.h"
#include "data/player/records/save_tag_arena_info_v2.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "framework/actions/arena_doors.h"
#include "framework/actions/notices.h"
#include "framework/popup_args/arenas.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/arenas.h"
#include "net/protocol/game/arenas.h"
#include "net/session/arean_result.h"
#include "net/session/request_guard.h"

namespace {

constexpr double SecondsAfterARound = 4;

} // namespace

// A round of the player's match. It plays itself and is recorded; the server hears only of the decided match.
class TagPvPScene : public TagArenaRoundScene {
public:
    FIELDS_OF(TagArenaRoundScene)

protected:
    void Start() override
    {
        // The record must be there before the base class starts, as CreateRoute and SeedRandom use
        // it. It keeps the seed so that a replay can start from the same random numbers.
        saveTagData = BMUserInfo::GetTagArenaSaveDataV2(BMUserInfo::GetTagArenaRound());
        saveTagData->randomSeed = BMUserInfo::GetPlayRandomSeed();
        ShowSkipCover(BMUserInfo::State().skipBattleTagPvp);
        TagArenaRoundScene::Start();
    }

    std::unique_ptr<BattleMode> CreateMode() override
    {
        return std::make_unique<ArenaMode>(ContentsType::TagArenaAttack, Opponent(), ContentsType::TagArenaDefense);
    }

    std::unique_ptr<StepRoute> CreateRoute() override { return std::make_unique<TagRecordingRoute>(saveTagData); }
    void SeedRandom() override { BMUserInfo::initPlayRand(saveTagData->randomSeed); }

    void Prepare() override
    {
        // Subscribed before any request goes out. One subscription is enough for a repeated
        // request too, as it waits for the first reply, whichever request that answers.
        GameServer::OnPlayTagArenaRewardAck().First().Subscribe(this,
                                                                [this](const Ref<AreanResult>& result) { ShowResult(*result); });
    }

    Sequence AskWhetherToSkip() override
    {
        co_await Seconds(SecondsToQuestion);
        // During the wait the battle may have ended or been skipped, and then there is nothing
        // left to ask.
        if (battle->checkGameEnd || battle->skipBattle || BMScene::isMoveScene())
            co_return;
        // Unlike a replay, the battle stands still while the question is open. Either answer
        // releases it below.
        pause.Hold();
        const auto question = ShowSkipQuestion([this] {
            SkipRestOfBattle(*battle);
            ShowSkipCover(true);
        });
        co_await Next(question->subjectYes.Merge(question->subjectNo));
        pause.Release();
        controls->UpdateSpeed(controls->speedPlayOn);
    }

    // After a new login only the request is repeated.
    void GameEnd() override
    {
        // The record has a value once the match is decided, even if its text is empty. A call
        // after that sends the same text again. Before that the first call starts EndRound, and
        // another during its wait does nothing, so a round is counted once.
        if (record)
            SendResult();
        else if (!std::exchange(isRoundCounted, true))
            RunWith(this, EndRound());
    }

private:
    Sequence EndRound()
    {
        BMUserInfo::State().tagArenaSkipAni = false;
        BMUserInfo::State().GetPlayRandLogList.clear();
        // Written before the match is turned into text, because the replay takes the winner from
        // here.
        saveTagData->winTeam = battle->dungeonClear;
        BMUserInfo::AddTagArenaRoundResult(battle->dungeonClear);
        ShowWins(BMUserInfo::GetTagArenaRound() + 1);
        (battle->dungeonClear == DungeonClear::Won ? roundWon : roundLost)->Show(true);
        // One that was skipped from its start has nothing to show.
        if (mapObject)
            LiftSkipCover();
        // Asked after this round's result has been added, so the round that decides the match
        // already counts.
        const bool goesOn = BMUserInfo::CheckTagArenaRoundResult() == DungeonClear::Undecided;
        // No request follows an undecided round, so its report is settled here. For a decided
        // match it stays open until ShowResult.
        if (goesOn)
            endReport.Answered();

        co_await Seconds(SecondsAfterARound);
        if (goesOn)
            co_return LoadNextRound();
        // A match that is too large gives an empty text. The result is sent all the same, only
        // without a record to replay.
        record = TagArenaRecord::ToText(*BMUserInfo::State().tagPlayDataV2);
        SendResult();
    }

    void SendResult()
    {
        // The winner is the one of the whole match, not of this round, and goes out with the power
        // of both sides.
        GameServer::PlayTagArenaRewardReq(Opponent()->brArenaInfo->iAccountID, BMUserInfo::CheckTagArenaRoundResult(),
                                          TagArenaTeams::PowerOf(PartyType::TagArenaAttack1),
                                          Opponent()->GetTotalPower(ContentsType::TagArenaDefense), TagArenaTeams::DungeonID,
                                          *record, "");
    }

    void ShowResult(const AreanResult& reply)
    {
        endReport.Answered();
        const auto result = Ref<PBTagArenaDungeonFinalResult>::Make();
        result->tagArenaReward = reply.reward;
        result->tagArenaFirstPlayReward = reply.isReceiveFirstPlayReward;
        result->callEnd.Subscribe(this, [this] { Leave(); });
        BMPopupBox::ShowPopupBox(result);
        // A round that was skipped from its start has no landscape yet.
        if (!mapObject)
            RunWith(this, LoadMap());
        // LoadMap isn't awaited, so the cover is lifted without waiting for the landscape to be
        // complete.
        LiftSkipCover();
        BMUserInfo::ShowWaitingRankUp();
    }

    // The lobby opens on the new standing; if that can't be had, on the old one.
    void Leave()
    {
        // The admission is listened for only if Send returns true.
        if (leaving.Send(this, [] { ArenaDoors::Ask(ArenaKind::TagArena); }, nullptr, BMScene::PreScene))
            ArenaDoors::OnAdmitted(ArenaKind::TagArena).First().Subscribe(this, BMScene::PreScene);
    }

    Ref<SaveTagArenaInfoV2> saveTagData;
    // Set by the first GameEnd and never reset, since the next round is a new scene.
    bool isRoundCounted = false;
    std::optional<std::string> record; // from the first report on
    BattlePause pause;
    RequestGuard leaving;
};
COMPONENT(TagPvPScene)
