/*
 * Leads the player through three pages, the choice and a closer look at either team, and sends the
 * team he settles on to the game server. Buttons write a page into a reactive state, whose
 * subscriber shows the matching panel and restarts its entrance. A confirming button sends its
 * request through a guard, and the screen is frozen while that guard is busy. Success completes
 * the current tutorial step.
 */
#include "base/records/heroes/br_unit_info.h"
#include "data/player/battles/heart_heater.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tween_animation.h"
#include "framework/scenes/freeze_while.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_common_scene.h"
#include "framework/story/tutorial_item.h"
#include "framework/story/tutorial_pointer.h"
#include "net/game_server/tutorial.h"
#include "net/protocol/game/tutorial.h"
#include "net/session/request_guard.h"
#include "widgets/heroes/unit_profile_long.h"

// The player looks at two first teams and takes one of them along. The tutorial goes on once the server has given it to him, so a
// refused or lost choice can be made again.
class TutorialTeamSetting : public Component {
public:
    enum class ESTATE { SELECT_TEAM, SELECT_ORRIN, SELECT_KARVEN };

    Link<SceneObject> selectObj;
    Link<TweenAnimation> selectAni;
    Link<Button> levelSelectBtn, karvenSelectBtn;
    Link<TweenAnimation> selectOrrinAni;
    Link<SceneObject> orrinAdventureObj;
    Link<Button> levelCompleteBtn, levelCancleBtn;
    Link<TweenAnimation> selectGodAni;
    Link<SceneObject> karvenObj;
    Link<Button> karvenCompleteBtn, karvenCancleBtn;
    FIELDS_OF(Component, selectObj, selectAni, levelSelectBtn, karvenSelectBtn, selectOrrinAni, orrinAdventureObj,
              levelCompleteBtn, levelCancleBtn, selectGodAni, karvenObj, karvenCompleteBtn, karvenCancleBtn)

protected:
    void Start() override
    {
        state.Subscribe(this, [this](ESTATE shown) { Show(shown); });
        // The target is copied into each handler, because this table is gone by the time a button
        // is pressed.
        for (const auto& [button, leadsTo] : {std::pair(levelSelectBtn, ESTATE::SELECT_ORRIN),
                                              {karvenSelectBtn, ESTATE::SELECT_KARVEN},
                                              {levelCancleBtn, ESTATE::SELECT_TEAM},
                                              {karvenCancleBtn, ESTATE::SELECT_TEAM}})
            button->OnPress().Subscribe(this, [this, leadsTo] { state.Set(leadsTo); });
        FreezeWhile(*this, [this] { return choice.IsBusy(); });
        karvenCompleteBtn->OnPress().Subscribe(this, [this] { Take(KarvenTeam); });
        levelCompleteBtn->OnPress().Subscribe(this, [this] { Take(OrrinTeam); });
    }

    // The step that waits for the choice points at the way on, and after a look at one team at the other.
    void Update() override
    {
        const auto step = Step();
        // A step that has a skipBtn is not taken for the one that waits for the choice, so its
        // pointer is left alone.
        if (const auto pointer = step && !step->skipBtn ? step->Object()->Get<TutorialPointer>() : nullptr)
            pointer->PointAt({Pages()[static_cast<std::size_t>(state.Value())].wayOn->Object()});
    }

private:
    // The request carries these numbers, and they run against ESTATE: Karven is 1 here but 2
    // there, so a state must not be cast to a team.
    static constexpr std::int32_t KarvenTeam = 1;
    static constexpr std::int32_t OrrinTeam = 2;

    struct Page {
        Link<SceneObject> panel;
        Link<TweenAnimation> entrance;
        Link<Button> wayOn;
    };

    // The entries are indexed by the value of ESTATE and must keep its order. Back from Karven,
    // lastSeen is SELECT_KARVEN and the way on is levelSelectBtn, which leads to Orrin; at first
    // and after Orrin it is karvenSelectBtn.
    std::array<Page, 3> Pages() const
    {
        return {{{selectObj, selectAni, lastSeen == ESTATE::SELECT_KARVEN ? levelSelectBtn : karvenSelectBtn},
                 {orrinAdventureObj, selectOrrinAni, levelCompleteBtn},
                 {karvenObj, selectGodAni, karvenCompleteBtn}}};
    }

    void Show(ESTATE shown)
    {
        // A return to the choice leaves lastSeen as it was, since Pages() needs the team that was
        // looked at before.
        if (shown != ESTATE::SELECT_TEAM)
            lastSeen = shown;
        const auto pages = Pages();
        for (std::size_t i = 0; i < pages.size(); ++i)
            pages[i].panel->Show(i == static_cast<std::size_t>(shown));
        pages[static_cast<std::size_t>(shown)].entrance->Restart();
    }

    void Take(std::int32_t teamType)
    {
        const auto goOn = [] {
            if (const auto step = Step())
                step->Completed();
        };
        // The request holds teamType by reference, so it has to run before Take returns. goOn
        // captures nothing and looks the step up when it runs.
        choice.Send(
            this, [&] { GameServer::TutorialRoguelikeSettingReq(BMUserInfo::GetHeartHeaterStoryGroup(), teamType); },
            GameServer::OnTutorialRoguelikeSettingAck(), goOn);
    }

    static Link<TutorialItem> Step()
    {
        const auto steps = BMTutorial::common();
        return steps ? steps->currentTutorialStep : nullptr;
    }

    Reactive<ESTATE> state{ESTATE::SELECT_TEAM};
    ESTATE lastSeen = ESTATE::SELECT_TEAM;
    AimedGuard choice;
};
COMPONENT(TutorialTeamSetting)

// One of those on offer, on his card.
class TutorialTeamMember : public Component {
public:
    std::int32_t unitID = -1;
    FIELDS_OF(Component, unitID)

protected:
    void Start() override
    {
        const auto hero = Ref<BRUnitInfo>::Make();
        hero->ID = unitID;
        Object()->Get<UnitProfileLong>()->Init(hero);
    }
};
COMPONENT(TutorialTeamMember)
