/*
 * Keeps the selection of a side panel and redraws the panel whenever that selection or the
 * player's belongings change. Touches reach Choose by way of the side menu, while the scene's
 * signals clear, correct or redraw what was chosen. The base class does the wiring and drawing and
 * leaves the meaning of an entry to its subclasses; the amount panel adds entries that carry a
 * number, asked for in a popup.
 */
#include "screens/inventory/inventory_side_panel.h"

#include "base/record_lists.h"
#include "data/player/possessions/resources.h"
#include "framework/extensions/numbers.h"
#include "framework/popup_args/inventory.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"

void InventorySidePanel::Start()
{
    // The selection is emptied before the redraw, so that a panel that opens starts with nothing
    // chosen.
    Scene().IsSideOpen().Subscribe(this, [this] {
        items.clear();
        sheet->Show(IsOpen());
        UpdateUI();
    });
    const auto isOpen = [this] { return IsOpen(); };
    Scene().OnListRebuilt().Where(isOpen).Subscribe(this, [this] {
        // The amounts must be corrected before they are drawn, or the count and yield would
        // include things the player no longer has.
        DropWhatIsGone();
        UpdateUI();
    });
    // New cells know nothing of the selection, so they are marked as soon as they are made.
    Scene().list->OnCellsMade().Where(isOpen).Subscribe(this, [this] { MarkCells(); });
    dependencyScript->OnItemSelect().Where(isOpen).Subscribe(this, [this](const InventoryCell& cell) { Choose(cell); });
    scrollView->OnItemSelect().Subscribe(this, [this](const InventoryCell& cell) { Drop(cell.item); });
}

bool InventorySidePanel::IsOpen() const
{
    // Panels share the scene's one open state, so each also checks that the tab on show asks for
    // its side.
    return Scene().IsSideOpen().Value() && Scene().Tab().side == Side();
}

std::string InventorySidePanel::Digits(std::int64_t number, bool isGrouped)
{
    return isGrouped ? BromExtentions::ValueToString(number) : std::to_string(number);
}

// Takes out the whole entry, with all of its amount, not one piece of it.
void InventorySidePanel::Drop(const InventoryItem& entry)
{
    std::erase_if(items, [&](const InventoryItem& chosen) { return chosen.record == entry.record; });
    UpdateUI();
}

void InventorySidePanel::UpdateUI()
{
    if (!IsOpen())
        return;
    itemCountText->SetText(Digits(Count(), Scene().Tab().groupsCount));
    scrollView->SetItemList(items);
    noItem->Show(items.empty());
    ShowYield();
    MarkCells();
}

void InventorySidePanel::MarkCells() const
{
    for (const InventoryCell& cell : Scene().list->Cells())
        Mark(cell);
}

// Offers only what is not yet chosen: with 10 held and 4 chosen, the popup goes up to 6, and an
// answer of 2 makes the entry 6.
void InventorySideAmountPanel::Choose(const InventoryCell& touched)
{
    const auto resource = touched.item.As<BRResourceInfo>();
    if (Left(*resource) < 1)
        return BMPopupBox::ShowClientError(Scene().Tab().refusal);

    const auto split = Ref<PBResourceSplit>::Make();
    // The limit is written into a clone, so the record behind the list keeps its real amount.
    split->resourceInfo = resource.Clone();
    split->resourceInfo->Value1 = Left(*resource);
    split->OnComplete.Subscribe(this, [this](const Ref<BRResourceInfo>& chosen) {
        // The cell is looked up when the answer comes, as the list may have changed under the
        // popup. Without a cell there is only no effect; the amount is still added.
        if (const auto cell = Scene().list->resourceScrollView->GetItem(*chosen))
            dependencyScript->PlayDecreaseEffect(cell);
        Add(chosen, chosen->Value1);
        UpdateUI();
    });
    BMPopupBox::ShowPopupBox(split);
}

void InventorySideAmountPanel::DropWhatIsGone()
{
    // These are the records that items holds, so the change reaches the selection. With 8 chosen
    // and 5 still held the entry falls to 5; with none held it falls to 0 and is erased below.
    for (const auto& entry : Amounts())
        entry->Value1 = std::min(entry->Value1, BMUserInfo::GetResourceValue(*entry));
    std::erase_if(items, [](const InventoryItem& entry) { return entry.As<BRResourceInfo>()->Value1 < 1; });
}

void InventorySideAmountPanel::Mark(const InventoryCell& cell) const
{
    const auto reward = cell.object->Get<ResourceReward>();
    EntryOf(*cell.item.As<BRResourceInfo>()) ? reward->SelectItem() : reward->DeselectItem();
}

std::int64_t InventorySideAmountPanel::Count() const
{
    // Adds up amounts, not entries: 3 of one resource and 4 of another count as 7.
    return SumOf(Amounts(), &BRResourceInfo::Value1);
}

Ref<BRResourceInfo> InventorySideAmountPanel::EntryOf(const BRResourceInfo& resource) const
{
    return FindFirst(Amounts(), [&](const BRResourceInfo& entry) { return entry.CompareKey(resource); });
}

// Can be negative until DropWhatIsGone has run: 3 held and 5 chosen give -2. Callers therefore
// test for less than 1, not for 0.
std::int64_t InventorySideAmountPanel::Left(const BRResourceInfo& resource) const
{
    const auto entry = EntryOf(resource);
    return BMUserInfo::GetResourceValue(resource) - (entry ? entry->Value1 : 0);
}

void InventorySideAmountPanel::Add(const Ref<BRResourceInfo>& resource, std::int64_t amount)
{
    // Limits the amount again, since the player may hold less by now than when the popup opened.
    amount = std::min(amount, Left(*resource));
    if (amount < 1)
        return;
    if (const auto entry = EntryOf(*resource)) {
        entry->Value1 += amount;
        return;
    }
    // The given record may be the list's own, so the chosen amount goes into a clone.
    const auto entry = resource.Clone();
    entry->Value1 = amount;
    items.emplace_back(entry);
}
