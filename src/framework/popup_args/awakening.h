#pragma once

#include "base/enums/heroes/e_unit_class.h"
#include "framework/popups/popup_box_arg.h"

struct BRUnitInfo;
struct UnitAwakenRoleStat;

struct PBAwakenGradeUp : PopupBoxArg {
    OPENS(PopupBoxAwakenGradeUp)

    Ref<BRUnitInfo> unitInfo;
    std::int32_t grade = 0; // the one to reach
};

// A node of a hero's tree. Each kind of node has a record of its own.
struct PBAwakenParts : PopupBoxArg {
    Ref<BRUnitInfo> unitInfo;
    std::int32_t awakenPartsID = 0;
};

struct PBAwakenMaxTierUp : PBAwakenParts {
    OPENS(PopupBoxAwakenMaxTierUp)
};
struct PBAwakenPriminumOpen : PBAwakenParts {
    OPENS(PopupBoxAwakenPriminumOpen)
};
struct PBAwakenRelicOpen : PBAwakenParts {
    OPENS(PopupBoxAwakenRelicOpen)
};
// The gift of a finished tree, for the popup that shows the premium one.
struct PBAwakenRewardRelic : PBAwakenPriminumOpen {
    OPENS(PopupBoxAwakenRewardRelic)
};
struct PBAwakenSkillChange : PBAwakenParts {
    OPENS(PopupBoxAwakenSkillChange)
};
struct PBAwakenSkillEnhance : PBAwakenParts {
    OPENS(PopupBoxAwakenSkillEnhance)
};
struct PBAwakenSkillOpen : PBAwakenParts {
    OPENS(PopupBoxAwakenSkillOpen)
};
struct PBAwakenStatUp : PBAwakenParts {
    OPENS(PopupBoxAwakenStatUp)
};

struct PBAwakenSlotOpen : PopupBoxArg {
    OPENS(PopupBoxAwakenSlotOpen)

    Ref<BRUnitInfo> unitInfo;
    Ref<const UnitAwakenRoleStat> roleStatInfo;
};

struct PBUnitRarenessUpgrade : PopupBoxArg {
    OPENS(PopupboxUnitRarenessUpgrade)

    std::int64_t unitUID = 0;
};

struct PBUnitRarenessUpgradeResult : PopupBoxArg {
    OPENS(PopupboxUnitRarenessUpgradeResult)

    EUnitClass before{};
    EUnitClass result{};
};
