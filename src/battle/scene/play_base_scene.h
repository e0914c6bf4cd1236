#pragma once

#include "battle/core/battle.h"
#include "battle/scene/battle_controls.h"
#include "battle/scene/end_report.h"
#include "battle/scene/field_units.h"
#include "battle/scene/panel/player_mana_ui.h"
#include "framework/scenes/base_scene.h"

class ChainGestures;
class DungeonTurnCountTextUI;
class InGameAlramBox;
class PlayControlPannel2;
class QATest;

// The root of every battle's scene: it makes the battle, plays its queue and shows it. As it is, it plays the selected dungeon
// and tells nobody how that has ended. A mode's scene is {"template": "common:BattleScene", "ItsClass": {}}, and its class says:
//
//   std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<BattleMode>(ContentsType::Dungeon, 8); }
//   void Prepare() override { /* subscribe to the end's reply, which calls endReport.Answered() and shows the result */ }
//   void GameEnd() override { /* send the end request */ }
class PlayBaseScene : public BaseScene, public BattleView {
public:
    Link<SceneObject> UnitRootObject; // the field
    Link<SceneObject> LoadingImg;     // covers all until the opening, and a skipped battle to its end
    Link<SceneObject> ChainRoot;      // holds the panel; counters and alarms go beside it
    Link<SceneObject> rootBossUi;     // holds the boss displays; the start button and the cut-ins go beside it
    Link<BattleControls> controls;
    // These are optional.
    Link<SceneObject> skipNotice;
    Link<SceneObject> joinNotice;              // shown while another player's client has yet to hand over the battle
    Link<SceneObject> chainBlind, chainBlind2; // shown while the units act, and while they don't
    Link<PlayerManaUI> currentUserManaUI;
    FIELDS_OF(BaseScene, UnitRootObject, LoadingImg, ChainRoot, rootBossUi, controls, skipNotice, joinNotice, chainBlind,
              chainBlind2, currentUserManaUI)

    std::unique_ptr<Battle> battle; // from Start on
    FieldUnits fieldUnits;
    Link<SceneObject> mapObject, rootSkillCut2;
    Link<PlayControlPannel2> pannel;
    Link<InGameAlramBox> alramBox;
    Link<DungeonTurnCountTextUI> textTurn;
    Link<QATest> qaTest;

    PlayBaseScene();
    ~PlayBaseScene() override;

    // For testers.
    virtual void WinTest() {}
    void SavePlayData();
    void TestLoadPlayData();
    METHODS(WinTest, SavePlayData, TestLoadPlayData)

protected:
    // What a mode replaces, in the order of a battle.

    virtual std::unique_ptr<BattleMode> CreateMode();
    virtual std::unique_ptr<StepRoute> CreateRoute();
    virtual std::unique_ptr<ChainGestures> CreateGestures();
    // Whether the battle may be one of a repeat series.
    virtual bool HasRepeatPlay() const { return false; }
    // From the clock.
    virtual void SeedRandom();
    virtual void InitCamera();
    // The back key and the pause button.
    virtual void InitPuaseBtn();
    virtual Sequence CreateChainPrefab();
    // The screen stands, and the units are loaded next.
    virtual void Prepare() {}
    virtual Sequence LoadMap();
    virtual Sequence MapSubObjectLoading();
    virtual Stream<Ref<Template>> LoadBarTemplate(const BasePlayUnit& unit);
    virtual void InitHUD() {}
    // The dungeon's name, after which the cover goes. Not in a skipped battle.
    virtual Sequence ShowOpening();
    virtual void LoadingComplete() {}
    // In each frame, before the queue is played.
    virtual void CheckTimer() {}
    virtual void NextTurnView() {}
    virtual void NextWaveView() {}
    virtual void OnClickStartBtn();
    virtual void Puase();
    // The end has been played: the pose of the winners, the last word, and GameEndCommon.
    virtual Sequence ShowEnd();
    // Sends the mode's end request. It is called once, and again after each login until `endReport` is answered.
    virtual void GameEnd() {}

    // Saves the skill switches and reports the end, unless that has been done.
    void GameEndCommon();
    // For a mode's WinTest. It does nothing on the live service.
    void WinAtOnce();
    // Makes the battle, and lets its units be shown.
    void CreateBattle();

    void Created() override;
    void Start() override;
    void Update() override;
    void Destroyed() override;
    void ApplicationPaused(bool paused) override;
    void GoBack() override { Puase(); }

    Sequence MapLoading() final;
    Sequence InitObjectUnits(UnitList units) override;
    Sequence DungeonStartSequence() final;
    Sequence SyncUnitActionPart(Ref<PlaySkillActionPacket> action, Ref<PlayTargetSkillPartPacket> part) override;
    Sequence Rest(float seconds) override;
    Sequence Wait(float seconds) override;

    EndReport endReport;

private:
    Sequence Begin();
    Sequence InitScene();
    Sequence CreateControlPannel();
    Sequence CreateQATest();
    Sequence CreateTurn();
    void FollowBattle();
    void ChangeState(EPlayStepType step);
    void PlaceAlarmBox();
    void PlaySkipped();
    void SaveSkillGameEnd();

    std::unique_ptr<ChainGestures> gestures;
    bool isLoaded = false;       // the first wave stands
    bool isFieldDecided = false; // one side is down, so the blocks that are left pass quickly
};
