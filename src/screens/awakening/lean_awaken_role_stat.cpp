/*
 * Draws the role stat slots of the selected hero as buttons, with a bar and a text for the
 * awakenings counted toward them. UpdateUI fetches hero and slots afresh, and DrawButton leaves
 * the slot's ID in its button's entry, where a later press finds it for OpenSlot. The redraw is
 * tied to the ack of an opened stat and to updates of hero details.
 */
#include "base/colors.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/awakening_rows.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/core/share.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/awakening.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/awakening.h"
#include "net/game_server/heroes.h"
#include "screens/awakening/role_stat_look.h"

struct LeanAwakenRoleStatBtn {
    Link<Button> button;
    Link<Image> buttonImg;
    Link<SceneObject> openEffect; // it can be opened now
    FIELDS(button, buttonImg, openEffect)

    std::int32_t awakenID = -1;
};

// The role stats that the selected hero's awakening opens, and how far it is to the next. Template: "common:LeanAwakenRoleStat".
class LeanAwakenRoleStat : public Component {
public:
    std::vector<LeanAwakenRoleStatBtn> openBtn; // by the slots' index
    Link<Image> unitClassImage, awakenLeanCnt;
    Link<BCTMPro> nextleanPart;
    FIELDS_OF(Component, openBtn, unitClassImage, awakenLeanCnt, nextleanPart)

protected:
    void Start() override
    {
        // The handler keeps the place, not the ID: DrawButton rewrites awakenID when another hero
        // is drawn, so it has to be read at the moment of the press.
        for (std::size_t i = 0; i < openBtn.size(); ++i)
            openBtn[i].button->OnPress().Subscribe(this, [this, i] { OpenSlot(openBtn[i].awakenID); });
        KeepDrawn(this, [this] { UpdateUI(); }, GameServer::OnAwakenStatOpenAck(), GameServer::OnUnitDetailUpdateObservable());
    }

private:
    static constexpr std::int32_t SlotCount = 3;

    void UpdateUI()
    {
        const auto hero = BMUserInfo::GetSelectUnitInfo();
        // Without a selected hero the lookup runs with -1. That must give an empty list, because
        // hero is read further down without another test.
        const auto slots = BMUnit::GetUnitAwakenRoleStatList(hero ? hero->ID : -1);
        Object()->Show(!slots.empty());
        if (slots.empty())
            return;

        // Ends up as the locked slot of the lowest index, since the loop goes upward and keeps the
        // first. With the states Learned, Due, Locked it is slot 2: a slot that is due no longer
        // counts as ahead.
        Ref<const UnitAwakenRoleStat> next;
        for (std::int32_t index = 0; index < std::ssize(openBtn); ++index) {
            // Matched by the slot's own index rather than its position in the list, so a missing
            // index hides its button and shifts no other.
            const auto slot = FindBy(slots, &UnitAwakenRoleStat::index, index);
            openBtn[index].button->Object()->Show(bool(slot));
            if (!slot)
                continue;
            const std::int32_t state = BMUserInfo::CheckStateUnitAwakenRoleStat(slot->awakenRoleStatID);
            DrawButton(openBtn[index], *slot, state);
            if (!next && state == RoleStatState::Locked)
                next = slot;
        }

        // Taking the maximum needs a list that isn't empty, which the early return above ensures.
        const auto last = std::ranges::max(slots, {}, [](const auto& slot) { return slot->index; });
        const std::int32_t counted = BMUserInfo::GetLeanUnitAwakenNeedRoleStat(hero->ID);
        BMUnit::SetAwakenSlotRoleTypeIcon(static_cast<RoleStatPointType>(last->roleStatPointType), unitClassImage);
        const std::int32_t needed = (next ? next : last)->openAwakenCnt;
        awakenLeanCnt->SetFillAmount(ShareOf(counted, last->openAwakenCnt, /*ofNothing=*/1)); // the whole way, so it never falls
        // If the slots ask for 3, 6 and 12 awakenings, 4 are counted and slot 1 is the first one
        // locked, the text gets 2, 4 and 6, while the bar measures 4 against 12. With no slot
        // locked, it gets SlotCount and the last slot's need.
        nextleanPart->SetText(next ? next->index + 1 : SlotCount, counted, needed);
    }

    static void DrawButton(LeanAwakenRoleStatBtn& place, const UnitAwakenRoleStat& slot, std::int32_t state)
    {
        place.awakenID = slot.awakenRoleStatID;
        BMUnit::SetAwakenSlotStatIcon(static_cast<RoleStatPointType>(slot.roleStatPointType), place.buttonImg);
        // The grey has to be undone once the slot is no longer locked. SetRoleStatColor does so
        // for indexes 0 to 2 and leaves the image as it was for others.
        if (state == RoleStatState::Locked)
            place.buttonImg->SetColor(BromExtentions::gray_br);
        else
            SetRoleStatColor(slot.index, place.buttonImg);
        place.openEffect->Show(state == RoleStatState::Due);
    }

    static void OpenSlot(std::int32_t awakenID)
    {
        const auto arg = Ref<PBAwakenSlotOpen>::Make();
        arg->unitInfo = BMUserInfo::GetSelectUnitInfo();
        arg->roleStatInfo = BMUnit::GetUnitAwakenRoleStat(awakenID);
        // A button that was not drawn yet still holds -1. Without both the hero and the row no
        // popup opens, as PopupBoxAwakenSlotOpen reads both unchecked.
        if (arg->unitInfo && arg->roleStatInfo)
            BMPopupBox::ShowPopupBox(arg);
    }
};
COMPONENT(LeanAwakenRoleStat)
