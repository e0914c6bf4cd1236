#pragma once

#include "base/enums/scene_type.h"
#include "engine/scene/component.h"
#include "net/session/request_guard.h"
#include "screens/world_arena/world_arena_match_party_position_swap_ui.h"
#include "screens/world_arena/world_arena_match_unit_profile_ui.h"
#include "screens/world_arena/world_arena_match_verse_intro_ui.h"

// The steps of the ban and pick. Its two kinds say where the opponent's choices come from, and so when the next step begins.
class WorldArenaMatchTeamSelectUIBase : public Component {
public:
    ENUM_IN_CLASS(Step, EIntro = 0, ESelectBanTargetUnit01 = 1, ESelectNotBanUnit = 2, ESelectBanTargetUnit02 = 3,
                  ECompletePartyInfo = 4, EStartWorldArena = 5)

    Link<WorldArenaMatchVerseIntroUI> introUI;
    Link<WorldArenaMatchUnitProfileUI> ban01UI, ban02UI, notBanUI;
    Link<WorldArenaMatchPartyPositionSwapUI> swapUI;
    FIELDS_OF(Component, introUI, ban01UI, ban02UI, notBanUI, swapUI)

    virtual void Init();
    // The line-up with which the last step begins.
    Stream<PartySlots> OnOrganizeParty() const { return _subjectOrganizeParty; }

protected:
    static constexpr std::int32_t ConnectionLostText = 22052;

    virtual Ref<BRArenaInfo> OpponentStanding() const = 0;
    virtual const Heroes& OpponentHeroes() const = 0;
    // The player has chosen in one of the three steps, and has lined up.
    virtual void Chosen(Step step, std::int64_t uid) = 0;
    virtual void LinedUp(const PartySlots& party) = 0;
    virtual SceneType BattleScene() const = 0;

    static Step After(Step step) { return static_cast<Step>(ToInt(step) + 1); }
    void JumpNextStep(Step step);
    void StartBattle();

    // Both end the match, and lead back to the lobby. Only the first reason is shown.
    void ShowError(std::int32_t error);
    void ShowError(const std::string& text);

    bool isOnline = true; // the match goes on

private:
    void ListenToViews();
    void ListenToFailures();
    Sequence PlayIntro();
    Sequence StartAgain();
    void ShowChoice(Link<WorldArenaMatchUnitProfileUI> view);
    void ShowLineUp();
    bool EndMatch();
    Sequence ReplaceMessageBy(std::int32_t error);
    void ReturnToLobby();

    bool hasEnded = false;
    bool hasStartedAgain = false;
    RequestGuard lobbyGuard;
    Subject<PartySlots> _subjectOrganizeParty;
};
