#pragma once

#include "engine/scene/component.h"

class Button;
class ResourceReward;
struct BRResourceInfo;

// A needed amount, with a button to the shop while the player lacks it and it is for sale.
// Template: "common:ResourceRewardShopButton".
class ResourceRewardShopButton : public Component {
public:
    Link<ResourceReward> resourceReward;
    Link<Button> shopBtn;
    FIELDS_OF(Component, resourceReward, shopBtn)

    Ref<BRResourceInfo> brResourceinfo;

    void Init(Ref<BRResourceInfo> resource);

protected:
    void Start() override;
};
