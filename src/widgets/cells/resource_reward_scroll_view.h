#pragma once

#include "base/records/account/br_resource_info.h"
#include "framework/lists/base_scroll_view.h"
#include "widgets/cells/resource_reward.h"

// A list of item cells. A touch only publishes the cell: the screen selects one with SetSelectItem, or toggles several itself.
class ResourceRewardScrollView : public BaseScrollView<ResourceReward, Ref<BRResourceInfo>> {
public:
    Link<SceneObject> obj;        // the cell that is copied
    Link<ResourceReward> dragObj; // optional: the ghost of a dragged cell, with a canvas group
    FIELDS_OF(BaseScrollView, obj, dragObj)

    // The single selection. It outlasts a filling, by its key.
    Ref<BRResourceInfo> selectItem = Ref<BRResourceInfo>::Make();

    // These three mean the first cell with the record's key.
    Link<ResourceReward> GetItem(const BRResourceInfo& info) const;
    void SetSelectItem(const BRResourceInfo& key) { SetSelectItem(GetItem(key)); }
    // None selects nothing.
    void SetSelectItem(Link<ResourceReward> cell);

    std::int32_t GetSelectItemCount() const;
    std::vector<Ref<BRResourceInfo>> GetSelectItems() const;
    Views GetSelectResourceReward() const;

protected:
    const SceneObject& CreateItemAsset(const Ref<BRResourceInfo>&) override { return *obj; }
    void InitFirstItem(Link<SceneObject> view) override;
    void InitItem(Link<ResourceReward> cell, const Ref<BRResourceInfo>& record, std::int32_t index) override;

private:
    void MakeDraggable(Link<ResourceReward> cell);
    void LiftGhost(Link<ResourceReward> cell);

    Slot longPress;
};
