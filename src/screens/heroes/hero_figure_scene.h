#pragma once

#include "engine/ui/graphics/image.h"
#include "widgets/heroes/unit_info_dependecy.h"
#include "widgets/small/group_backgound.h"

// The base of the detail screens: the selected hero, large, before the colours of his faction. Each reply that may have changed
// him draws him anew.
class HeroFigureScene : public UnitInfoDependecy {
public:
    Link<GroupBackgound> imgBackground;
    Link<UnitDetailSkeletonHelper> imgUnitDetailShadow;
    Link<Image> imgUnitDetailBack;
    Link<SceneObject> figure; // the illustration with its shadow
    FIELDS_OF(UnitInfoDependecy, imgBackground, imgUnitDetailShadow, imgUnitDetailBack, figure)

protected:
    void Start() override;

    // The hero slides in from the left for -1, and from the right for 1.
    void OnUpdateUnit(std::int32_t direction);
    void React(std::int32_t reaction, bool voice);

private:
    void ReadHeroAgain();
    void ShowIllustration(const BRUnitInfo& hero);

    Vec2 profileOriginPos;
    std::optional<std::array<std::int32_t, 3>> shownLook;
};
