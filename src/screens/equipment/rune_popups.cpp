/*
 * Asks before a worn rune is graded up or changed, and shows the price against what the player
 * holds. RunePopup runs the whole course: it finds the rules of the rune, draws, and on OkBtn
 * checks, sends and closes. The two derived popups supply Price, Check and Send, and their
 * InitPopupbox must set baseEquip before Start reads it. The grade-up adds a second price for the
 * sure result, and its toggle decides which way is checked and sent.
 */
#include "base/colors.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/items.h"
#include "data/rules/items/runes.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/label.h"
#include "framework/extensions/numbers.h"
#include "framework/popup_args/equipment.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "net/protocol/game/items.h"
#include "screens/equipment/unit_item_icon.h"

namespace {

constexpr Color LackingColor{1, 0, 0};

} // namespace

// What the two questions about a worn rune share: the rune, its result, and a price in gold and rune material.
class RunePopup : public PopupBoxBase {
public:
    Link<UnitItemIcon> imgBaseItem, imgResultItem;
    Link<Label> textCost1, textCost2, textResource1, textResource2;
    Link<Button> OkBtn, CancelBtn;
    FIELDS_OF(PopupBoxBase, imgBaseItem, imgResultItem, textCost1, textCost2, textResource1, textResource2, OkBtn, CancelBtn)

protected:
    virtual Ref<const RuneGradeUpTable> Price() const = 0;
    virtual BMError Check() const = 0;
    virtual void Send() const = 0;

    void Start() override
    {
        baseItem = BMUnit::ExpectedItemInfo(static_cast<std::int32_t>(baseEquip->ItemKey));
        // Without rules for the rune there is no price to find, so the popup closes before
        // anything is wired.
        if (!baseItem)
            return CloseSelf();
        CloseOnPress(CancelBtn);
        AimedPresses(*OkBtn).Subscribe(this, [this] { Confirm(); });
        imgBaseItem->SetUnitItemInfo(baseItem->itemID);
        imgResultItem->SetUnitItemInfo(baseItem->fixGradeUpRuneID);
        KeepDrawn(this, [this] { ShowCosts(); });
    }

    virtual void ShowCosts() const { ShowCost(/*isFix=*/false, {{textCost1, textResource1}, {textCost2, textResource2}}); }

    // A label for each cost, and one for what the player has of it. Without a price they stay empty.
    void ShowCost(bool isFix, const std::vector<std::pair<Link<Label>, Link<Label>>>& labels) const
    {
        const auto price = baseItem ? Price() : nullptr;
        if (!price)
            return;
        const auto costs = BMUnit::GetRuneCost(*price, isFix);
        for (std::size_t i = 0; i < costs.size(); ++i) {
            // Costs and labels are matched by position, so the caller hands over at least as many
            // pairs as the price has costs.
            const auto& [cost, holding] = labels[i];
            cost->SetText(BromExtentions::ValueToString(costs[i]->Value1));
            // Each cost is judged alone, so one can be green while the other is red.
            cost->SetColor(BMUserInfo::CompareResourceValue(*costs[i]) ? BromExtentions::green_br : LackingColor);
            holding->SetText(BromExtentions::ValueToString(BMUserInfo::GetResourceValue(*costs[i])));
        }
    }

    Ref<BRUnitEquipInfo> baseEquip;
    // The rules of the worn rune, found in Start; Price and Check of the derived popups read them.
    Ref<const ItemInfo> baseItem;

private:
    void Confirm()
    {
        // The check is made at the press, not when the popup opens. An error is shown, nothing is
        // sent and the popup stays open.
        if (const BMError error = Check(); error != BMError::None)
            return BMPopupBox::ShowClientError(error);
        Send();
        CloseSelf();
    }
};

// To the next grade; for diamonds, with a sure result.
class PopupboxRuneGradeUp : public RunePopup {
public:
    Link<Toggle> toggle;
    Link<Label> textCost3, textResource3;
    Link<SceneObject> objectCost1, objectCost2, objectCost3;
    FIELDS_OF(RunePopup, toggle, textCost3, textResource3, objectCost1, objectCost2, objectCost3)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { baseEquip = Expect<PBRuneGradeUp>(boxArg)->baseEquip; }

protected:
    void Start() override
    {
        RunePopup::Start();
        // ShowCosts fills both prices whatever the toggle says, so switching only swaps which of
        // them is visible.
        toggle->OnValue().Subscribe(this, [this](bool isFix) {
            objectCost1->Show(!isFix);
            objectCost2->Show(!isFix);
            objectCost3->Show(isFix);
        });
    }

    void ShowCosts() const override
    {
        // The two plain costs come first, then the one for the sure result; both use the same
        // price row and differ by isFix.
        RunePopup::ShowCosts();
        ShowCost(/*isFix=*/true, {{textCost3, textResource3}});
    }

    Ref<const RuneGradeUpTable> Price() const override { return BMUnit::GetRuneGradeUpInfo(baseItem->gradeUpTableID); }
    BMError Check() const override
    {
        // Send reads the same toggle. The two must agree, or one way would be checked and the
        // other sent.
        return toggle->IsOn() ? BMUnit::CheckRuneFixGradeUp(*baseItem) : BMUnit::CheckRuneGradeUp(*baseItem);
    }
    void Send() const override { GameServer::RuneGradeUpReq(baseEquip, toggle->IsOn()); }
};
COMPONENT(PopupboxRuneGradeUp)

// Into another rune.
class PopupboxRuneChange : public RunePopup {
public:
    FIELDS_OF(RunePopup)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { baseEquip = Expect<PBRuneChange>(boxArg)->baseEquip; }

protected:
    // Changing has no sure variant, so the base's two costs are enough and ShowCosts is not
    // overridden.
    Ref<const RuneGradeUpTable> Price() const override { return BMUnit::GetRuneChangeInfo(baseItem->changeTableID); }
    BMError Check() const override { return BMUnit::CheckRuneChange(*baseItem); }
    void Send() const override { GameServer::RuneChangeReq(baseEquip); }
};
COMPONENT(PopupboxRuneChange)
