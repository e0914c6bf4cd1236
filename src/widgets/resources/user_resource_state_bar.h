#pragma once

#include "base/enums/rewards/resource_type.h"
#include "base/type3_key.h"
#include "engine/scene/component.h"

class Label;
class ResourceIconHelper;
struct BRResourceInfo;

// How much the player has of one resource, read anew every second. Template: "common:ResourceBar".
class UserResourceStateBar : public Component {
public:
    ResourceType type = ResourceType::Gold;
    std::int32_t type2 = -1;
    Link<ResourceIconHelper> icon;
    Link<Label> text; // a BCTMPro beside it gets the amount, and the maximum, as its arguments
    bool visibleMaxValue = false;
    FIELDS_OF(Component, type, type2, icon, text, visibleMaxValue)

    // None changes nothing.
    void Init(const Ref<BRResourceInfo>& cost);
    void Init(std::int32_t newType1, std::int32_t newType2);
    void UpdateInfo();
    Type3Key Key() const { return {ToInt(type), type2, -1}; }

protected:
    void Shown() override { Run(UpdateUI()); }

private:
    Sequence UpdateUI();
};
