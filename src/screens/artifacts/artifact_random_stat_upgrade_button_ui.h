#pragma once

#include "engine/scene/component.h"

class Label;
class ParticleSystem;
class Toggle;
class TweenAnimation;
struct BRArtifactEffectInfo;

// One option of an artifact. While its toggle is on, it shows what the next upgrade adds.
class ArtifactRandomStatUpgradeButtonUI : public Component {
public:
    Link<Label> statNameText, statValueText, statUpgradeCountText, upgradeStatText;
    Link<Toggle> upgradeBtn;
    Link<SceneObject> selectImage;
    Link<ParticleSystem> particle;
    Link<TweenAnimation> accessoryAnimation; // plays when it is chosen
    Color colorHover, colorDefault;
    FIELDS_OF(Component, statNameText, statValueText, statUpgradeCountText, upgradeStatText, upgradeBtn, selectImage, particle,
              accessoryAnimation, colorHover, colorDefault)

    void Init(std::int32_t itemID, Ref<BRArtifactEffectInfo> option);
    void ShowChosen(bool isChosen);
    std::int32_t SlotNum() const;

private:
    Ref<BRArtifactEffectInfo> info;
};
