#pragma once

#include "content/rows/rows.h"
#include "framework/lists/row_scroll_view.h"
#include "widgets/cells/resource_reward.h"

class Button;
struct EventRandomGainReward;

struct BRGachaEventReward;

namespace GachaEventGrade {
inline constexpr std::int32_t A = 0, S = 1, SS = 2;
} // namespace GachaEventGrade

// A slot of the event box: closed, or with what it gave.
class GachaEventScrollViewItem : public Component {
public:
    Link<SceneObject> redObj, grayObj; // the two closed looks
    Link<Button> receiveBtn;
    Link<SceneObject> gradeA, gradeS, gradeSS;
    Link<ResourceReward> GetedReward;
    Link<SceneObject> particle;
    float particleGap = 0.6f; // by which the grey slots sparkle later
    FIELDS_OF(Component, redObj, grayObj, receiveBtn, gradeA, gradeS, gradeSS, GetedReward, particle, particleGap)

    std::int32_t gachaIndex = -1;

    // None is a closed slot.
    void Init(const Ref<BRGachaEventReward>& opened, std::int32_t index);

private:
    Sequence Sparkle(double delay);
};

// The board. OnItemSelect tells of a pressed slot.
class GachaEventScrollView : public RowScrollView<GachaEventScrollViewItem, Ref<BRGachaEventReward>> {
public:
    void UpdateUI();

protected:
    void InitFirstItem(Link<SceneObject> object) override;
};

// The best rewards of the box. Each cell has a Pair2SceneObjectUI: the mark of a drawn one, and of one that is still hidden.
class GachaEventRewardScrollView : public RowScrollView<ResourceReward, Ref<BRResourceInfo>> {
public:
    void UpdateUI(const Rows<EventRandomGainReward>& rows);

protected:
    void InitItem(Link<ResourceReward> cell, const Ref<BRResourceInfo>& reward, std::int32_t index) override;
};
