#pragma once

#include "framework/scenes/base_scene.h"
#include "framework/text/bctm_pro.h"
#include "screens/hero_dungeon/hero_dungeon_color_pack_ui.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

// A screen beside which the hero stands whose dungeon was chosen. Template: "scenes/herodungeon:ChosenHero".
class ChosenHeroScene : public BaseScene {
public:
    Link<HeroDungeonColorPackUI> colorPackUI;
    Link<BCTMPro> heroName;
    Link<Image> profileImage;
    Link<UnitDetailSkeletonHelper> heroProfile, heroShadow;
    FIELDS_OF(BaseScene, colorPackUI, heroName, profileImage, heroProfile, heroShadow)

protected:
    void ShowHero(std::int32_t unitID);
};
