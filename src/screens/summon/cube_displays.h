#pragma once

#include "base/records/fwd.h"
#include "engine/core/color.h"
#include "engine/scene/component.h"

class BCTMPro;
class SkeletonGraphic;
class UnitDetailSkeletonHelper;

// What presents a cube on the summon screen: its button, its banner and its terms.

// The labels of a cube's button. All of its parts are optional.
class EventCubeInfo : public Component {
public:
    Link<BCTMPro> eventtime;
    Link<SceneObject> check;
    Link<BCTMPro> cubename;
    Link<SceneObject> eventMark;
    Link<BCTMPro> baseGachaCountText; // only on the base cube's button
    Link<SkeletonGraphic> cubeObject;
    FIELDS_OF(Component, eventtime, check, cubename, eventMark, baseGachaCountText, cubeObject)

    void OnOffMark(bool on);
    void SetName(std::int32_t stringID);
    Color GetCubeColor() const;
    void SetViewEventDate(const Ref<BREventInfo>& event);
    void SetBasicGacha(std::int32_t gachaID, std::int32_t count, std::int32_t most);

protected:
    void Start() override;

private:
    std::int32_t baseGachaID = 1;
    std::int32_t baseGachaMaxCount = 3;
};

// The picture that stands in the keeper's place while its cube is selected. A choice cube shows the chosen hero.
class BannerInfo : public Component {
public:
    Link<SceneObject> banner; // holds the image, and the hero
    Link<UnitDetailSkeletonHelper> spine;
    Link<SceneObject> nobody; // in the hero's place until one is chosen
    FIELDS_OF(Component, banner, spine, nobody)

    bool bannerExist = false;

    void Init(std::int32_t cubeID, std::int32_t bannerID);

private:
    void SetViewBanner(std::int32_t bannerID);
    void SetSpine();

    std::int32_t gachaID = -1;
};

// A title and some lines on what a summon offers.
class SummonInfoBox : public Component {
public:
    Link<BCTMPro> info;      // copied for each line
    Link<BCTMPro> infoTitle; // may be none
    FIELDS_OF(Component, info, infoTitle)

    void SetTitle(std::int32_t stringID, Color color);
    void SetStringInfo(const std::vector<std::int32_t>& stringIDs);
    // A hidden copy, right after this one.
    Link<SummonInfoBox> MakeTwin() const;
};
