#pragma once

#include "content/rows/summon_rows.h"
#include "framework/element_holders.h"
#include "framework/lists/base_scroll_view.h"

// What a pack of hero pieces may hold: a row for each result, with its chance.
class GachaUnitPieceResultScrollView : public BaseScrollView<Pair2BCTMUI, Ref<const GachaUnitPieceResult>> {
public:
    Link<SceneObject> itemObj; // the row that is copied
    FIELDS_OF(BaseScrollView, itemObj)

protected:
    void Created() override { itemObj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<const GachaUnitPieceResult>&) override { return *itemObj; }
    void InitItem(Link<Pair2BCTMUI> row, const Ref<const GachaUnitPieceResult>& result, std::int32_t index) override;
};
