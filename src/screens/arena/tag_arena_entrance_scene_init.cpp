/*
 * Fits the shared arena lobby to the tag arena by naming its venue, choosing the tier reward popup
 * and wiring an optional button for the cube rewards.
 */
#include "data/player/player_state.h"
#include "data/rules/events/locks.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "screens/arena/arena_lobby.h"
#include "widgets/timers/reset_timer_ui.h"

// The lobby of the tag arena.
class TagArenaEntranceSceneInit : public ArenaLobby {
public:
    Link<Button> btnCube; // optional
    FIELDS_OF(ArenaLobby, btnCube)

protected:
    const Venue& Here() const override { return Venue::TagArena(); }

    EPopupboxType TierRewardPopup() const override
    {
        // The question is whether the function is off: if so, the plain tier popup opens,
        // otherwise the one with rewards by rank.
        return BMEvent::CheckSystemFunctionOff(SystemFunction::TagArenaRewardsByRank) ? "PopupboxTagArenaTierReward"_popup
                                                                                      : "PopupboxTagArenaTierRankReward"_popup;
    }

    void Start() override
    {
        // Forgets a skip left from an earlier match.
        BMUserInfo::State().skipBattleTagPvp = false;
        ArenaLobby::Start();
        if (btnCube)
            btnCube->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupboxTagArenaCubeReward"_popup); });
    }
};
COMPONENT(TagArenaEntranceSceneInit)
