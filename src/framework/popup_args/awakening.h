#pragma once

#include "base/enums/heroes/e_unit_class.h"
#include "framework/popups/popup_box_arg.h"

struct BRUnitInfo;
struct UnitAwakenRoleStat;

struct PBAwakenGradeUp : PopupBoxArg {
    Ref<BRUnitInfo> unitInfo;
    std::int32_t grade = 0; // the one to reach
};

// A node of a hero's tree. Each kind of node has a record of its own.
struct PBAwakenParts : PopupBoxArg {
    Ref<BRUnitInfo> unitInfo;
    std::int32_t awakenPartsID = 0;
};

struct PBAwakenMaxTierUp : PBAwakenParts {};
struct PBAwakenPriminumOpen : PBAwakenParts {};
struct PBAwakenRelicOpen : PBAwakenParts {};
struct PBAwakenRewardRelic : PBAwakenParts {};
struct PBAwakenSkillChange : PBAwakenParts {};
struct PBAwakenSkillEnhance : PBAwakenParts {};
struct PBAwakenSkillOpen : PBAwakenParts {};
struct PBAwakenStatUp : PBAwakenParts {};

struct PBAwakenSlotOpen : PopupBoxArg {
    Ref<BRUnitInfo> unitInfo;
    Ref<const UnitAwakenRoleStat> roleStatInfo;
};

struct PBUnitRarenessUpgrade : PopupBoxArg {
    std::int64_t unitUID = 0;
};

struct PBUnitRarenessUpgradeResult : PopupBoxArg {
    EUnitClass before{};
    EUnitClass result{};
};
