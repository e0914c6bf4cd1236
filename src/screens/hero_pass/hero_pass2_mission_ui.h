#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class HeroPass2MissionIcon;
class Image;
class MissionMoveSceneButton;

// A chain of missions of a second pass, with the points that it has earned and a way to where it is advanced.
class HeroPass2MissionUI : public Component {
public:
    Link<BCTMPro> titleText, getPointText;
    std::vector<Link<HeroPass2MissionIcon>> icons;
    Link<Image> gotoBtnImage, gotoBtnImage2;
    Link<MissionMoveSceneButton> gotoBtn;
    std::int32_t line = 0;
    FIELDS_OF(Component, titleText, getPointText, icons, gotoBtnImage, gotoBtnImage2, gotoBtn, line)

    // Hides itself when the pass has no such line.
    void Init(std::int32_t passType);
    // Whether one of them waits to be claimed.
    bool IsDue() const;

private:
    void ShowWay(std::int32_t missionID);
};
