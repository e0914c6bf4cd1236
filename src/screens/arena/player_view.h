#pragma once

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

struct BRArenaInfo;

// The parts of a screen that show one player of an arena.
struct PlayerView {
    Link<Image> tier;
    Link<BCTMPro> points, power, level;
    Link<Label> name;
    Link<ResourceIconHelper> face;
    Link<UnitDetailSkeletonHelper> figure, shadow; // optional

    void Show(const BRArenaInfo& player, std::int32_t totalPower) const;
    // Name, rank and face are the account's, which may be newer than those of its standing.
    void ShowOwn(const BRArenaInfo& standing, std::int32_t totalPower) const;

private:
    void ShowStanding(const BRArenaInfo& standing, std::int32_t totalPower) const;
    void ShowPerson(const std::string& nickname, std::int32_t rank, std::int32_t profileID, std::int32_t skinIndex) const;
};
