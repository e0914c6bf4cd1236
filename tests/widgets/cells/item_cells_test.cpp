/*
 * Checks the cell that draws one resource, the scroll view that holds such cells, and the preview
 * of a reward still to be earned. Tests fill a cell with a record from Amount and read back what
 * can be seen, or simulate a finger to reach tooltips, selection and dragging. One cell is filled
 * many times, so each filling has to undo the one before. Popups and ghosts that a press brings up
 * must end with the press or with the widget that opened them.
 */
#include "base/colors.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_star_resource_info.h"
#include "engine/ui/canvas_group.h"
#include "framework/popups/popup_box_arg.h"
#include "support/cell_test.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/cells/resource_reward_preview.h"
#include "widgets/cells/resource_reward_scroll_view.h"

using enum ResourceType;
using testing::Contains;
using testing::ElementsAre;

namespace {

class ItemCell : public CellTest {
protected:
    Link<ResourceReward> cell = Place<ResourceReward>(R"({"template": "common:resource_reward"})");

    // The icon, the texts, and the overlays that can be seen.
    std::string Look() const
    {
        Trace look;
        // Parts are joined with spaces in a fixed order: icon sprite, shown texts, then those of
        // the three overlays that are visible. "resource_m_0 24,000" is thus an icon and a count
        // without overlays.
        look(cell->iconHelper->imgIcon->GetSprite()->name);
        for (const auto& text : ShownTexts())
            look(text);
        for (const auto& part : cell->Object()->Children())
            if (part->IsShown() &&
                (part->name == "artifactSetIcon" || part->name == "selectbox_icon" || part->name == "GradeGround"))
                look(part->name);
        return look.Take();
    }
};

TEST_F(ItemCell, DrawsEachKindAndKeepsNothingOfTheRecordBefore)
{
    // The order matters, since one cell goes through them all: a select box follows graded
    // artifacts, so a leftover GradeGround would show. The last row is an id without an icon,
    // which gives the sprite "clear" but still its count.
    const std::pair<Ref<BRResourceInfo>, std::string> cases[] = {
        {Amount(Gold, 24'000), "resource_m_0 24,000"},
        {Amount(Item, 3, 10106), "resource_m_5_10106 SS+1 3 GradeGround"},
        {Amount(Artifact, 1, 30104), "resource_m_8_30104 S GradeGround artifactSetIcon"},
        {Amount(Artifact, 1, 30105), "resource_m_8_30105 SS GradeGround artifactSetIcon"},
        {Amount(SelectBox, 2, 1), "resource_m_139_1 2 selectbox_icon"},
        {Amount(SelectBox, 5, 2), "resource_m_139_2 5 selectbox_icon"},
        {Amount(Accessory, 1, 40103), "resource_m_137_40103 A GradeGround"},
        {Amount(SceneCard, 1, 50005), "resource_m_42_5 S Lv. 1"},
        {Amount(UnitPieces, 10, 2), "resource_m_16_2 10"},
        {Amount(Item, 1, 999), "clear 1"},
    };
    for (const auto& [record, look] : cases) {
        cell->Init(record);
        EXPECT_EQ(Look(), look);
    }

    // The record is set directly, without a filling. Init by equipment type then takes just the
    // icon from the type, and the count 0 comes from this record.
    cell->brResourceInfo = Amount(Item, 0);
    cell->Init(EItemType::Boots);
    EXPECT_EQ(Look(), "icon_049 0");
}

TEST_F(ItemCell, MakesItsBadgeOnceAndFitsItToItsWidth)
{
    // Takes away the badge that the template may bring, so that the cell has to make its own. It
    // must do so even while it is hidden.
    cell->gradeUI = nullptr;
    cell->Object()->transform.SetSize({48, 48});
    cell->Object()->Show(false);
    const auto parts = cell->Object()->Children().size();
    cell->Init(Amount(Item, 1, 10101));
    // The second filling has to reuse the badge of the first: the children grow by one only, and
    // the grade shown is that of the later item.
    cell->Init(Amount(Item, 1, 10103));

    ASSERT_EQ(cell->Object()->Children().size(), parts + 1);
    const auto badge = cell->Object()->Find("resource_reward_gradePf");
    // The place right after the icon keeps the badge in front of it and behind the parts that
    // follow.
    EXPECT_EQ(badge->SiblingIndex(), cell->iconHelper->Object()->SiblingIndex() + 1);
    EXPECT_EQ(badge->GetBelow<Label>()->Text(), "B");
    EXPECT_EQ(badge->Find("Plate")->Get<Image>()->GetColor(), BRLocalData::GradeB()->faceColor);
    EXPECT_FLOAT_EQ(badge->Find("Plate")->transform.LocalScale().x, 0.5f);
}

TEST_F(ItemCell, ComparesWhatIsNeededWithWhatIsHeld)
{
    cell->textCompareCount = cell->Object()->AddChild("Compare")->Add<Label>();
    cell->brResourceInfo = Amount(Gold, 1'500);
    // The record asks for 1,500 and 30 is held, so the comparison turns red. The plain count stays
    // white, because compareWarning is not set yet.
    cell->InitCustomValue(30);
    EXPECT_EQ(cell->textCompareCount->Text(), "1,500/30");
    EXPECT_EQ(cell->textCompareCount->GetColor(), BromExtentions::red_br);
    EXPECT_EQ(cell->textCount->GetColor(), BromExtentions::white);

    // Without the flip the custom value comes first. One short, 1,499 of 1,500, is enough for the
    // warning, which now colours the plain count too.
    cell->flipValue = false;
    cell->compareWarning = true;
    cell->InitCustomValue(1'499);
    EXPECT_EQ(cell->textCompareCount->Text(), "1,499/1,500");
    EXPECT_EQ(cell->textCount->GetColor(), BromExtentions::red_br);

    // Three billion is more than a signed 32-bit number holds (2,147,483,647), so amounts have to
    // be compared in a wider type for the count to stay white.
    BMUserInfo::AddResource(Amount(Gold, 3'000'000'000));
    cell->Init(Amount(Gold, 3'000'000'000));
    EXPECT_EQ(cell->textCount->GetColor(), BromExtentions::white);
}

TEST_F(ItemCell, ShowsATooltipForAsLongAsItIsPressed)
{
    const Vec2 finger = SimulatedInput::CenterOf(cell->Object());
    // Leaves the finger down, so that the caller decides how the press ends. Each hold needs an Up
    // or the end of the cell before the next one.
    const auto hold = [&](Ref<BRResourceInfo> record) {
        cell->Init(record);
        SimulatedInput::Down(finger);
        Frames(4);
        return BMPopupBox::CheckPopupBox("PopupboxToolTip"_popup);
    };
    EXPECT_FALSE(hold(Amount(Item, 1, 10101)));
    SimulatedInput::Up(finger);

    EXPECT_TRUE(hold(Amount(Gold, 1)));
    EXPECT_THAT(ShownTexts(), Contains("You have 1,250,000"));
    SimulatedInput::Up(finger);
    Frames();
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);

    EXPECT_TRUE(hold(Amount(Gold, 1)));
    // The cell goes while it is still pressed, so no release will reach it; it has to close its
    // tooltip as it is destroyed.
    cell->Object()->Destroy();
    Frames();
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
}

TEST_F(ItemCell, OpensTheDetailOfASceneCard)
{
    cell->Init(Amount(SceneCard, 1, 50005));
    ASSERT_TRUE(SimulatedInput::Tap(cell->Object()));
    EXPECT_EQ(Asked(), "PopupBoxCollectionSceneCardDetail");
}

class CellList : public CellTest {
protected:
    Link<ResourceRewardScrollView> list = Place<ResourceRewardScrollView>(R"({"template": "Grid",
        "ResourceRewardScrollView": {"obj": "Cell"},
        "+Cell": {"template": "common:resource_reward", "active": false}})");
};

TEST_F(CellList, KeepsItsSelectionByKeyThroughFillings)
{
    const auto sword = Amount(Item, 1, 10101);
    list->SetItemList({Amount(Gold, 1), sword, Amount(Item, 2, 10101)});
    // Marks the cell alone. The list counts what was given to its own SetSelectItem, so its count
    // stays 0.
    list->item[0]->SelectItem(true);
    EXPECT_EQ(list->GetSelectItemCount(), 0);

    list->OnItemSelect().Subscribe(&lifetime, [this](Link<ResourceReward> cell) { list->SetSelectItem(*cell->brResourceInfo); });
    Frames();
    SimulatedInput::Tap(list->item[2]->Object());
    // The tapped cell holds two of item 10101, yet the list answers with `sword`, the first entry
    // of that id. The key leaves out the count.
    EXPECT_THAT(list->GetSelectItems(), ElementsAre(sword));

    // Again another count, 7, and a new record, but the same key, so the selection passes to the
    // new first cell. The star shows only for the star record, so a reused cell must switch it
    // off.
    list->SetItemList({Amount(Item, 7, 10101), Ref<BRStarResourceInfo>::Make(*Amount(Gold, 1))});
    EXPECT_THAT(list->GetSelectResourceReward(), ElementsAre(list->item[0]));
    EXPECT_FALSE(list->item[0]->starMark->IsOn());
    EXPECT_TRUE(list->item[1]->starMark->IsOn());

    list->SetSelectItem(nullptr);
    list->SetItemList({sword});
    EXPECT_EQ(list->GetSelectItemCount(), 0);
}

TEST_F(CellList, LiftsAGhostOfAHeldCellThatFollowsTheDrag)
{
    // The ghost is invisible at rest and lets touches through, so it never takes the finger from
    // the cells below.
    list->dragObj = Place<ResourceReward>(R"({"template": "common:resource_reward",
        "CanvasGroup": {"alpha": 0, "blocksTouches": false}})");
    const auto ghost = list->dragObj->Object();
    list->SetItemList({Amount(Item, 1, 10101)});
    Frames();

    const Vec2 start = SimulatedInput::CenterOf(list->item[0]->Object());
    SimulatedInput::Down(start);
    // The cell has to be held before it lifts; the move comes after that wait.
    Pass(3);
    SimulatedInput::Move({start.x + 60, start.y});
    EXPECT_EQ(list->dragObj->brResourceInfo, list->item[0]->brResourceInfo);
    // The rotation may come back as 351 instead of -9. The remainder by 360 brings it into -180 to
    // 180, where 351 becomes -9.
    EXPECT_NEAR(std::remainder(ghost->transform.LocalRotation().z, 360), -9, 0.01);
    EXPECT_NEAR(SimulatedInput::CenterOf(ghost).x, start.x + 60, 0.1);
    EXPECT_EQ(ghost->Get<CanvasGroup>()->Alpha(), 0.5f);

    SimulatedInput::Up({start.x + 60, start.y});
    EXPECT_EQ(ghost->Get<CanvasGroup>()->Alpha(), 0);
}

using RewardPreview = CellTest;

TEST_F(RewardPreview, IsGreyUntilEarnedAndTakesItsListAlongWhenItGoes)
{
    const auto preview = Place<ResourceRewardPreview>(R"({"template": "common:resource_reward_preview"})");
    const auto isGrey = [&](std::int32_t count, std::int32_t have) {
        preview->Init({}, count);
        preview->SetAble(have);
        return preview->imgIcon->GetMaterial() == BRLocalData::grayScale();
    };
    // Reaching the count is enough, as 5 of 5 shows, and 4 of 5 is grey. A count of 0 is earned at
    // once, while -1 stays grey even with 9. The call with 5 and 5 must come last, because the
    // text below is read from it.
    EXPECT_FALSE(isGrey(0, 0));
    EXPECT_TRUE(isGrey(5, 4));
    EXPECT_TRUE(isGrey(-1, 9));
    EXPECT_FALSE(isGrey(5, 5));
    EXPECT_THAT(ShownTexts(), ElementsAre("5"));

    // With an empty reward list a tap opens nothing, so the popup further down comes from the
    // filled list.
    Tap("resource_reward_preview");
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    preview->Init({Amount(Gold, 777)}, 5);
    Tap("resource_reward_preview");
    EXPECT_THAT(ShownTexts(), Contains("777"));
    preview->Object()->Destroy();
    Frames();
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
}

} // namespace
