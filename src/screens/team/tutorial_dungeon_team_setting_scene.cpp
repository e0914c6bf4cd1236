/*
 * Leads the player through the first team setup with lent heroes. Created loads the dungeon and
 * starts listening to the tutorial, whose events drive the scene: one places the heroes, another
 * supplies the battle scene and starts. InGameStart sends the request through a guard, and its
 * reply leads to the opening story, if there is one, and then to the battle. The start button
 * shares that path but needs the scene from the tutorial first.
 */
#include "account/auth.h"
#include "base/record_lists.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/selection.h"
#include "data/rules/battles/tutorial_team.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/dungeons/stories.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/actions/story_playback.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_event.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/dungeons.h"
#include "net/protocol/game/dungeons.h"
#include "net/session/request_guard.h"
#include "screens/team/stage_team_select_scene.h"

// The team screen of the first battle. At the tutorial's cue its lent heroes take their places, and the battle begins.
class TutorialDungeonTeamSettingScene : public TeamSelectInfoDependency {
public:
    bool checkTouchUnit = false; // a tap on a hero places it
    ContentsType partyType = ContentsType::Dungeon;
    Link<SceneObject> dungeonDescUI; // holds the cost
    Link<BCTMPro> dungeonDescText;
    Link<Label> strDungeonTitle;
    Link<Button> GameStartBtn; // after a refused start it tries again
    FIELDS_OF(TeamSelectInfoDependency, checkTouchUnit, partyType, dungeonDescUI, dungeonDescText, strDungeonTitle, GameStartBtn)

    void OnChangeUnit(std::int64_t uid) override
    {
        if (checkTouchUnit)
            OnTeamchange(uid);
    }

protected:
    void Created() override
    {
        dungeonData = BMContents::RequireDungeonData(BMUserInfo::State().SelectDungeon);
        BMUserInfo::SetContents(dungeonData->ModeType(), dungeonData->DungeonID());
        // The slots come from the party saved for the dungeon's mode, and are filled in under this
        // screen's own partyType.
        FillDungeonPartyInfo(BMUserInfo::GetPartyInfo(dungeonData->ModeType()), partyType);
        // Connected here and not in Start, so that a cue given between the two is not lost.
        BMTutorial::OnDispatchEvent().Subscribe(this, [this](const Ref<TutorialEvent>& event) { OnTutorialEvent(*event); });
    }

    void Start() override
    {
        InitSetting();
        strDungeonTitle->SetText(BMContents::DungeonName(dungeonData));
        dungeonDescUI->Show(dungeonData->UseTickCount != 0 && BMContents::CheckDungeonClear(dungeonData->DungeonID()));
        dungeonDescText->SetText(dungeonData->UseTickCount);
        GameStartBtn->OnPress().Subscribe(this, [this] {
            // Before the tutorial has named the battle scene a press does nothing, as
            // PlayStoryAndGoOn could not tell where to go.
            if (nextSceneID)
                InGameStart();
        });
        InitHeroList(partyType);
        ShowFront1DetailUnit();
    }

    // The lent heroes stand in for the player's own, both in the hero list and when a hero is
    // looked up for placing.
    std::vector<Ref<BRUnitInfo>> Candidates() const override { return BMContents::GetTutorialDungeonFakeUnits(); }
    bool OffersSavedEquipment() const override { return false; }
    // Lets the shared team code know that a start request is still under way.
    bool IsSending() const override { return start.IsBusy(); }

private:
    void OnTutorialEvent(const TutorialEvent& event)
    {
        if (event.tutorialEventType == TutorialEventType::SetTeamSetting) {
            // The heroes fill the free places in the order of the list, one call for each.
            for (const auto& hero : Candidates())
                OnTeamchange(hero->UID);
        } else if (event.tutorialEventType == TutorialEventType::StartDungeon) {
            // Stored before the start, because the reply handler reads it without a test. It is
            // kept afterwards, which lets the button repeat a failed start.
            nextSceneID = event.nextSceneID;
            InGameStart();
        }
    }

    // The next free place is the hero's.
    void OnTeamchange(std::int64_t uid)
    {
        // Only a lent hero can be placed, and only while change is set. Any other id is ignored.
        const auto hero = change ? FindBy(Candidates(), &BRUnitInfo::UID, uid) : nullptr;
        if (!hero)
            return;
        for (const auto& [position, cell] : partyInfo)
            if (cell->Value()->UnitUID == NoHeroUID) {
                // Takes the first place that holds NoHeroUID and then stops; without the break one
                // hero would fill every free place. In a full team nothing is replaced.
                SetUnit(*cell, uid, 0);
                ShowDetailUnit(*hero);
                break;
            }
        UpdatePartyUI();
    }

    // The lent heroes are not the player's, so no slot is sent.
    void InGameStart()
    {
        start.Send(
            this,
            [&] {
                // The guard runs this when it sends, so the dungeon that follows is noted together
                // with the request.
                BMAuth::Unsaved().lastNextDungeonID = DungeonAfter(*dungeonData);
                GameServer::DungeonStartReq(dungeonData->DungeonID(), {});
            },
            GameServer::OnDungeonStart(), [this] { PlayStoryAndGoOn(); });
    }

    void PlayStoryAndGoOn()
    {
        // The scene is copied into the callback, which may run much later, when the story has
        // ended.
        const auto openBattle = [scene = *nextSceneID] { BMScene::LoadTutorialScene(BMTutorial::playTutorialID(), scene); };
        // With a story the battle opens from its end callback; without one it opens at once.
        if (const auto story = BMContents::CheckStoryStartDungeon(dungeonData->DungeonID(), /*allowSkip=*/true))
            BMContents::StartStory(story, openBattle);
        else
            openBattle();
    }

    std::optional<std::int32_t> nextSceneID; // where the battle is, once the tutorial has told it
    RequestGuard start;
};
COMPONENT(TutorialDungeonTeamSettingScene)
