#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Button;
class Image;
class RequestGuard;
class ResourceIconHelper;
class TweenAnimation;
class TweenAnimationExtensions2;

// The widgets of the hero tab that tell how the player stands with the selected cube.

// The hero for whom a choice cube is set, and the summons that are left. It hides itself for any other cube.
class DimensionGachaChoiceCubeUI : public Component {
public:
    Link<Image> profile;
    Link<SceneObject> unknownProfile; // while no hero is chosen
    Link<Button> heroChangeBtn;
    Link<BCTMPro> remainCountText;
    std::vector<Link<SceneObject>> summonActiveObjs;     // shown while summons are left
    Link<TweenAnimationExtensions2> animationExtensions; // this and the next may be none
    Link<TweenAnimation> openAni;
    FIELDS_OF(Component, profile, unknownProfile, heroChangeBtn, remainCountText, summonActiveObjs, animationExtensions, openAni)

    void Init(std::int32_t cubeID);
    void DoPlay();

    // The popup in which the hero is chosen, with one of them marked or -1.
    static void ShowHeroSelect(std::int32_t cubeID, std::int32_t markedHero);

protected:
    void Start() override;
    void Shown() override;
    void Hidden() override;

private:
    std::int32_t gachaID = -1;
};

// The points towards a guaranteed hero. It hides itself for a cube that has none.
class DimensionGachaRelayPointUI : public Component {
public:
    bool use = true;
    Link<Image> relayPointProgressBar;
    Link<BCTMPro> relayPointText;
    Link<SceneObject> RelayPointParticleSystem;
    Link<BCTMPro> notice;
    Link<Button> heroSelectBtn; // may be none
    FIELDS_OF(Component, use, relayPointProgressBar, relayPointText, RelayPointParticleSystem, notice, heroSelectBtn)

    void Init(std::int32_t cubeID);

    // Opens the choice of the hero whom the full gauge brings. He costs a summon, so it neither begins during one nor lets one
    // begin.
    void AskForHeroes(RequestGuard& summons);

protected:
    void Start() override;

private:
    std::int32_t gachaID = 0;
};

// The price on a button that buys summons.
class DimensionGachaResetIconUI : public Component {
public:
    Link<ResourceIconHelper> icon;
    Link<BCTMPro> price;
    std::int32_t summonCount = 1;
    FIELDS_OF(Component, icon, price, summonCount)

    void SetIcon(std::int32_t gachaID);
};
