#pragma once

#include "base/enums/modes/contents_type.h"
#include "framework/lists/base_scroll_view.h"
#include "widgets/rankings/ranker_line.h"

// A row of a content's ranking. A press on a hero shows what he wears. Each content's template has the labels that suit it.
class ContentsRankScrollViewItem : public RankerLine {
public:
    Link<BCTMPro> floor, grade, killCount, index, turn, attackCount;
    FIELDS_OF(RankerLine, floor, grade, killCount, index, turn, attackCount)

    void initInfo(std::int32_t rowIndex, const Ref<BRContentsRanker>& info, ContentsType contentsType);

private:
    void ShowFloor(const BRContentsRanker& info);
    void ShowPodium(std::int32_t rank);
};

class ContentsRankScrollView : public BaseScrollView<ContentsRankScrollViewItem, Ref<BRContentsRanker>> {
public:
    Link<SceneObject> obj; // the row that is copied
    ContentsType contentsType = ContentsType::None;
    FIELDS_OF(BaseScrollView, obj, contentsType)

protected:
    void Created() override { obj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<BRContentsRanker>&) override { return *obj; }
    void InitItem(Link<ContentsRankScrollViewItem> row, const Ref<BRContentsRanker>& info, std::int32_t index) override;
};
