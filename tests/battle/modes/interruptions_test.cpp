#include "base/records/dungeons/br_heart_heater_info.h"
#include "data/player/battles/dungeons.h"
#include "data/player/player_state.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/handler.h"
#include "support/mode_test.h"

using enum SceneType;

namespace {

struct SpecialMode {
    const char* name;
    std::vector<const char*> way; // the presses from the hub to its team screen
    const char* report;
    SceneType selection;
};

void PrintTo(const SpecialMode& mode, std::ostream* out)
{
    *out << mode.name;
}

const SpecialMode Modes[]{
    {"Hard",
     {"DungeonButton", "DungeonDifficultNormal", "DungeonDifficultHardButton", "SelectDungeonBtn"},
     "HardDungeonEndReq",
     EDungeonList},
    {"Alien", {"DungeonButton", "AilienBossBtn", "Found by Wrenfield", "StartBtn"}, "AlienDungeonEndReq", EDungeonList},
    {"Hero", {"WorldButton", "HeroDungeonBtn", "Chapter0", "Content/Origin", "PlayBtn"}, "HeroDungeonEndReq", EHeroDungeon},
    {"Boss", {"WorldButton", "BossDungeonBtn", "Group0", "StartBtn"}, "EndBossDungeonReq", EBossDungeonStageSelect},
    {"Ordeal", {"WorldButton", "OrdealBtn", "Tower-1", "StartBtn"}, "EndOrdealTowerReq", EOrdealDungeonStageSelect},
    {"Training", {"WorldButton", "TrainingTowerBtn", "Tower1", "StartBtn"}, "TrainingTowerEndReq", ETrainingTowerDungeon},
    {"Gap", {"WorldButton", "DimensionGapBtn", "DimentionStartBtn"}, "DimensionGapEndReq", EDimentionGapStageSelect},
    {"HeartHeater",
     {"WorldButton", "RoguelikeBtn", "JoinBtn", "Point3", "JoinBtn"},
     "HeartHeaterDungeonEndReq",
     EHeartHeaterMain},
};

// What every special mode has to outlast in the middle of a battle.
class InterruptedBattle : public ModeTest, public testing::WithParamInterface<SpecialMode> {
protected:
    // A background run would bar the bosses' floors, and a fallen hero the heart heater's start.
    InterruptedBattle()
    {
        Arrange([] {
            BMUserInfo::State().vecAdventureInfo.clear();
            Server::Own<BRHeartHeaterInfo>()->vecUnitInfo.clear();
        });
    }

    // A step is the name of a button or, where a list's rows have none, a text on it.
    void Take(std::string_view step)
    {
        auto labels = Scene::Root().GetAllBelow<Label>(SceneObject::Search::ShownOnly);
        std::ranges::reverse(labels); // from the top
        const auto label = std::ranges::find_if(labels, [step](const auto& one) { return one->Text() == step; });
        if (label == labels.end())
            Press(step);
        else
            SimulatedInput::Tap(SimulatedInput::CenterOf((*label)->Object()));
        Settle();
        Pass(2); // pagers and maps come to rest
    }

    void FightTheFirstTurn()
    {
        Go(EMenu);
        for (const char* step : GetParam().way)
            Take(step);
        if (IsShown("AutoOff"))
            Press("AutoOff");
        Press("GameStartBtn");
        PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->currentTurn > 0; });
    }

    void ExpectOneReportAndTheWayBack()
    {
        PlayUntil([] { return IsOpen("PopupboxDungeonResult"_popup) || IsOpen("PopupBoxHeartHeaterDungeonBuffSelect"_popup); });
        Settle();
        if (IsOpen("PopupBoxHeartHeaterDungeonBuffSelect"_popup))
            Press("Frame/ConfirmBtn");
        ASSERT_EQ(TakeRefusal(), 0);
        PlayToResult();
        for (int popups = 0; popups < 5 && BattleScene(); ++popups)
            PressBack();
        EXPECT_EQ(TakeCountOf(GetParam().report), 1);
        EXPECT_EQ(BMScene::CurrentScene(), GetParam().selection);
        Refresh();
        ExpectStoreMatchesAccount();
    }
};

INSTANTIATE_TEST_SUITE_P(, InterruptedBattle, testing::ValuesIn(Modes), testing::PrintToStringParamName());

// Nobody tells the client of the new day before its battle is over.
TEST_P(InterruptedBattle, IsFoughtAnewAfterAKillAndReportedOnceThoughTheDayEnds)
{
    ASSERT_NO_FATAL_FAILURE(FightTheFirstTurn());
    const std::int32_t dungeonID = BMUserInfo::State().SelectDungeon;
    RestartBoth();
    EXPECT_EQ(TakeCountOf(GetParam().report), 0);
    ExpectStoreMatchesAccount();

    ASSERT_NO_FATAL_FAILURE(FightTheFirstTurn());
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, dungeonID);
    servers.Run([] { Server::Advance(TimeSpan::FromDays(1)); });
    ExpectOneReportAndTheWayBack();
}

} // namespace
