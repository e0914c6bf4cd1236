#pragma once

#include "screens/inventory/inventory_side_menu_ui.h"

// A panel beside the list that gathers a selection from it. Closing it drops the selection; a touch on its own list drops an
// entry.
class InventorySidePanel : public Component {
public:
    Link<InventorySideMenuUI> dependencyScript;
    Link<SceneObject> sheet; // all that is seen
    Link<InventoryList> scrollView;
    Link<BCTMPro> itemCountText;
    Link<SceneObject> noItem;
    FIELDS_OF(Component, dependencyScript, sheet, scrollView, itemCountText, noItem)

    void UpdateUI();

protected:
    void Start() override;
    InventorySceneInit& Scene() const { return *dependencyScript->dependencyScript; }
    static std::string Digits(std::int64_t number, bool isGrouped);

    virtual InventorySide Side() const = 0;
    virtual void Choose(const InventoryCell& touched) = 0;
    // Brings the selection into line with what the player has now.
    virtual void DropWhatIsGone() = 0;
    // How many things are chosen.
    virtual std::int64_t Count() const = 0;
    // Draws what the selection will bring.
    virtual void ShowYield() = 0;
    // For a cell of the tab's list. The cells are made anew when the panel closes.
    virtual void Mark(const InventoryCell& cell) const = 0;

    InventoryItems items;

private:
    bool IsOpen() const;
    void Drop(const InventoryItem& entry);
    void MarkCells() const;
};

// The selection holds copies of resources, one for each key, with the chosen amounts.
class InventorySideAmountPanel : public InventorySidePanel {
public:
    FIELDS_OF(InventorySidePanel)

protected:
    // Asks how many.
    void Choose(const InventoryCell& touched) override;
    void DropWhatIsGone() override;
    std::int64_t Count() const override;
    void Mark(const InventoryCell& cell) const override;

    std::vector<Ref<BRResourceInfo>> Amounts() const { return RecordsOf<BRResourceInfo>(items); }
    // What the player holds of it beyond the chosen amount.
    std::int64_t Left(const BRResourceInfo& resource) const;
    // At most what is left.
    void Add(const Ref<BRResourceInfo>& resource, std::int64_t amount);

private:
    Ref<BRResourceInfo> EntryOf(const BRResourceInfo& resource) const;
};
