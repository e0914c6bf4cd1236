#include "base/settings.h"
#include "content/texts/bm_string.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/tooltips.h"
#include "net/game_server/dungeons.h"
#include "net/game_server/world_raid.h"
#include "net/session/reply_publisher.h"
#include "support/cell_test.h"
#include "widgets/tooltips/information_tooltip_ui.h"

using enum ResourceType;
using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

constexpr std::int32_t HintText = "help.holdReward"_text;
constexpr std::int32_t HelpText = "help.growth"_text;

class Tooltips : public CellTest {
protected:
    // In place of the one before.
    static Link<SceneObject> TooltipOf(Ref<BRResourceInfo> resource, Vec3 touch = {100, 100, 0})
    {
        BMPopupBox::ClosePopupBox("PopupboxToolTip"_popup);
        const auto arg = Ref<PBToolTip>::Make();
        arg->brResourceInfo = resource;
        arg->position = touch;
        const auto popup = Open("PopupboxToolTip"_popup, arg, false);
        Frames();
        return popup;
    }
};

TEST_F(Tooltips, OpenUpAndRightOfTheTouchAndFlipAtTheEdges)
{
    struct Case {
        Vec3 touch;
        Vec2 pivot, corner;
    };
    for (const auto& [touch, pivot, corner] :
         {Case{{100, 100, 0}, {0, 0}, {150, 150}}, Case{{1200, 100, 0}, {1, 0}, {1150, 150}},
          Case{{100, 600, 0}, {0, 1}, {150, 550}}, Case{{900, 700, 0}, {1, 1}, {850, 650}}}) {
        const Transform& panel = TooltipOf(Amount(Gold, 1), touch)->Children().at(0)->transform;
        EXPECT_EQ(panel.Pivot(), pivot);
        EXPECT_EQ((Vec2{panel.WorldPosition().x, panel.WorldPosition().y}), corner);
    }
}

TEST_F(Tooltips, ALongListThatFitsOnNeitherSideStaysOnTheScreen)
{
    const auto arg = Ref<PBRewardInfo>::Make();
    arg->brResourceList.assign(40, Amount(Gold, 1));
    arg->position = {640, 360, 0};
    const auto popup = Open("PopupboxRewardInfo"_popup, arg, false);
    Frames();
    const Transform& panel = popup->Find("ToolTipResource")->transform;
    EXPECT_LE(panel.WorldPosition().y, 720);
    EXPECT_GE(panel.WorldPosition().y - panel.Height(), 0);
}

TEST_F(Tooltips, TellWhatFitsTheirResource)
{
    TooltipOf(Amount(Gold, 1));
    EXPECT_THAT(ShownTexts(), ElementsAre("Gold", "You have 1,250,000", Not(HasSubstr("["))));
    TooltipOf(Amount(Unit, 1, 3));
    EXPECT_THAT(ShownTexts(), Not(Contains(HasSubstr("You have"))));
    TooltipOf(Amount(Item, 1, 10104));
    EXPECT_THAT(ShownTexts(), ElementsAre("A", "Wayfarer’s Sword", "Weapon", "Attack", "80", HasSubstr("0/4"), HasSubstr("HP"),
                                          HasSubstr("10.0%"), HasSubstr("Attack"), HasSubstr("10.0%")));
    TooltipOf(Amount(Item, 1, 60001));
    EXPECT_EQ(ShownTexts().size(), 5u) << "an item without a set";
    EXPECT_TRUE(TooltipOf(nullptr));
    EXPECT_THAT(ShownTexts(), IsEmpty());

    Settings::Current().bromserverInfo.isReal = false;
    TooltipOf(Amount(UnitPieces, 1, 2));
    EXPECT_THAT(ShownTexts(), Contains(EndsWith("[16, 2, -1]")));
}

TEST_F(Tooltips, ARewardListStaysUntilATouchBesideItOrTheEndOfABattle)
{
    const std::function<void()> endings[] = {[] { SimulatedInput::Tap(Vec2{5, 5}); },
                                             [&] { ReplyPublisher::Publish(GameServer::OnDungeonEnd); },
                                             [&] { ReplyPublisher::Publish(GameServer::OnWorldRaidDungeonEnd); }};
    for (const auto& end : endings) {
        const auto arg = Ref<PBRewardInfo>::Make();
        arg->brResourceList = {Amount(Gold, 70), Amount(LvUpMet, 8)};
        arg->position = {300, 300, 0};
        const auto popup = Open("PopupboxRewardInfo"_popup, arg, false);
        Frames();
        SimulatedInput::Tap(SimulatedInput::CenterOf(popup->FindBelow("Heading")));
        Pass(0.4);
        EXPECT_THAT(ShownTexts(), ElementsAre("Contents", "70", "8"));

        end();
        Frames();
        EXPECT_FALSE(popup);
    }
}

TEST_F(Tooltips, ABubbleUnfoldsOnceAndHidesFiveSecondsLater)
{
    const auto arg = Ref<PBInformationTooltip>::Make();
    arg->strID = HintText;
    arg->autoDestory = true;
    const auto bubble = Open("PopupBoxInformationTooltip"_popup, arg, false)->GetBelow<InformationTooltipUI>();
    Pass(0.9);
    EXPECT_THAT(ShownTexts(), IsEmpty());
    Pass(0.5);
    EXPECT_THAT(ShownTexts(), ElementsAre(BMString::GetString(HintText)));
    EXPECT_EQ(bubble->text->Alpha(), 1);
    const Vec2 size = bubble->ParentRect->transform.Size();
    EXPECT_NEAR(size.x, bubble->text->RenderedSize().x + 100, 0.01);
    EXPECT_NEAR(size.y, bubble->text->RenderedSize().y + 40, 0.01);

    for (int again = 0; again < 3; ++again) {
        bubble->PlayAnimation();
        Frames(2);
    }
    Pass(4.3);
    EXPECT_EQ(bubble->Char->transform.LocalScale().y, 1);
    EXPECT_TRUE(bubble->IsShown());
    Pass(0.4);
    EXPECT_FALSE(bubble->IsShown());
}

TEST_F(Tooltips, ABubblesArrowStandsOutOfTheSideThatItPointsTo)
{
    using enum InformationTooltipUI::EDIRECTION;
    const auto bubble = Place<InformationTooltipUI>(R"({"template": "common:InformationTooltip"})");
    for (const auto& [direction, way] : {std::pair(RIGHT, Vec2{1, 0}), {UP, {0, 1}}, {DOWN, {0, -1}}, {LEFT, {-1, 0}}}) {
        bubble->dir = direction;
        bubble->UpdateUI();
        const Vec2 offset = SimulatedInput::CenterOf(bubble->Arrow->Object()) - SimulatedInput::CenterOf(bubble->ParentRect);
        EXPECT_GT(offset.x * way.x + offset.y * way.y, 20) << EnumName(direction);
        EXPECT_NEAR(offset.x * way.y + offset.y * way.x, 0, 0.01) << EnumName(direction);
    }
}

TEST_F(Tooltips, HelpListsItsParagraphsInOrder)
{
    const auto arg = Ref<PBHelpContent>::Make();
    arg->strs = {HelpText, HintText};
    const auto popup = Open("PopupBoxHelpContent"_popup, arg);
    EXPECT_THAT(ShownTexts(), ElementsAre("Help", BMString::GetString(HelpText), BMString::GetString(HintText)));
    Tap("Close");
    EXPECT_FALSE(popup);
}

} // namespace
