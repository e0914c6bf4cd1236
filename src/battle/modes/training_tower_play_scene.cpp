/*
 * Plays a single stage of a training tower and links it to the one above. The mode reads the
 * heroes' HP and skill switches from the player's unitLocalSaveData when the battle is set up, and
 * the scene writes both back there after a win, so this store is what ties the stages together.
 * When a battle ends, the scene either reports to the server and clears the store, or loads the
 * same kind of scene again with the next stage's ID. Prepare has to run before the opening, the
 * end and the result, because they rely on the stage it sets.
 */
#include "account/firebase_message.h"
#include "base/play_unit_info.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_party_info.h"
#include "battle/core/battle_mode.h"
#include "battle/core/start_hp.h"
#include "battle/modes/dungeon_battle_scene.h"
#include "battle/units/base_play_unit.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/records/unit_state_save_data.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/stories.h"
#include "data/rules/modes/tower_climbs.h"
#include "framework/actions/story_playback.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/towers.h"
#include "widgets/dungeons/training_tower_dungeon_ui.h"

namespace {

class TrainingTowerMode : public BattleMode {
public:
    explicit TrainingTowerMode(std::int32_t manaPerTurn) : BattleMode(ContentsType::TrainingTower, manaPerTurn) {}

    bool TakesPart(const PlayUnitInfo& unit) const override
    {
        // Units of the other teams are let in without a check; the conditions below are for the
        // player's own heroes.
        if (unit.team != UnitTeam::Team1p)
            return true;
        const auto carried = BMUserInfo::State().unitLocalSaveData.Get(unit.unitInfo->ID);
        // A hero without a saved state may fight, but one carried over with 0 HP stays out, so the
        // fallen do not return in a later stage. Whoever stands at EBack_3 is left out whatever
        // his HP.
        return unit.pos != EUnitPosition::EBack_3 && (!carried || carried->currentHP > 0);
    }

    // The server may still owe the answer to what the player switched off in the stage before.
    std::vector<PlayUnitInfo> CreatePlayUnitInfoMyTeam(Battle& battle, UnitTeam team) override
    {
        auto units = BattleMode::CreatePlayUnitInfoMyTeam(battle, team);
        for (const auto& unit : units)
            if (const auto carried = BMUserInfo::State().unitLocalSaveData.Get(unit.unitInfo->ID)) {
                // The list is const but unitInfo is a reference, so this changes the hero record
                // it points to. The party slot below gets the same value, so that the two agree; a
                // hero whose position has no slot keeps only this change.
                unit.unitInfo->skillOnOff = carried->skillOnOff;
                if (const auto slot = FindBy(battle.userParty, &BRPartyInfo::SlotIndex, ToInt(unit.pos)))
                    slot->SkillOnOff = carried->skillOnOff;
            }
        return units;
    }

    void CreatePlayUnit(BasePlayUnit& unit) override { StartHP::TrainingTower(unit); }
};

} // namespace

// One stage of a climb in a training tower. The heroes take their wounds and skill switches to the next, and the server hears of
// the climb only when it ends: at a check point, at the top, or with a defeat.
class TrainingTowerPlayScene : public DungeonBattleScene {
public:
    Link<TrainingTowerDungeonUI> dungeonUI;
    FIELDS_OF(DungeonBattleScene, dungeonUI)

    // For testers: a win, and one without the check point's popup and report.
    void TestGameEnd() { WinAtOnce(); }
    void TestNextStage()
    {
        // The flag is raised and never lowered again. Once the report has been sent, or where
        // IsReal holds, this call does not raise it, and the win ends like that of TestGameEnd.
        passesStraightOn |= !BMFirebaseMessage::IsReal() && !endReport.IsSent();
        WinAtOnce();
    }
    void WinTest() override { TestGameEnd(); }
    METHODS(TestGameEnd, TestNextStage)

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<TrainingTowerMode>(changeManaCount); }

    void Prepare() override
    {
        stage = battle->currentDungeonData;
        // Worked out before the battle and kept, because SetUpResult needs to know whether a
        // defeat here comes after stages already won.
        isFirst = stage == BMContents::GetTrainingTowerShownStage(stage->TrainingTowerGroup);
        dungeonUI->Init(*stage);
        DungeonBattleScene::Prepare();
    }

    Sequence ShowOpening() override
    {
        co_await NextFrame();
        if (stage->CheckPoint == 1) {
            // The base class's opening waits until the popup has signalled completeSubject, so the
            // two do not run over each other.
            const auto animation = Ref<PBTrainingTowerCheckPointStartAnimation>::Make();
            BMPopupBox::ShowPopupBox(animation);
            co_await Next(animation->completeSubject);
        }
        co_await DungeonBattleScene::ShowOpening();
    }

    // A new login repeats the report, if there is one, and nothing else.
    void GameEnd() override
    {
        // Only SendPacket sets reachedID, so a value here means that a report has gone out, and
        // the same ID is sent again.
        if (reachedID)
            return SendPacket(*reachedID);
        // A second call before any report, for instance while ClimbOn waits for its popup, stops
        // here. Otherwise the climb would go on twice.
        if (std::exchange(hasEnded, true))
            return;
        // A battle that was not won reports the stage before this one, and a win at the top, where
        // NextDungeonID is -1, reports this one. Only a win with a stage above it goes on to
        // ClimbOn.
        if (battle->dungeonClear != DungeonClear::Won)
            SendPacket(stage->PreDungeonID());
        else if (stage->NextDungeonID == -1)
            SendPacket(stage->DungeonID());
        else
            Run(ClimbOn());
    }

    // Whatever was climbed is shown as cleared, also without rewards: the server pays it once, and that reply may have been lost.
    void SetUpResult(PBDungeonResult& result) override
    {
        // After a defeat in a later stage the stages below were still won, so only a defeat in the
        // first one stays uncleared.
        result.clear |= !isFirst;
        // The name follows the report: after a defeat it is that of the stage before, not of the
        // one just lost.
        if (result.clear)
            result.dungeonName = BMContents::DungeonName(reachedID.value_or(-1));
        result.nextStageVisible = result.retryVisible = false;
    }

private:
    // Goes on from a won stage that has another above it. The states are saved first, and the
    // report or the next stage comes last, from the story's callback, so neither can cut off the
    // popup or the story.
    Sequence ClimbOn()
    {
        CarryStates();
        const bool saves = stage->CheckPoint == 1 && !passesStraightOn;
        // Without a report there is no reply to wait for, so endReport is settled at once.
        if (!saves)
            endReport.Answered();
        if (!passesStraightOn) {
            const auto animation = Ref<PBTrainingTowerCheckPointEndAnimation>::Make();
            animation->DungeonID = stage->DungeonID();
            animation->bSave = saves;
            BMPopupBox::ShowPopupBox(animation);
            co_await Next(animation->completeSubject);
        }

        // A check point ends the climb, so its story is looked up by the stage just won; otherwise
        // by the one about to open. If 5 is won and 6 is next, a check point asks for 5 and
        // another stage for 6.
        const std::int32_t toldStage = saves ? stage->DungeonID() : stage->NextDungeonID;
        // The story may outlast both the scene and this coroutine, so the callback tests a Link to
        // the scene and has its own copy of saves.
        BMContents::StartStory(BMContents::CheckStoryStartDungeon(toldStage, /*allowSkip=*/true), [scene = Link(this), saves] {
            if (scene && saves)
                scene->SendPacket(scene->stage->DungeonID());
            else if (scene)
                scene->OpenNextStage();
        });
    }

    void OpenNextStage() const
    {
        BMScene::LoadScene(Ref<SAStage>::Make(SceneType::ETrainingTowerPlay, ContentsType::TrainingTower, stage->NextDungeonID),
                           {.stack = false, .refresh = true});
    }

    void CarryStates()
    {
        for (const auto& hero : battle->GetTeamUnits(UnitTeam::Team1p))
            if (const auto carried = BMUserInfo::State().unitLocalSaveData.Get(hero->unitInfo->ID)) {
                // Only states that exist already are updated; none is created here. A hero stored
                // with 0 HP is turned away by TakesPart in the next stage.
                carried->currentHP = hero->currentHP;
                carried->skillOnOff = hero->skillOnOff;
            }
    }

    void SendPacket(std::int32_t clearDungeon)
    {
        // Kept before sending, so that GameEnd can repeat the report and SetUpResult can name the
        // stage. The climb is over with it, hence the saved states go; clearing them again on a
        // repeat changes nothing.
        reachedID = clearDungeon;
        BMUserInfo::State().unitLocalSaveData.clear();
        GameServer::TrainingTowerEndReq(stage->TrainingTowerGroup, clearDungeon, /*AuthEnable=*/false,
                                        ToInt(BMUserInfo::ConvertPartyInfo(battle->currentPartType)),
                                        fmt::format("turn {}", battle->currentTurn));
    }

    Ref<const DungeonData> stage;
    std::optional<std::int32_t> reachedID; // as it has been reported
    bool isFirst = false;                  // of this climb
    bool hasEnded = false;
    bool passesStraightOn = false;
};
COMPONENT(TrainingTowerPlayScene)
