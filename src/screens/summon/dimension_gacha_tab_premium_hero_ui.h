#pragma once

#include "engine/flow/sequence.h"
#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Button;
class DimensionGachaPremiumHeroScrollView;
class Image;
class ParticleSystem;
class ResourceReward;
class UnitDetailSkeletonHelper;
struct PremiumUnitCreateInfo;

// Heroes that are made outright from two materials: their list, and the page of the one that is picked.
// Template: "scenes/dimensiongacha:PremiumTab".
class DimensionGachaTabPremiumHeroUI : public Component {
public:
    ENUM_IN_CLASS(ESTATE, LIST = 0, SELECT = 1)

    Link<DimensionGachaPremiumHeroScrollView> scrollView;
    Link<SceneObject> selectObj;
    Link<BCTMPro> nameEng1Text, nameEng2Text, nameText;
    Link<Image> webtoonImage;
    Link<UnitDetailSkeletonHelper> spineHelper;
    Link<BCTMPro> hint; // what one gets
    Link<ResourceReward> material1, material2;
    Link<Button> summonBtn;
    Link<ParticleSystem> summonParticle;
    FIELDS_OF(Component, scrollView, selectObj, nameEng1Text, nameEng2Text, nameText, webtoonImage, spineHelper, hint, material1,
              material2, summonBtn, summonParticle)

    // From a hero's page to the list, and from there to the previous screen.
    void HandleBackButton();

protected:
    void Start() override;

private:
    void ShowHero(const PremiumUnitCreateInfo& recipe);
    void ShowTerms();
    void Summon();
    Sequence Create(std::int32_t heroID);

    Reactive<ESTATE> sceneState{ESTATE::LIST};
    Reactive<Ref<const PremiumUnitCreateInfo>> selectSummonUnit;
    RunSlot creating;
    AimedGuard request;
};
