#pragma once

#include "content/rows/rows.h"
#include "engine/scene/component.h"

class BCTMPro;
class Image;
struct BRUnitInfo;
struct UnitAwakenRoleStat;

// The badge of a hero card that shows how far the hero's awakening has come towards its role stats.
class UnitAwakenSlotHelper : public Component {
public:
    Link<Image> statIcon;
    Link<Image> statEdge;        // optional
    Link<BCTMPro> slotCountText; // optional: the counted awakenings, and all that are needed
    FIELDS_OF(Component, statIcon, statEdge, slotCountText)

    std::int32_t totalCnt = 0;
    Rows<UnitAwakenRoleStat> unitAwakenRoleStat;

    void SetIcon(const BRUnitInfo& hero);
};
