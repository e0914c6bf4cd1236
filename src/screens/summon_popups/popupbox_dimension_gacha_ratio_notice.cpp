/*
 * Shows the published odds of a dimension gacha in two scrolling columns. The popup asks the rules
 * for two lists of line groups and hands one to each scroll view, where one item draws one group.
 * The item copies a template row for each line and fills it by what the line stands for: a class
 * of results, a material or a hero. Groups that sum up have no header of their own, because their
 * rows carry the class names.
 */
#include "base/enums/rewards/resource_type.h"
#include "content/rows/possessions/unit_info.h"
#include "content/rows/summon_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/resources.h"
#include "data/rules/summons/summons.h"
#include "engine/ui/controls/button.h"
#include "framework/element_holders.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/summon.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"

namespace {

constexpr std::int32_t MaterialLineText = 2957;

// The classes of results, and their names.
constexpr std::array ResultGroups{1, 2, 3, 4, 5, 101, 102, 103};
// Paired with ResultGroups by position, so both arrays must keep the same order and length.
constexpr std::array ResultGroupNames{13170, 13171, 13172, 13173, 13174, 13175, 13176, 13177};

// These groups sum a summon up, with a line for each class of results.
bool IsTitle(std::int32_t showGroup)
{
    return showGroup == 1 || showGroup == 101 || showGroup == 1001 || showGroup == 1101;
}

std::string GetTitleString(std::int32_t resultGroup)
{
    // The position found in one array picks the name in the other: group 101 stands at index 5 and
    // gets text 13175. A group that is not listed gives an empty title.
    const auto found = std::ranges::find(ResultGroups, resultGroup);
    return found == ResultGroups.end() ? "" : BMString::GetString(ResultGroupNames[found - ResultGroups.begin()]);
}

} // namespace

// One group of the odds: a title, and a line for each result.
class DimensionGachaRatioScrollViewItem : public Component {
public:
    Link<SceneObject> titleObj;
    Link<BCTMPro> titleText;
    Link<SceneObject> textParent;
    Link<Pair2BCTMUI> textUI; // copied for each line
    FIELDS_OF(Component, titleObj, titleText, textParent, textUI)

    void Init(const Rows<GachaRatioNotice>& lines)
    {
        // The template stays hidden and only its copies are shown. The group must hold at least
        // one line, since the first one decides the header.
        textUI->Object()->Show(false);
        titleObj->Show(!IsTitle(lines.front()->ShowGroup));
        titleText->SetText(GetTitleString(lines.front()->ResultGroup));
        for (const auto& line : lines) {
            const auto copy = textUI->Object()->Copy(textParent);
            copy->Show(true);
            Fill(*copy->Get<Pair2BCTMUI>(), *line);
        }
    }

private:
    static void Fill(Pair2BCTMUI& labels, const GachaRatioNotice& line)
    {
        // The order of the cases matters: a summary line is named by its class whatever its UnitID
        // holds, and a material line is told by a UnitID of -1 together with a count other than
        // -1.
        if (IsTitle(line.ShowGroup)) {
            labels.text1->SetText(GetTitleString(line.ResultGroup));
        } else if (line.UnitID == -1 && line.PremiumUnitMaterialCount != -1) {
            labels.text1->SetStringID(MaterialLineText);
            labels.text1->SetText(BMResource::GetResourceName(ToInt(ResourceType::PremiumUnitCommonMaterial), -1, -1),
                                  line.PremiumUnitMaterialCount);
        } else if (const auto hero = line.UnitID == -1 ? nullptr : BMUnit::GetUnitInfo(line.UnitID)) {
            labels.text1->SetText(BMString::GetString(hero->NameID));
        } else {
            // Without a hero row there is no name to show, so the ratio is left unwritten too.
            return;
        }
        labels.text2->SetText(line.Ratio);
    }
};
COMPONENT(DimensionGachaRatioScrollViewItem)

class DimensionGachaRatioScrollView : public RowScrollView<DimensionGachaRatioScrollViewItem, Rows<GachaRatioNotice>> {};
COMPONENT(DimensionGachaRatioScrollView)

// The odds of a cube: those of its free summons at the left, those of its paid ones at the right.
class PopupboxDimensionGachaRatioNotice : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<DimensionGachaRatioScrollView> leftScrollView, rightScrollView;
    FIELDS_OF(PopupBoxBase, closeBtn, leftScrollView, rightScrollView)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDimensionGachaRatioNotice>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        std::vector<Rows<GachaRatioNotice>> left, right;
        // One call fills both lists, the left one first. Swapping the arguments would show the
        // free odds as the paid ones.
        BMResource::GetGachaRatioNoticeRatio(left, right, arg->eventGachaRatio);
        leftScrollView->SetItemList(std::move(left));
        rightScrollView->SetItemList(std::move(right));
    }

private:
    Ref<PBDimensionGachaRatioNotice> arg;
};
COMPONENT(PopupboxDimensionGachaRatioNotice)
