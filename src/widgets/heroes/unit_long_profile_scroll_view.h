#pragma once

#include "base/records/heroes/br_unit_info.h"
#include "framework/lists/base_scroll_view.h"
#include "widgets/heroes/unit_profile_long.h"

// A list of tall hero cards that come in one after another. A card is used again for the very same record.
class UnitLongProfileScrollView : public BaseScrollView<UnitProfileLong, Ref<BRUnitInfo>> {
public:
    Link<SceneObject> obj; // the card that is copied
    bool isTutorialSkip = false;
    FIELDS_OF(BaseScrollView, obj, isTutorialSkip)

    // For a vertical list of any length: it returns to the top, and makes further cards as its end comes into sight.
    void SetLongItemList(std::vector<Ref<BRUnitInfo>> heroes);

    // None if no card shows that hero.
    Link<UnitProfileLong> GetUnit(std::int64_t uid) const;
    // Greys the heroes that the player doesn't own, and only those.
    void SetGrayScaleNoneUID();

protected:
    void Created() override { obj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<BRUnitInfo>&) override { return *obj; }
    void InitFirstItem(Link<SceneObject> view) override;
    void InitItem(Link<UnitProfileLong> card, const Ref<BRUnitInfo>& hero, std::int32_t index) override;
    Link<UnitProfileLong> RecycleItem(const Views& cards, const Ref<BRUnitInfo>& hero) override;

private:
    Sequence FollowScrolling(std::vector<Ref<BRUnitInfo>> heroes);

    RunSlot following;
};
