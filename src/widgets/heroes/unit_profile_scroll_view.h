#pragma once

#include "base/records/heroes/br_unit_info.h"
#include "framework/lists/base_scroll_view.h"
#include "widgets/heroes/unit_profile.h"

// A list of hero cards. A card is used again for the very same record.
class UnitProfileScrollView : public BaseScrollView<UnitProfile, Ref<BRUnitInfo>> {
public:
    ENUM_IN_CLASS(INIT_ANIMATION, NONE = 0, SCALE_OUT_BACK = 1)

    Link<SceneObject> obj;                     // the card that is copied
    INIT_ANIMATION ani = INIT_ANIMATION::NONE; // how a new card comes in
    FIELDS_OF(BaseScrollView, obj, ani)

    std::vector<std::int64_t> uidList;   // heroes with the party mark
    std::vector<std::int64_t> blockList; // heroes with the block mark

    // These two also hold for later fillings.
    void SetParty(std::vector<std::int64_t> uids);
    void SetBlock(std::vector<std::int64_t> uids);

    // These three change only the present cards: heroes that the player doesn't own are blocked; levels and awakening are
    // hidden; a hero is marked as away on a request, and can't be pressed.
    void SetGrayScaleNoneUID();
    void SetLevelObjDiactive();
    void SetUseRequest(std::int64_t uid);

protected:
    const SceneObject& CreateItemAsset(const Ref<BRUnitInfo>&) override { return *obj; }
    void InitFirstItem(Link<SceneObject> view) override;
    void InitItem(Link<UnitProfile> card, const Ref<BRUnitInfo>& hero, std::int32_t index) override;
    Link<UnitProfile> RecycleItem(const Views& cards, const Ref<BRUnitInfo>& hero) override;
};
