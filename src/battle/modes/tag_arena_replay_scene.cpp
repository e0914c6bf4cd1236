/*
 * Plays one round of a recorded match again. Start takes the log from the player's state, has its
 * text read and checked, and picks the round by the current round number. The mode then builds the
 * heroes from the record, the route supplies the recorded steps, and the recorded seed sets the
 * random numbers. The end of the battle or a skip leads to EndRound, which counts the recorded
 * winner and goes on to the next round, or back after the last.
 */
#include "base/play_unit_info.h"
#include "base/records/arenas/br_arena_battle_log.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_play_game_packet.h"
#include "battle/core/battle_mode.h"
#include "battle/core/unit_loading.h"
#include "battle/modes/tag_arena_record.h"
#include "battle/modes/tag_arena_round_scene.h"
#include "battle/scene/panel/play_control_pannel2.h"
#include "battle/steps/replay_route.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/battle_random.h"
#include "data/player/battles/tag_arena_rounds.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/records/save_tag_arena_info_v2.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/items/common_item_info.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"

namespace {

constexpr std::int32_t NoReplayText = 8504;

constexpr double SecondsAfterARound = 2;

// The recorded heroes only have to look right: their state comes with the first step.
class TagReplayMode : public BattleMode {
public:
    explicit TagReplayMode(Ref<const SaveTagArenaInfoV2> round)
        : BattleMode(ContentsType::TagArenaReplay), round(std::move(round))
    {
    }

    // Both sides stand in the same list of the record, so the team alone tells them apart.
    std::vector<PlayUnitInfo> CreatePlayUnitInfoMyTeam(Battle& battle, UnitTeam team) override
    {
        return CreatePlayUnitInfoOtherTeam(battle, team);
    }

    std::vector<PlayUnitInfo> CreatePlayUnitInfoOtherTeam(Battle&, UnitTeam team) override
    {
        std::vector<PlayUnitInfo> units;
        for (const auto& unit : round->saveUnit)
            if (unit->team == ToInt(team))
                units.push_back({.team = team, .pos = static_cast<EUnitPosition>(unit->position), .unitInfo = HeroOf(*unit)});
        return units;
    }

private:
    // Both looks are item IDs. One that is 0 or less, or that has no item, is left out, and the
    // hero appears without it.
    static Ref<BRUnitInfoAndItem> HeroOf(const SaveUnitInfoV2& unit)
    {
        std::vector<Ref<CommonItemInfo>> looks;
        for (const std::int32_t itemID : {unit.skinType, unit.skinID})
            if (const auto item = itemID > 0 ? CommonItemInfo::GetCopyInfo(itemID) : nullptr)
                looks.push_back(item);
        return NPCUnitCreate(unit.unitID, unit.unitLevel, /*tier=*/1, /*grade=*/1, unit.currentRareness, std::move(looks));
    }

    const Ref<const SaveTagArenaInfoV2> round;
};

BRArenaInfo Player(std::string nickname, std::int64_t exp, std::int32_t profileID, std::int32_t skinID)
{
    BRArenaInfo player;
    player.strNickname = std::move(nickname);
    player.iExp = exp;
    player.RepresentProfile = profileID;
    player.SkinID = skinID;
    return player;
}

} // namespace

// A round of a match from the battle log, as its attacker has recorded it. Nothing is computed, and nothing is sent.
class TagArenaReplayScene : public TagArenaRoundScene {
public:
    FIELDS_OF(TagArenaRoundScene)

protected:
    void Start() override
    {
        // TagPvPScene covers a round while this flag is set; a replay starts without it.
        BMUserInfo::State().skipBattleTagPvp = false;
        log = BMUserInfo::State().tagArenaBattleLog;
        const auto match = log ? TagArenaRecord::FromText(log->strPlayRecordInfo) : nullptr;
        // Rounds count from 0, so a match of two rounds allows 0 and 1. A refusal returns before
        // the base class starts, since the methods below need a round.
        if (!match || BMUserInfo::GetTagArenaRound() >= std::ssize(match->saveData))
            return Refuse();
        // Must be set before the base class starts: CreateMode, CreateRoute and SeedRandom read
        // it.
        tagPlayRoundData = match->saveData[BMUserInfo::GetTagArenaRound()];
        // Compares with the last round that was recorded, which may come before
        // TagArenaTeams::Count is reached.
        isLastRound = tagPlayRoundData == match->saveData.back();
        TagArenaRoundScene::Start();
    }

    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<TagReplayMode>(tagPlayRoundData); }

    std::unique_ptr<StepRoute> CreateRoute() override
    {
        return std::make_unique<ReplayRoute>(TagArenaRecord::StepsOf(*tagPlayRoundData));
    }

    void SeedRandom() override { BMUserInfo::initPlayRand(tagPlayRoundData->randomSeed); }
    // The steps come from the record, so there is nothing to choose on the panel.
    void Prepare() override { pannel->Object()->Show(false); }

    void InitHUD() override
    {
        // The names and profiles come from the log entry, as the record holds only heroes and
        // steps.
        arenaHud->Init(
            battle.get(), Player(log->strAttackUserNickName, log->iAttackUserExp, log->iAttackUserUnitID, log->AttackUserSkinID),
            Player(log->strDefenseUserNickName, log->iDefenseUserExp, log->iDefenseUserUnitID, log->DefenseUserSkinID));
    }

    // The replay goes on meanwhile.
    Sequence AskWhetherToSkip() override
    {
        co_await Seconds(SecondsToQuestion);
        // The round may have ended during the wait, or the scene may already be changing.
        if (!battle || isRoundOver || BMScene::isMoveScene())
            co_return;
        // A yes in the last round leaves at once, without counting it. In an earlier one it ends
        // the round just as its last step would. The cast gives both branches the type void.
        const auto question = ShowSkipQuestion([this] { isLastRound ? BMScene::PreScene() : void(RunWith(this, EndRound())); });
        // Waiting for either answer keeps the sequence running, and as long as it runs Puase opens
        // no second question.
        co_await Next(question->subjectYes.Merge(question->subjectNo));
    }

    void GameEnd() override
    {
        // A replay sends no report, so there is no reply to wait for.
        endReport.Answered();
        BMUnit::SetCurrentGameSpeed(1);
        RunWith(this, EndRound());
    }

private:
    // The base class hasn't started here, so the parts that it would have filled are hidden.
    // Confirming the message leads back to the previous scene.
    void Refuse()
    {
        for (const auto& part : {rootBossUi->Parent(), stageIndexText->Object()->Parent()})
            part->Show(false);
        SetBackPressKey();
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_Error");
        BMPopupBox::ShowMessage(BMString::GetString(NoReplayText))->subjectConfirm.Subscribe(this, [] { BMScene::PreScene(); });
    }

    // By its end or by a skip, whichever comes first.
    Sequence EndRound()
    {
        // A yes can still come during the wait after the round's end. The second call stops here,
        // so the result isn't counted twice.
        if (std::exchange(isRoundOver, true))
            co_return;
        BMUserInfo::State().GetPlayRandLogList.clear();
        BMUserInfo::AddTagArenaRoundResult(tagPlayRoundData->winTeam);
        // The current round is counted already, but its number starts at 0: in round 1 the markers
        // cover two rounds.
        ShowWins(BMUserInfo::GetTagArenaRound() + 1);
        co_await Seconds(SecondsAfterARound);
        isLastRound ? BMScene::PreScene() : LoadNextRound();
    }

    Ref<const BRArenaBattleLog> log;
    Ref<SaveTagArenaInfoV2> tagPlayRoundData;
    bool isLastRound = false;
    bool isRoundOver = false;
};
COMPONENT(TagArenaReplayScene)
