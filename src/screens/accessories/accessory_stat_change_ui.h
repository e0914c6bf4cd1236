#pragma once

#include "widgets/items/accessory_stat_ui.h"

// An accessory's stats beside those of a new roll. One of them can be locked, and then stays as it is.
class AccessoryStatChangeUI : public AccessoryStatUI {
public:
    Link<SceneObject> changedStatListObj;
    FIELDS_OF(AccessoryStatUI, changedStatListObj)

    // Before the roll.
    void InitWithQuestionMark(Ref<BRAccessoryInfo> accessory, std::int32_t lockedSlot);
    // After it: the new stats come in one by one.
    void InitBeforeAfter(Ref<BRAccessoryInfo> before, const BRAccessoryInfo& after, std::int32_t lockedSlot);

    // The slot that the player has locked, or -1; at once and at each change.
    Stream<std::int32_t> OnChangeLockSlot() const { return lockSlot; }
    Stream<> OnEndedNewStatAnimation() const { return subjectEndAni; }

protected:
    void Start() override;

private:
    Sequence RevealNewStats(std::vector<AccessoryStatRows::Filled> rows);

    Reactive<std::int32_t> lockSlot{-1};
    Subject<> subjectEndAni;
};
