#pragma once

#include "framework/lists/base_scroll_view.h"
#include "screens/hero_dungeon/hero_dungeon_stage_item2.h"

// The pages of a hero's stages, one below the other. An index without a page does nothing.
class HeroDungeonSelectScrollView : public BaseScrollView<HeroDungeonStageItem2, Ref<const DungeonData>> {
    using List = BaseScrollView<HeroDungeonStageItem2, Ref<const DungeonData>>;

public:
    Link<SceneObject> itemObj;
    FIELDS_OF(List, itemObj)

    void OpenPage(std::int32_t stageIndex);
    void PinPageToTop(std::int32_t stageIndex);
    // Scrolls no further than needed. A page that is too high shows its top.
    void FitPageInView(std::int32_t stageIndex);

protected:
    void Created() override { itemObj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<const DungeonData>&) override { return *itemObj; }
    void InitItem(Link<HeroDungeonStageItem2> page, const Ref<const DungeonData>& stage, std::int32_t index) override;

private:
    Link<HeroDungeonStageItem2> FindPage(std::int32_t stageIndex) const;
    // How far the page's upper edge lies below the content's.
    float TopOf(const HeroDungeonStageItem2& page) const;
    void ScrollTo(float depth);
};
