#pragma once

#include "engine/scene/component.h"

class ArtifactOptionsUI;
class BCTMPro;
class Button;
class DiscountBadge;
class Image;
class ResourceReward;
struct BRArtifactInfo;

// What the chosen materials would make of an artifact, what that costs, and the button that does it.
class ArtifactEnhanceUI : public Component {
public:
    using Artifacts = std::vector<Ref<BRArtifactInfo>>;

    Link<ArtifactOptionsUI> optionsUI;
    Link<Image> expProgressBar, addExpProgressBar; // now, and with the materials
    Link<BCTMPro> plusEnhanceLevelText, plusEnhanceExpText;
    Link<BCTMPro> ExpText;
    Link<ResourceReward> cost;
    Link<DiscountBadge> saleObj;
    Link<SceneObject> warning; // the level-up will also raise options that are there
    Link<Button> enhanceBtn, randomStatUpgradeBtn;
    FIELDS_OF(Component, optionsUI, expProgressBar, addExpProgressBar, plusEnhanceLevelText, plusEnhanceExpText, ExpText, cost,
              saleObj, warning, enhanceBtn, randomStatUpgradeBtn)

    void Init(Ref<BRArtifactInfo> artifact, Artifacts materials);

protected:
    void Start() override;

private:
    void ShowExperience(const BRArtifactInfo& next, std::int64_t addedExp);
    void ShowOptions(const BRArtifactInfo& next);
    void ShowRandomOptions(const BRArtifactInfo& next);
    void ConfirmLevelUp();
    void UpgradeOptions() const;

    Ref<BRArtifactInfo> target;
    Artifacts materialList;
};
