/*
 * Lists the missions held in the player's state, and closes on its button.
 */
#include "data/player/player_state.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/missions.h"
#include "net/game_server/session.h"
#include "widgets/missions/mission_scroll_view.h"

// All missions that the player holds.
class PopupboxMission : public PopupBoxBase {
public:
    Link<MissionScrollView> scrollView;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, scrollView, closeBtn)

    void UpdateUI() { scrollView->SetItemList(BMUserInfo::State().MissionInfo.Values()); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // UpdateUI takes nothing from these events; it reads all missions from the state again, so
        // the state must be up to date when they fire.
        KeepDrawn(this, [this] { UpdateUI(); }, GameServer::OnUpdateMissions(), GameServer::OnCheckEventinfo());
    }
};
COMPONENT(PopupboxMission)
