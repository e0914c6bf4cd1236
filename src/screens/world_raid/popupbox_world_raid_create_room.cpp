/*
 * Lets the player choose a raid group and whether the room is private or public, then opens the
 * room. The toggles only write selectGroup and selectOpenType; the button reads them through a
 * chain of connecting, costs, entering and creating, each step started by the one before.
 */
#include "data/rules/modes/world_raid.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/actions/world_raid_rooms.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "screens/world_raid/world_raid_group_toggle.h"

// Opens a room for a party raid, to everybody or to those invited.
class PopupboxWorldRaidCreateRoom : public PopupBoxBase {
public:
    Link<Button> createRoomBtn;
    Link<SceneObject> dungeonScrollViewContents, toggleUIObj;
    Link<Toggle> roomOpenPrivateToggle, roomOpenPublicToggle;
    FIELDS_OF(PopupBoxBase, createRoomBtn, dungeonScrollViewContents, toggleUIObj, roomOpenPrivateToggle, roomOpenPublicToggle)

protected:
    void Start() override
    {
        CreateToggleButtons();
        roomOpenPrivateToggle->OnSwitchedOn().Subscribe(this, [this] { selectOpenType = WorldRaidOpenType::Private; });
        roomOpenPublicToggle->OnSwitchedOn().Subscribe(this, [this] { selectOpenType = WorldRaidOpenType::Public; });
        roomOpenPublicToggle->SetOn(true);
        createRoomBtn->OnPress().Subscribe(this, [this] { Create(); });
    }

private:
    // The highest open group is chosen.
    void CreateToggleButtons()
    {
        // The template stays hidden and only its copies are shown.
        toggleUIObj->Show(false);
        Link<WorldRaidCreateRoomToggleUI> highest;
        for (const std::int32_t group : BMContents::GetWorldRaidGroupList()) {
            const auto choice = toggleUIObj->Copy(dungeonScrollViewContents)->Get<WorldRaidCreateRoomToggleUI>();
            choice->Init(group);
            choice->Object()->Show(true);
            choice->OnClick().Subscribe(this, [this](std::int32_t chosen) { selectGroup = chosen; });
            // The last open group in the list's order wins, so the list has to run upwards for
            // this to be the highest.
            if (choice->IsOpen())
                highest = choice;
        }
        // Without an open group nothing is switched on here and selectGroup stays -1, which Create
        // turns away.
        if (highest)
            highest->toggle->SetOn(true);
    }

    // The link may have failed since the popup opened.
    void Create()
    {
        if (selectGroup == -1) {
            BMPopupBox::ShowClientError(BMError::Error_WorldRaidCantCreateRoom);
            return CloseSelf();
        }
        // The callbacks read the two fields when they run, not at the press, so a choice changed
        // meanwhile still counts.
        ConnectToWorldRaid(this, [this] {
            WithWorldRaidRoomCosts(selectGroup, this, [this] {
                EnterWorldRaidRoom(this, [this] { CreateWorldRaidRoom(selectGroup, selectOpenType); });
            });
        });
    }

    std::int32_t selectGroup = -1;
    WorldRaidOpenType selectOpenType = WorldRaidOpenType::Public;
};
COMPONENT(PopupboxWorldRaidCreateRoom)
