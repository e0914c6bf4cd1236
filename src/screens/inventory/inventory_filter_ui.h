#pragma once

#include "data/rules/items/item_filter.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"

// A panel that slides down over the list and edits a saved filter in place. Loading a filter that was never saved makes it.
class InventoryFilterUI : public Component {
public:
    Link<SceneObject> sheet; // all that is seen; hidden while the panel is away
    Link<Button> closeFilterObj;
    Link<Toggle> gradeCToggle, gradeBToggle, gradeAToggle, gradeSToggle, gradeSSToggle; // any toggle may be none
    FIELDS_OF(Component, sheet, closeFilterObj, gradeCToggle, gradeBToggle, gradeAToggle, gradeSToggle, gradeSSToggle)

    bool Visible() const { return isVisible; }
    void SetVisible(bool bValue);
    // After the player has changed a flag.
    Stream<> OnToggleChange() const { return changes; }

protected:
    using Toggles = std::vector<Link<Toggle>>;

    void Start() override;
    // Those that come before the grades, in the order of the filter's flags.
    virtual Toggles KindToggles() const { return {}; }
    void Load(ItemFilter loaded);

private:
    Toggles AllToggles() const;

    std::optional<ItemFilter> filter;
    bool isVisible = false;
    Subject<> changes;
};

class WeaponArtipactFilterUI : public InventoryFilterUI {
public:
    Link<Toggle> setAtkToggle, setHpToggle, setCriticalRateToggle, setProtectionToggle, setLifeStealToggle, setResistToggle,
        setGuardToggle, setCriticalDamageToggle;
    FIELDS_OF(InventoryFilterUI, setAtkToggle, setHpToggle, setCriticalRateToggle, setProtectionToggle, setLifeStealToggle,
              setResistToggle, setGuardToggle, setCriticalDamageToggle)

    void LoadFilterData(WeaponFilterData::SAVE_INDEX saveIndex);

protected:
    Toggles KindToggles() const override;
};

class SceneCardFilterUI : public InventoryFilterUI {
public:
    Link<Toggle> roletypeFightToggle, roletypeWeaponToggle, roletypeElementToggle, roletypeSkillToggle, roletypeGodToggle,
        roletypeDevilToggle, commonToggle, privateToggle;
    FIELDS_OF(InventoryFilterUI, roletypeFightToggle, roletypeWeaponToggle, roletypeElementToggle, roletypeSkillToggle,
              roletypeGodToggle, roletypeDevilToggle, commonToggle, privateToggle)

    void LoadFilterData();

protected:
    Toggles KindToggles() const override;
};

class AccessoryExclusiveItemFilterUI : public InventoryFilterUI {
public:
    FIELDS_OF(InventoryFilterUI)

    void LoadAccessoryFilterUI();
    void LoadExclusiveLookItemFilterUI();
};
