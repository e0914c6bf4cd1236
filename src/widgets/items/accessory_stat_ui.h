#pragma once

#include "widgets/heroes/unit_profile.h"
#include "widgets/items/accessory_profile.h"
#include "widgets/items/accessory_stat_progress_bar.h"

// An accessory with its wearer and its stats. Template: "common:AccessoryStatUI".
class AccessoryStatUI : public Component {
public:
    Link<Label> nameText, typeText; // the second is optional
    Link<AccessoryProfile> accessoryProfile;
    Link<UnitProfile> equipUnitProfile; // optional
    Link<SceneObject> statListObj;
    FIELDS_OF(Component, nameText, typeText, accessoryProfile, equipUnitProfile, statListObj)

    // View mode leaves the wearer out.
    void Init(Ref<BRAccessoryInfo> accessory, bool bViewMode);
    // The stats come in one by one.
    void InitWithAnimation(Ref<BRAccessoryInfo> accessory);

protected:
    std::vector<AccessoryStatRows::Filled> statRows;
    RunSlot revealing;
};
