#pragma once

#include "battle/scene/bars/unit_info_ui.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/unit_figure.h"
#include "content/assets/asset.h"
#include "data/player/local_settings.h"
#include "sample/server/plain_battle_scene.h"
#include "tests/support/popup_test.h"

// A plain battle that keeps its packets, and counts how often it reports its end.
class WatchedBattleScene : public PlainBattleScene {
public:
    using Packets = std::vector<std::vector<std::int64_t>>;
    FIELDS_OF(PlainBattleScene)

    Packets packets;                      // without their counters
    std::vector<BRPlayGamePacket> replay; // played in place of a battle of its own
    int reports = 0;

    void WinTest() override { WinAtOnce(); }
    void Answer() { endReport.Answered(); }

protected:
    std::unique_ptr<StepRoute> CreateRoute() override;
    bool HasRepeatPlay() const override { return true; }
    void GameEnd() override { ++reports; }
};

class BattleSceneTest : public PopupTest {
protected:
    static inline const PlainBattle FiveHeroes{.dungeonID = 5, .heroes = {1, 2, 3, 4, 5}, .level = 20};

    BattleSceneTest() { BMUserInfo::LoadUserLocalInfo(); }

    // In place of the last one. It begins in the next frame.
    void Open(const PlainBattle& plain = FiveHeroes)
    {
        if (scene)
            scene->Object()->Destroy();
        plain.Prepare();
        BMAsset::LoadAssetBundleAsObservable("common", DownloadPriorityType::IMMEDIATE);
        scene = Build(R"({"template": "common:BattleScene", "WatchedBattleScene": {}})")->Get<WatchedBattleScene>();
    }

    // Plays until the blocks of the first turn lie still.
    void OpenToControl(const PlainBattle& plain = FiveHeroes)
    {
        Open(plain);
        PlayUntil([this] { return scene->battle && scene->battle->isControlOpen; });
        Pass(0.5);
    }

    // In long frames, as on a slow device.
    static void PlayUntil(const std::function<bool()>& condition)
    {
        for (int frame = 0; frame < 5000 && !condition(); ++frame)
            Frame::Step(0.1);
        ASSERT_TRUE(condition());
    }

    // False when it can't be reached.
    static bool TouchUnit(Link<BasePlayUnit> unit)
    {
        const auto figure = UnitFigure::Of(unit);
        return figure && SimulatedInput::Tap(figure->Object()->GetBelow<UnitTargetUI>()->Object());
    }

    Link<WatchedBattleScene> scene;
};
