/*
 * Turns the two kinds of selection, by amount and by card, into sales. A template puts the grade
 * buttons, the price and the sell button on top of either panel, and the subclasses say what may
 * be chosen and what a grade means for their items. A touch or a grade button changes the
 * selection, UpdateUI redraws it along with the price, and the sell button hands it to the
 * confirmation popup. After that the amount panel starts afresh, while the card panel waits for
 * the player's records to change.
 */
#include "content/rows/possessions/item_info.h"
#include "data/rules/items/items.h"
#include "data/rules/resources.h"
#include "framework/popups/error_popups.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/items.h"
#include "screens/inventory/inventory_side_panel.h"
#include "screens/inventory/sale.h"
#include "widgets/cells/resource_icon_helper.h"

// What the two kinds of sell panel add to a selection: the buttons that choose a whole grade, the price, and the sale.
template<class Panel> class SellPanel : public Panel {
public:
    Link<Button> sellBtn, SSTypeBtn, STypeBtn, ATypeBtn, BTypeBtn, CTypeBtn;
    Link<SceneObject> gradeButtons;
    Link<Label> rewardGoldText;
    FIELDS_OF(Panel, sellBtn, SSTypeBtn, STypeBtn, ATypeBtn, BTypeBtn, CTypeBtn, gradeButtons, rewardGoldText)

protected:
    void Start() override
    {
        // The base wiring must be set up as well, or the panel would neither open nor take
        // touches.
        Panel::Start();
        // The buttons are listed from the lowest grade up, so C gets 1, B 2, A 3, S 4 and SS 5.
        // Each handler captures its own copy of the number.
        for (std::int32_t grade = 0; const auto& button : {CTypeBtn, BTypeBtn, ATypeBtn, STypeBtn, SSTypeBtn}) {
            button->OnPress().Subscribe(this, [this, grade = ++grade] {
                // This only fills the selection, so the redraw has to follow.
                AllItemSelectFromGrade(grade);
                this->UpdateUI();
            });
        }
        sellBtn->OnPress().Subscribe(this, [this] { Sell(); });
        this->Scene().OnSelectTabAsObserable().Subscribe(this, [this] { gradeButtons->Show(this->Scene().Tab().sellsByGrade); });
    }

    void ShowYield() override
    {
        rewardGoldText->SetText(this->Digits(Sale::Price(this->items), this->Scene().Tab().groupsPrice));
        // Sale::Ask reads the first item, so an empty selection must not get that far.
        sellBtn->SetUsable(!this->items.empty());
    }

    // Of what the list shows under its filter.
    virtual void AllItemSelectFromGrade(std::int32_t grade) = 0;
    virtual void Sell() { Sale::Ask(this->items); }
};

// Sells equipment, exclusive looks and other items by amount.
class InventorySideResourceSellUI : public SellPanel<InventorySideAmountPanel> {
public:
    FIELDS_OF(SellPanel)

protected:
    // No reward popup follows this kind of sale.
    void Start() override
    {
        SellPanel::Start();
        GameServer::OnItemSell().Subscribe(this, [] { BMSound::Instance()->PlayAudioClipEffectSound("sfx_GetReward"); });
    }

    InventorySide Side() const override { return InventorySide::AmountSale; }

    void Choose(const InventoryCell& touched) override
    {
        if (!CanSell(touched.item))
            return BMPopupBox::ShowClientError(BMError::Error_CheckSellAble);
        SellPanel::Choose(touched);
    }

    void AllItemSelectFromGrade(std::int32_t grade) override
    {
        // Takes all that is left of each match: with 10 held and 4 chosen, 6 are added. A second
        // press finds nothing left and changes nothing; it does not undo the first.
        for (const InventoryItem& item : Scene().list->Items())
            if (const auto& resource = item.As<BRResourceInfo>(); CanSell(item) && BMUnit::GetItemViewColor(item.itemID) == grade)
                Add(resource, Left(*resource));
    }

    void Mark(const InventoryCell& cell) const override
    {
        SellPanel::Mark(cell);
        // Set both ways on each pass, so a cell does not keep the grey of an item it showed
        // before.
        cell.object->Get<ResourceReward>()->iconHelper->SetGrayScale(!CanSell(cell.item));
    }

    // The selection goes to the popup for good.
    void Sell() override
    {
        // The selection is emptied before the popup opens, so later choices in the panel cannot
        // alter the amounts being sold.
        Sale::Ask(std::exchange(items, {}));
        UpdateUI();
    }

private:
    static bool CanSell(const InventoryItem& item) { return BMResource::CheckSell(*item.As<BRResourceInfo>()); }
};
COMPONENT(InventorySideResourceSellUI)

// Sells artifacts, scene cards and accessories. The selection stays until its cards are gone.
class InventorySideCardSellUI : public SellPanel<InventorySidePanel> {
public:
    FIELDS_OF(SellPanel)

protected:
    InventorySide Side() const override { return InventorySide::CardSale; }
    std::int64_t Count() const override { return std::ssize(items); }

    // A worn card is refused with the tab's message, a locked one without any. Otherwise the touch
    // switches the card: if nothing was erased it was not yet chosen, and so it is added.
    void Choose(const InventoryCell& touched) override
    {
        if (touched.item.isWorn)
            return BMPopupBox::ShowClientError(Scene().Tab().refusal);
        if (touched.item.isLocked)
            return;
        if (std::erase_if(items, [&](const InventoryItem& chosen) { return chosen.uid == touched.item.uid; }) == 0)
            items.push_back(touched.item);
        UpdateUI();
    }

    void AllItemSelectFromGrade(std::int32_t grade) override
    {
        for (const InventoryItem& card : Scene().list->Items())
            if (const auto row = BMUnit::GetItemInfo(card.itemID);
                row && row->itemGrade == grade && card.IsSpare() && !IsChosen(card))
                items.push_back(card);
    }

    // A card that has changed stays chosen, as it is now.
    void DropWhatIsGone() override
    {
        if (items.empty())
            return;
        // Looks through all that the tab owns and not just the list on show, so a chosen card that
        // the filter hides is not lost.
        const InventoryItems owned = Scene().Tab().owned();
        // The old selection is moved out and refilled in the same order with the present items. A
        // card that is gone, or is no longer spare, is left out.
        for (const InventoryItem& chosen : std::exchange(items, {}))
            if (const auto now = std::ranges::find(owned, chosen.uid, &InventoryItem::uid); now != owned.end() && now->IsSpare())
                items.push_back(*now);
    }

    void Mark(const InventoryCell& cell) const override
    {
        // Generic because the cells of scene cards carry another component than those of artifacts
        // and accessories, though both can be selected and deselected.
        const auto mark = [&](auto card) { IsChosen(cell.item) ? card->SelectItem() : card->DeselectItem(); };
        if (cell.item.Is<BRSceneCard>())
            mark(cell.object->Get<SceneCardProfile>());
        else
            mark(cell.object->Get<ItemProfile>());
    }

private:
    // Goes by uid and not by record, so that a card is still recognised when its record has been
    // replaced.
    bool IsChosen(const InventoryItem& card) const { return std::ranges::count(items, card.uid, &InventoryItem::uid) > 0; }
};
COMPONENT(InventorySideCardSellUI)
