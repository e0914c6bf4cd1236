/*
 * Extends the raid scene with goals counted in fallen enemies, a way to leave while the fight goes
 * on, and a retry from the result. Which question the player gets depends on comparing the enemies
 * fallen so far with the counts that WorldRaidMode::KillsToEnd gives for a wave. The questions run
 * as sequences in the one slot `asking`, which Puase fills and BeforeResult stops. A yes ends in
 * EndByChoice with either Won or GivenUp. As kills keep coming in meanwhile, the counts are read
 * anew at each decision and not stored.
 */
#include "battle/core/battle_end.h"
#include "battle/core/play_base_team.h"
#include "battle/modes/raid_battle_scene.h"
#include "battle/modes/world_raid_mode.h"
#include "battle/scene/hud/arg_game_object.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/world_raid.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/scene/scene_object.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"

namespace {

constexpr std::int32_t AllRewardsEarnedText = 42179;
constexpr std::int32_t LeaveWithAllText = 42183;
constexpr std::int32_t LeaveWithNothingText = 42180;
constexpr std::int32_t LeaveWithSomeText = 42197;
constexpr std::int32_t GiveUpButtonText = 42195;
constexpr std::int32_t TakeRewardsButtonText = 42196;

// The message is repeated until so many more have fallen.
constexpr std::int32_t KillsPastLastGoal = 5;

} // namespace

// A world raid that the player fights alone. The last group's boss guards a gate, which stands open in the last wave.
class WorldSoloRaidScene : public RaidBattleScene {
public:
    FIELDS_OF(RaidBattleScene)

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<WorldRaidMode>(); }

    Sequence LoadMap() override
    {
        // The base has to finish first, because mapObject is looked at only after it. Without a
        // map, or without an ArgGameObject below it, the gate stays null.
        co_await RaidBattleScene::LoadMap();
        const auto gate = mapObject ? mapObject->GetBelow<ArgGameObject>() : nullptr;
        gameObjectHellGate = gate ? gate->arg : nullptr;
    }

    Sequence NextWaveAni(std::int32_t wave, bool isBoss) override
    {
        // This comes before the base's wave motion is awaited, so the gate is already there while
        // the motion plays. In other groups and earlier waves it is left as it is.
        if (Raid().groupID == BMContents::EndlessRaidGroup && wave == LastWave())
            ShowPart(gameObjectHellGate, true);
        co_await RaidBattleScene::NextWaveAni(wave, isBoss);
    }

    void NextTurnView() override
    {
        // Without a goal LastGoal() is -1, and `past` would be the count plus one, so the goal
        // itself is tested too. With a last goal of 40 the toast comes on turns with 40 to 45
        // fallen, and no longer from 46 on.
        const std::int32_t past = battle->GetEnemyDieCount() - LastGoal();
        if (LastGoal() >= 0 && past >= 0 && past <= KillsPastLastGoal)
            BMPopupBox::ShowToast(BMString::GetString(AllRewardsEarnedText));
    }

    void Puase() override
    {
        // The slot runs through both the delay and the open question, so pressing again meanwhile
        // does not stack a second one.
        if (!asking.IsRunning())
            asking = RunWith(this, AskWhetherToLeave());
    }

    void GameEnd() override
    {
        std::int32_t blocks = 0;
        // Only the chain uses of allied teams are added up; teams of another type are passed over.
        for (const auto& team : battle->teamInfo)
            if (team->teamType == TeamType::Ally)
                blocks += team->realChainUseCount;
        SendEnd({}, battle->currentTurn, blocks, BMUserInfo::GetWorldRaidTotalPower());
    }

    // The battle may have ended under the question.
    Sequence BeforeResult(Rewards) override
    {
        // The sequence is stopped before the popups are closed, so that one still in its delay
        // cannot open a question afterwards. Both popups are named because either Ask or
        // AskHowToLeave may have been waiting.
        asking.Stop();
        BMPopupBox::ClosePopupBox("PopupboxYesNo"_popup);
        BMPopupBox::ClosePopupBox("PopupboxYesYesNo"_popup);
        co_return;
    }

    void SetUpResult(PBDungeonResult& result) override
    {
        RaidBattleScene::SetUpResult(result);
        result.retryVisible = true;
        // The ID is copied into the callback, so a later retry does not depend on `result` still
        // being there.
        result.callbackRetry.Subscribe(this, [dungeonID = result.dungeonID] {
            BMScene::LoadScene(Ref<SAStage>::Make(SceneType::EWorldRaidSingleTeamSetting, ContentsType::WorldRaid, dungeonID),
                               {.stack = false});
        });
    }

private:
    std::int32_t LastWave() const { return BMContents::GetWorldRaidMaxWave(Raid().dungeon_ID); }
    // -1 means that there is no goal. Callers must rule it out before they compare, since every
    // kill count is above it.
    std::int32_t LastGoal() const { return WorldRaidMode::KillsToEnd(*battle, LastWave()).value_or(-1); }

    // The battle goes on meanwhile. What has been earned can be taken home.
    Sequence AskWhetherToLeave()
    {
        co_await Seconds(PauseDelay);
        // The battle may have ended during the delay, and then there is nothing left to leave.
        if (battle->checkGameEnd)
            co_return;
        const std::int32_t kills = battle->GetEnemyDieCount();
        // With a first goal of 10 and a last one of 40, 40 kills offer to leave with everything, 9
        // warn that nothing has been earned, and 25 lead to the choice between giving up and
        // taking the rewards. A last goal of -1 or 0 does not count as reached.
        if (LastGoal() >= 1 && kills >= LastGoal())
            co_await Ask(LeaveWithAllText, DungeonClear::Won);
        else if (!HasFirstReward())
            co_await Ask(LeaveWithNothingText, DungeonClear::GivenUp);
        else
            co_await AskHowToLeave();
    }

    bool HasFirstReward() const
    {
        // Wave 0 gives the first goal, where LastGoal asks with the last wave. A missing goal
        // becomes -1 and fails the test for at least 1.
        const std::int32_t kills = WorldRaidMode::KillsToEnd(*battle, 0).value_or(-1);
        return kills >= 1 && battle->GetEnemyDieCount() >= kills;
    }

    // The battle goes on under the question. What it has earned meanwhile must not be given up unasked.
    Sequence Ask(std::int32_t text, std::int32_t dungeonClear)
    {
        // The state is checked again when yes is pressed. If the question opened at 9 kills and
        // the tenth reaches the first goal before the answer, the player gets the three-way
        // question instead of losing the reward. That one takes over `asking`, so BeforeResult can
        // still stop it.
        const auto question = BMPopupBox::ShowQuestion(BMString::GetString(text), this, [this, dungeonClear] {
            if (dungeonClear == DungeonClear::GivenUp && !battle->checkGameEnd && HasFirstReward())
                asking = RunWith(this, AskHowToLeave());
            else
                EndByChoice(*battle, dungeonClear);
        });
        question->isYesALoss = dungeonClear != DungeonClear::Won;
        // Waiting for either answer keeps `asking` running while the question is open, which is
        // what Puase relies on.
        co_await Next(question->subjectYes.Merge(question->subjectNo));
    }

    Sequence AskHowToLeave()
    {
        const auto question = Ref<PBYesYesNo>::Make();
        question->strDesc = BMString::GetString(LeaveWithSomeText);
        question->strYesBtn = GiveUpButtonText;
        question->strYesBtn1 = TakeRewardsButtonText;
        // The first yes gives up and the second takes the rewards, in the order of the button
        // texts above. No has no handler: it only ends the wait, and the battle carries on.
        question->subjectYes.Subscribe(this, [this] { EndByChoice(*battle, DungeonClear::GivenUp); });
        question->subjectYes1.Subscribe(this, [this] { EndByChoice(*battle, DungeonClear::Won); });
        BMPopupBox::ShowPopupBox(question);
        co_await Next(question->subjectYes.Merge(question->subjectYes1).Merge(question->subjectNo));
    }

    Link<SceneObject> gameObjectHellGate;
    RunSlot asking;
};
COMPONENT(WorldSoloRaidScene)
