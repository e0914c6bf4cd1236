/*
 * Edits the flags of a saved filter through toggles, where a toggle and its flag share one place
 * number. A subclass fetches or creates the record and passes it to Load, which sets the toggles
 * from the flags; later presses write the flag and publish a change. Kind toggles come first and
 * the five grades follow, so KindToggles must keep the order of ItemFilter::Flags.
 */
#include "screens/inventory/inventory_filter_ui.h"

#include "data/player/local_settings.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/tweens.h"

COMPONENT(WeaponArtipactFilterUI)
COMPONENT(SceneCardFilterUI)
COMPONENT(AccessoryExclusiveItemFilterUI)

namespace {

constexpr double SlideSeconds = 0.5;

template<class Record> Ref<Record> SavedOrNew(Ref<Record> saved, void (*save)(const Ref<Record>&), Record fresh = {})
{
    if (saved)
        return saved;
    const auto made = Ref<Record>::Of(std::move(fresh));
    save(made);
    return made;
}

} // namespace

void InventoryFilterUI::Start()
{
    closeFilterObj->OnPress().Subscribe(this, [this] { SetVisible(false); });
    const Toggles toggles = AllToggles();
    for (std::size_t place = 0; place < toggles.size(); ++place) {
        // An absent toggle is skipped but its place still counts, so the toggles after it keep
        // their own flags.
        if (!toggles[place])
            continue;
        toggles[place]->OnPress().Subscribe(this, [this, place](bool isOn) {
            // A toggle may be pressed before a filter is loaded, and then there is no flag to
            // write.
            if (!filter)
                return;
            *filter->Flags()[place] = isOn;
            changes.Publish();
        });
    }
}

InventoryFilterUI::Toggles InventoryFilterUI::AllToggles() const
{
    // With eight kind toggles, grade C lands at place 8 and grade SS at place 12.
    Toggles toggles = KindToggles();
    toggles.insert(toggles.end(), {gradeCToggle, gradeBToggle, gradeAToggle, gradeSToggle, gradeSSToggle});
    return toggles;
}

void InventoryFilterUI::Load(ItemFilter loaded)
{
    filter = std::move(loaded);
    const Toggles toggles = AllToggles();
    for (std::size_t place = 0; place < toggles.size(); ++place)
        if (toggles[place])
            toggles[place]->SetOn(*filter->Flags()[place]);
}

void InventoryFilterUI::SetVisible(bool bValue)
{
    // Stores the new state and leaves if it is the old one, so a repeated call starts no second
    // slide.
    if (std::exchange(isVisible, bValue) == bValue)
        return;
    // The sheet has to be seen during a slide in either direction. Whether it stays is read from
    // isVisible when the slide ends.
    sheet->Show(true);
    Tweens::MoveY(Object(), isVisible ? 0 : Object()->transform.Height(), SlideSeconds)
        .SetEase(Ease::OutCubic)
        .OnComplete([this] { sheet->Show(isVisible); });
}

void WeaponArtipactFilterUI::LoadFilterData(WeaponFilterData::SAVE_INDEX saveIndex)
{
    const auto record =
        SavedOrNew(BMUserInfo::GetWeaponFilterData(saveIndex), BMUserInfo::SetWeaponFilterData, {.saveIndex = saveIndex});

    // No artifact is of these two set types. A damaged file must not leave a flag set that has no toggle.
    const bool hasAllTypes = saveIndex == WeaponFilterData::SAVE_INDEX::WEAPON;
    ShowPart(setProtectionToggle, hasAllTypes);
    ShowPart(setResistToggle, hasAllTypes);
    // Cleared before Load, which copies the flags to the toggles.
    if (!hasAllTypes)
        record->filterProtection = record->filterResist = false;
    Load(ItemFilter(record));
}

InventoryFilterUI::Toggles WeaponArtipactFilterUI::KindToggles() const
{
    return {setAtkToggle,       setHpToggle,     setCriticalRateToggle, setProtectionToggle,
            setLifeStealToggle, setResistToggle, setGuardToggle,        setCriticalDamageToggle};
}

void SceneCardFilterUI::LoadFilterData()
{
    Load(ItemFilter(SavedOrNew(BMUserInfo::GetSceneCardFilterData(), BMUserInfo::SetSceneCardFilterData)));
}

InventoryFilterUI::Toggles SceneCardFilterUI::KindToggles() const
{
    return {roletypeFightToggle, roletypeWeaponToggle, roletypeElementToggle, roletypeSkillToggle,
            roletypeGodToggle,   roletypeDevilToggle,  commonToggle,          privateToggle};
}

void AccessoryExclusiveItemFilterUI::LoadAccessoryFilterUI()
{
    Load(ItemFilter(SavedOrNew(BMUserInfo::GetAccessoryFilterData(), BMUserInfo::SetAccesoryFilterData)));
}

void AccessoryExclusiveItemFilterUI::LoadExclusiveLookItemFilterUI()
{
    Load(ItemFilter(SavedOrNew(BMUserInfo::GetExclusiveLookItemFilterData(), BMUserInfo::SetExclusiveLookItemFilter)));
}
