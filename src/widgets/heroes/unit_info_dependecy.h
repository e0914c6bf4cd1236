#pragma once

#include "base/enums/heroes/euds_tap_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "framework/scenes/base_scene.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

// The base of screens about one hero. It tells their panels which hero and which tab are shown.
class UnitInfoDependecy : public BaseScene {
public:
    Link<UnitDetailSkeletonHelper> imgUnitDetail; // the large illustration
    FIELDS_OF(BaseScene, imgUnitDetail)

    // The store's record, which may be none. It comes again after each reply that may have changed it.
    Stream<Ref<BRUnitInfo>> OnSelectUnitAsObservable() const { return selectUnit; }
    Stream<EUDSTapType> OnSelectTabAsObserable() const { return selectTab; }

protected:
    Reactive<EUDSTapType> selectTab{EUDSTapType::EUnitInfo};
    Reactive<Ref<BRUnitInfo>> selectUnit;
};
