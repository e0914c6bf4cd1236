/*
 * Pins down small conversions by example: texts for times, numbers and colours, the rewards worth
 * showing, the parts of a server's change set, screen points and equipment slots. Each test calls
 * the helpers with values chosen at their edges and compares the exact result. Most need nothing
 * prepared; the slot test puts an artifact into the player's state, and the one for screen points
 * sets the window's size.
 */
#include "account/device.h"
#include "base/colors.h"
#include "base/records/account/br_check_server_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/social/br_post_info.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_post_resource_info.h"
#include "engine/platform/window.h"
#include "framework/extensions/change_sets.h"
#include "framework/extensions/numbers.h"
#include "framework/extensions/resources.h"
#include "framework/extensions/reward_lists.h"
#include "framework/extensions/times.h"
#include "support/world_test.h"
#include "widgets/small/bm_touch.h"

using namespace BromExtentions;

namespace {

using Extensions = WorldTest;

TEST_F(Extensions, WriteTimesNumbersAndColours)
{
    // Only the largest whole unit is written, rounded down: 29 hours are one day, and one second
    // short of 3 hours is "2h". Below a minute, and below zero, it stays "0m".
    const std::pair<double, const char*> times[] = {{29 * 3600, "1d"}, {3 * 3600 - 1, "2h"}, {59, "0m"}, {-600, "0m"}};
    for (const auto& [seconds, text] : times)
        EXPECT_EQ(GetTimeOverString(TimeSpan::FromSeconds(seconds)), text);
    EXPECT_EQ(ValueToString(12'345'678'901), "12,345,678,901");
    EXPECT_EQ(ValueToString(Ref<BRResourceInfo>()), "0");
    // Channels are cut, not rounded: 0.5 * 255 = 127.5 becomes 7F and 0.02 * 255 = 5.1 becomes 05.
    EXPECT_EQ(ColorToHexString({1, 0.5f, 0.02f}), "<#FF7F05>");
    EXPECT_EQ(GetHexarColor("no colour"), Color::Clear());
}

TEST_F(Extensions, RewardListsLeaveOutLossesCountersAndIdleStock)
{
    using enum ResourceType;
    ChangeMap gains;
    for (const auto& [type, amount] : {std::pair(Gold, 100),
                                       {TimeRewardGold, 5},
                                       {TimeRewardEnd, 5},
                                       {HardDungeonTicket, 1},
                                       {Item, 0},
                                       {LvUpMet, -3},
                                       {Cash, 2}})
        gains.Set(Type3Key::GetKey(type, -1), Ref<BRResourceInfo>::Make(type, -1, -1, amount));
    // The map keeps the order of insertion, so the first entry is the gold and the last the cash.
    const auto gold = gains.front().second, cash = gains.back().second;
    EXPECT_THAT(RewardDisplayList(gains), testing::ElementsAre(gold, cash));
    // This list leaves out gold as well.
    EXPECT_THAT(RewardDisplayDungeonTimeRewardList(gains), testing::ElementsAre(cash));
}

TEST_F(Extensions, ReduceAChangeSet)
{
    BRCheckServerInfo changes;
    EXPECT_FALSE(FirstChangeUnit(changes));
    changes.vecChangeUnitInfo = {Ref<BRUnitInfo>::Make(), Ref<BRUnitInfo>::Make()};
    EXPECT_EQ(FirstChangeUnit(changes), changes.vecChangeUnitInfo.front());
    changes.vecAddUnitInfo = {Ref<BRUnitInfo>::Make()};
    // Added units come before changed ones, although the changed ones are still there.
    EXPECT_EQ(FirstChangeUnit(changes), changes.vecAddUnitInfo.front());

    changes.vecAddPost = {Ref<BRPostInfo>::Make()};
    changes.vecAddPost.front()->vecRewardInfo = {Ref<BRResourceInfo>::Make(ResourceType::Gold, -1, -1, 7)};
    std::vector<Ref<BRResourceInfo>> list;
    ConvertPostToBrResource(changes, list);
    // The reward of a post arrives as a BRPostResourceInfo, with its amount unchanged.
    EXPECT_EQ(list.at(0).As<BRPostResourceInfo>()->Value1, 7);
}

TEST_F(Extensions, ScreenPointsBecomeCanvasUnits)
{
    Window::SetSize(1920, 1200);
    // The canvas is 1280 units wide, so 1920 pixels give a scale of 1.5 and 600 becomes 400.
    EXPECT_EQ(BMTouch::Instance()->ConvertScreenPointToCanvasPoint({1920, 600}), (Vec2{1280, 400}));
    // With an object given, the point is measured in its size: half the screen's width is 100 of
    // 200, and the full height is 100 of 100.
    EXPECT_EQ(BMTouch::Instance()->ConvertScreenPointToCanvasPoint({960, 1200}, Build(R"({"at": "200x100"})")), (Vec2{100, 100}));
    // The window is 16:10. The target of 16:9 divided by that is 10 / 9.
    EXPECT_FLOAT_EQ(BMDevice::GetTargetResolutionUnitRatio(), 10 / 9.0f);
}

TEST_F(Extensions, NameWhatAnEquipmentSlotHolds)
{
    BMUserInfo::State().UserArtifact.Set(77, Ref<BRArtifactInfo>::Of({.UID = 77, .ID = 30103}));
    using enum EItemType;
    // For artifacts the key is the UID of an owned piece: 77 leads to ID 30103, while 78 is not
    // owned and gives an empty resource. Weapons, looks and skins carry the item's ID itself. A
    // resource may be named without having a row, as 60001 and 70001 show.
    const struct {
        EItemType type;
        std::int64_t key;
        Type3Key resource;
        bool hasRow;
    } cases[] = {
        {Weapon, 10101, {5, 10101}, true},      {ExclusiveLook, 60001, {5, 60001}, false},
        {ArtifactWeapon, 77, {8, 30103}, true}, {ArtifactArmor, 78, {}, false},
        {SceneCardSlot2, 5, {}, false},         {Rune, 20101, {}, false},
        {Skin, 70001, {153, 70001}, false},
    };
    for (const auto& one : cases) {
        const BRUnitEquipInfo slot{1, ToInt(one.type), one.key};
        EXPECT_EQ(ToBRResourceInfo(slot)->GetType3Key(), one.resource) << EnumName(one.type);
        EXPECT_EQ(bool(ToItemInfo(slot)), one.hasRow) << EnumName(one.type);
    }
}

} // namespace
