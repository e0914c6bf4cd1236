#include "screens/accessories/accessory_stat_change_ui.h"

#include "base/records/items/br_accessory_effect_info.h"
#include "base/records/items/br_accessory_info.h"
#include "data/rules/items/accessories.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/label.h"

COMPONENT(AccessoryStatChangeUI)

namespace {

// Where the player has no choice, only the locked row shows its lock.
void ShowLocks(const std::vector<AccessoryStatRows::Filled>& rows, std::int32_t lockedSlot, bool mayChoose)
{
    for (const auto& [row, effect] : rows) {
        const bool isLocked = effect->SlotNum == lockedSlot;
        row->lockBtn->Object()->Show(mayChoose || isLocked);
        row->lockBtn->SetUsable(mayChoose);
        row->lockBtn->SetOn(mayChoose && isLocked);
        row->SetLockOnOff(isLocked);
    }
}

} // namespace

void AccessoryStatChangeUI::Start()
{
    for (const auto& row : statListObj->GetAllBelow<AccessoryStatProgressBar>())
        row->OnSelectSlot().Subscribe(this, [this](std::int32_t slot) { lockSlot.Set(slot); });
}

void AccessoryStatChangeUI::InitWithQuestionMark(Ref<BRAccessoryInfo> accessory, std::int32_t lockedSlot)
{
    Init(accessory, /*bViewMode=*/false);
    ShowLocks(statRows, lockedSlot, /*mayChoose=*/statRows.size() > 1);

    const auto newRows = AccessoryStatRows::Show(*changedStatListObj, *accessory, BMUnit::GetAccessoryGrade(accessory->ID));
    ShowLocks(newRows, lockedSlot, /*mayChoose=*/false);
    for (const auto& [row, effect] : newRows)
        if (effect->SlotNum != lockedSlot)
            row->InitWithUnknown();
}

void AccessoryStatChangeUI::InitBeforeAfter(Ref<BRAccessoryInfo> before, const BRAccessoryInfo& after, std::int32_t lockedSlot)
{
    Init(before, /*bViewMode=*/false);
    ShowLocks(statRows, lockedSlot, /*mayChoose=*/false);

    const auto newRows = AccessoryStatRows::Show(*changedStatListObj, after, BMUnit::GetAccessoryGrade(before->ID));
    ShowLocks(newRows, lockedSlot, /*mayChoose=*/false);
    revealing = Run(RevealNewStats(newRows));
}

Sequence AccessoryStatChangeUI::RevealNewStats(std::vector<AccessoryStatRows::Filled> rows)
{
    co_await AccessoryStatRows::Reveal(std::move(rows));
    subjectEndAni.Publish();
}
