#pragma once

#include "widgets/items/item_profile.h"

class BCTMPro;
struct BRArtifactInfo;

// The card of an artifact. Template: "common:ArtifactProfile".
class ArtifactProfile : public ItemProfile {
public:
    Link<Image> Exp;                // optional: a gauge for its screen to drive
    Link<BCTMPro> enhanceCountText; // its parent is the level's badge
    // These are made when they are first needed.
    Link<SceneObject> statUpgradeUI, setIconImage;
    FIELDS_OF(ItemProfile, Exp, enhanceCountText, statUpgradeUI, setIconImage)

    std::int32_t currentExp = 0;

    // No record is ignored.
    void Init(Ref<BRArtifactInfo> record, bool bDrawEquipedHero);
    void Init(const ItemInfo& row);
    void InitSetIcon();
    // Upgrade points take the place of the level.
    void InitUpgradeIcon(const BRArtifactInfo& record);

    const Ref<BRArtifactInfo>& GetInfo() const { return info; }
    std::int64_t GetUID() const;

protected:
    void Start() override;
    std::int64_t WearerUid() const override;
    std::string_view FrameTemplate() const override { return "ArtifactProfile_SelectPF"; }

private:
    // Runs `fill` once `part` is there. A newer call takes the place of one that still waits.
    void WithPart(Link<SceneObject>& part, std::string_view name, Slot& load, std::function<void()> fill);

    Ref<BRArtifactInfo> info;
    Slot setIconLoad, setSpriteLoad, badgeLoad;
};
