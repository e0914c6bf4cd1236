#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"

// The face of a floor's boss, and the floor's number. Template: "common:BossDungeonIcon".
class BossDungeonIcon : public Component {
public:
    Link<Image> icon;
    Link<BCTMPro> textRank;
    FIELDS_OF(Component, icon, textRank)

    // It hides for a dungeon of another mode.
    void InitBossInfo(std::int32_t dungeonID);
};
