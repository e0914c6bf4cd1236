/*
 * Checks lookups that join the content tables with what the player holds, has counted or has
 * running as events. The fixture's world brings sample tables, and a test lays its own rows over
 * those it needs; where it replaces two, LayTable comes first and SetTable last. Hold, Count and
 * StartEvent then change the player's side, and the same lookup is asked again to show the
 * difference. Many cases also fix the answer for an unknown id, which is -1, an empty text or an
 * empty resource depending on the method.
 */
#include "account/auth.h"
#include "base/records/account/br_collection_info.h"
#include "base/records/events/br_event_info.h"
#include "base/records/events/br_hero_pass_event.h"
#include "base/records/events/br_mission_info.h"
#include "base/records/shops/br_sell_limit.h"
#include "content/rows/event_rows.h"
#include "content/rows/pass_rows.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/resource_rows.h"
#include "content/rows/shop_rows.h"
#include "content/rows/summon_rows.h"
#include "content/tables/constants.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/shop.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/player/user_rank.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/events.h"
#include "data/rules/items/items.h"
#include "data/rules/resources.h"
#include "data/rules/shops/hero_passes.h"
#include "data/rules/shops/shops.h"
#include "data/rules/summons/summons.h"
#include "support/resource_texts.h"
#include "support/world_test.h"

using namespace BMResource;

namespace {

class Lookups : public WorldTest {
protected:
    // For resources told apart by their type alone, hence -1 for both subtypes.
    static void Hold(ResourceType type, std::int64_t amount)
    {
        BMUserInfo::AddResource(Ref<BRResourceInfo>::Make(type, -1, -1, amount));
    }

    static void Count(CollectionType type, std::int32_t of, std::int32_t value)
    {
        BMUserInfo::AddCollection(Ref<BRCollectionInfo>::Of({.Type1 = ToInt(type), .Type2 = of, .Type3 = -1, .Value1 = value}));
    }

    // The event lasts through 2026, so it counts while the fixture's clock stands in that year.
    // Its two arguments are plain text, and lists in them are separated by commas.
    static void StartEvent(std::int32_t id, std::string first, std::string second)
    {
        BMEvent::vecEventInfo().push_back(Ref<BREventInfo>::Of(
            {.ID = id, .tmStart = DateTime(2026, 1, 1), .tmEnd = DateTime(2027, 1, 1), .Arg1 = first, .Arg2 = second}));
    }
};

TEST(IconName, LeavesOutUnusedPartsAndThoseThatShareAnIcon)
{
    // A part of -1 is left out wherever it stands, so 5, -1, 2 becomes "5_2". Type 37 drops its
    // third part, and 113 with 100000 drops both, while 113 with 100001 keeps them. Scales 0, 1
    // and 2 give s, m and l; scale 3 adds no letter.
    const std::tuple<Type3Key, int, const char*> cases[] = {
        {{1, 1001, -1}, 1, "resource_m_1_1001"}, {{113, 100000, 2}, 0, "resource_s_113"},
        {{37, 4, 9}, 0, "resource_s_37_4"},      {{113, 100001, 3}, 2, "resource_l_113_100001_3"},
        {{5, -1, 2}, 0, "resource_s_5_2"},       {{}, 3, "resource_"},
    };
    for (const auto& [key, scale, name] : cases)
        EXPECT_EQ(GetIconName(key, static_cast<ResourceIconScaleType>(scale)), name);
}

TEST_F(Lookups, EveryResourceOfTheSampleHasANameAndAnIcon)
{
    for (const auto& row : GetResourceInfoList()) {
        const std::string icon = GetIconName(row->Key(), ResourceIconScaleType::medium);
        EXPECT_NE(GetResourceName(row->ResourceID, row->Type2, row->Type3), "") << icon;
        // No image is passed, so the value tells just whether the icon could be found.
        EXPECT_TRUE(SetIconImg(row->Key(), ResourceIconScaleType::medium, nullptr).Value()) << icon;
    }
}

TEST_F(Lookups, ResourcesAreNamedPricedAndCappedByTheirRows)
{
    SetTable(ResourceTables, "ResourceTable", R"([
        {"ResourceID": 42, "Type2": 50001, "Type3": -1, "NameID": 905001, "DescID": 905002},
        {"ResourceID": 2, "Type2": -1, "Type3": -1, "SellGold": 10},
        {"ResourceID": 3, "Type2": -1, "Type3": -1, "SellGold": 5}])");
    const auto card = BMUnit::GetItemInfo(50001);
    // The name is the card's own and not the row's NameID, while the description does come from
    // the row. Without a row for the subtype the name is empty.
    EXPECT_EQ(GetResourceName(42, 50001, -1), BMString::GetString(card->nameID));
    EXPECT_EQ(GetResourceDesc(card), BMString::GetString(905002));
    EXPECT_EQ(GetResourceName(42, 1, -1), "");

    // 3 x 10 + 2 x 5 = 40.
    EXPECT_EQ(GetSellPrice({Ref<BRResourceInfo>::Make(2, -1, -1, 3), Ref<BRResourceInfo>::Make(3, -1, -1, 2)}), 40);
    // The card's row has no SellGold, so it cannot be sold. A resource without a row is worth 0.
    EXPECT_FALSE(CheckSell(BRResourceInfo(42, 50001, -1, 1)));
    EXPECT_EQ(GetSellPrice(BRResourceInfo(99, -1, -1, 1)), 0);

    EXPECT_EQ(GetResourceMaxCount(ResourceType::ArenaTicket, -1, -1), 5);
    // Gold has no cap, which is told by -1 and must not be compared as if it were an amount.
    EXPECT_EQ(GetResourceMaxCount(ResourceType::Gold, -1, -1), -1);
    EXPECT_EQ(GetResourceMaxCount(ResourceType::TotalDungeonTicket, -1, -1), BMUserInfo::GetCurrentTotalDungeonTicketCount());
    // The higher rate begins at exactly 100. At 1000 the rate is 1, which leaves a reward as it
    // is.
    EXPECT_EQ(std::tuple(GetReliefRewardRate(99), GetReliefRewardRate(100), GetReliefRewardRate(1000)),
              std::tuple(1.1f, 1.25f, 1.f));
}

TEST_F(Lookups, BackgroundPlayTakesLongerAfterDeathsAndDefeats)
{
    // The doubled braces come out of the format as single ones; the two bare pairs take the
    // arguments.
    const auto setConstants = [](float failValue, int repeats) {
        SetTable(ResourceTables, "ConstValue",
                 fmt::format(R"([{{"BACK_PLAY_CHAIN_BLOCK_TIME": 2, "BACK_PLAY_DIE_CALC_VALUE": 1,
            "BACK_PLAY_FAIL_CALC_VALUE": {}, "PRAXIMO_TIME_CALC_COUNT": {}}}])",
                             failValue, repeats));
    };
    setConstants(1, 5);
    EXPECT_EQ(GetBackplayTimeCalc(11, 5, 0, 4), 4);
    setConstants(1.5f, 6);
    EXPECT_EQ(GetBackplayTimeCalc(10, 5, 2, 4), 7);
    // With 0 as the second argument the answer is 0, though the other arguments are those of the
    // line before.
    EXPECT_EQ(GetBackplayTimeCalc(10, 0, 2, 4), 0);
}

TEST_F(Lookups, RelationLevelsAndShopFloorsFollowTheirThresholds)
{
    // Unsorted and with 10 twice, since the lookup has to find the nearest floor above a stage
    // whatever the order of the rows.
    LayTable(ResourceTables, "TowerShopGoodsInfo",
             R"([{"openFloor": 40}, {"openFloor": 10}, {"openFloor": 20}, {"openFloor": 10}])");
    SetTable(ResourceTables, "ShopRelationLevel", R"([{"relationLevel": 1, "relationPoint": 100},
        {"relationLevel": 2, "relationPoint": 300}, {"relationLevel": 3, "relationPoint": 600}])");

    // A row's points are where its level ends: 100 already belongs to level 2, which runs from 100
    // to 300. At the last level both bounds are 600, so a share worked out from their difference
    // would divide by zero.
    for (const auto& [points, level, cap, previous] : {std::tuple(0, 1, 100, 0), {100, 2, 300, 100}, {650, 3, 600, 600}}) {
        Hold(ResourceType::RelationPoint, points);
        EXPECT_EQ(std::tuple(GetRelationLevel(), GetCurrentLevelReliationMaxExp(), GetPrevLevelReliationMaxExp()),
                  std::tuple(level, cap, previous));
    }
    // The next floor lies strictly above the stage: 10 leads to 20, not to itself. Past the last
    // floor the answer is -1.
    for (const auto& [stage, next] : {std::pair(5, 10), {10, 20}, {39, 40}, {40, -1}})
        EXPECT_EQ(NextOrdealShopStageIndex(stage), next);
}

TEST_F(Lookups, GoodsOpenForTheRightNationOnceAndOnlyWhenTheirConditionIsMet)
{
    // The three goods share one condition and differ in flag and nation. The first has
    // clientReqFlag 0 and is not offered, the second is for nation 23, and the third, with -1, is
    // for any.
    SetTable(ResourceTables, "ShopInfo", R"([
        {"goodsUID": 1, "openType": 101, "openVal": 3, "clientReqFlag": 0, "countryLanguage": -1},
        {"goodsUID": 2, "openType": 101, "openVal": 3, "clientReqFlag": 1, "countryLanguage": 23},
        {"goodsUID": 3, "openType": 101, "openVal": 3, "clientReqFlag": 1, "countryLanguage": -1}])");
    Count(CollectionType::ContentsClearCount, 6, 3);
    EXPECT_EQ(CheckGoodsOpenClient(GoodsOpenClientType::ArenaWin), nullptr);
    Count(CollectionType::ContentsClearCount, 6, 4);
    EXPECT_EQ(CheckGoodsOpenClient(GoodsOpenClientType::ArenaWin)->goodsUID, 3);
    EXPECT_EQ(CheckGoodsOpenClient(GoodsOpenClientType::DungeonClear), nullptr);
    // A sell limit with POPUPEnable set takes goods 3 out, so they are not offered again.
    BMUserInfo::AddSellLimit(Ref<BRSellLimit>::Of({.GoodsUID = 3, .POPUPEnable = true}));
    EXPECT_EQ(CheckGoodsOpenClient(GoodsOpenClientType::ArenaWin), nullptr);
    // For this nation goods 2 match as well, and no sell limit stands against them.
    BMAuth::Unsaved().selectNationID = 23;
    EXPECT_EQ(CheckGoodsOpenClient(GoodsOpenClientType::ArenaWin)->goodsUID, 2);
}

TEST_F(Lookups, AShopsMissionCountsUntilItsRewardIsTaken)
{
    constexpr std::int32_t ClearThreeStages = 8001;
    // Both shops carry the same mission, but the first is not in use. The mission itself comes
    // from the sample tables.
    SetTable(ResourceTables, "shopFormDef", R"([{"shopUID": 1, "shopLocation": 1, "missionID": 8001, "isUse": 0},
                                                {"shopUID": 7, "shopLocation": 0, "missionID": 8001, "isUse": 1}])");
    EXPECT_FALSE(HasClearedShopFormMission(ShopFormDef::ShopLotation::MENU_SHOP));

    // Progress is counted from the start value, so with 0 all three clears count.
    const auto record = Ref<BRMissionInfo>::Of({.ID = ClearThreeStages, .StartCollectionValue = 0});
    BMUserInfo::AddMission(record);
    Count(CollectionType::ContentsClearCount, 0, 3);
    EXPECT_TRUE(HasClearedShopFormMission(ShopFormDef::ShopLotation::MENU_SHOP));
    EXPECT_FALSE(HasClearedShopFormMission(ShopFormDef::ShopLotation::WORLD_SHOP));
    EXPECT_FALSE(HasClearedShopFormMission(ShopFormDef::ShopType::LIMIT_SALE));
    record->IsReceived = true;
    EXPECT_FALSE(HasClearedShopFormMission(ShopFormDef::ShopType::MENU_SHOP_RANKUP));
}

TEST_F(Lookups, TheNoticeOfChancesIsSplitByGroupNumber)
{
    // The two rows of group 100 stand apart, to show that a group is gathered from the whole table
    // and keeps the place of its first row.
    SetTable(UnitTables, "GachaRatioNotice", R"([{"ShowGroup": 100}, {"ShowGroup": 1}, {"ShowGroup": 101}, {"ShowGroup": 1000},
                                                 {"ShowGroup": 1100}, {"ShowGroup": 1101}, {"ShowGroup": 100}])");
    const auto groupsOf = [](const std::vector<Rows<GachaRatioNotice>>& groups) {
        std::string text;
        for (const auto& group : groups)
            text += fmt::format("{}x{} ", group.front()->ShowGroup, group.size());
        return text;
    };
    std::vector<Rows<GachaRatioNotice>> plain;
    std::vector<Rows<GachaRatioNotice>> premium;
    // The last argument chooses between plain and premium. Group 1000 belongs to both, 100 and
    // 1100 to plain, 101 and 1101 to premium. After both calls no group stands twice in either
    // list.
    GetGachaRatioNoticeRatio(plain, premium, false);
    GetGachaRatioNoticeRatio(plain, premium, true);
    EXPECT_EQ(groupsOf(plain), "100x2 1x1 1000x1 1100x1 ");
    EXPECT_EQ(groupsOf(premium), "101x1 1000x1 1101x1 ");
}

TEST_F(Lookups, EventsLockEntriesOfTheBookAndMakeTenSummonsFree)
{
    const auto sizes = [] {
        return std::tuple(GetCollectionBookInfo(0).size(), GetCollectionBookInfo(1).size(), GetCollectionBookInfo(2).size());
    };
    // A summon of ten has a price of its own, 9 here and not ten times 1.
    const GachaListInfo summon{.InstantSummon_ResourceVal1 = 1, .InstantSummon_ResourceVal1_10 = 9};
    EXPECT_EQ(sizes(), std::tuple(24u, 12u, 8u));
    EXPECT_EQ(summon.GetInstantSummonResource(10)->Value1, 9);

    StartEvent(8000, "", "27,50001");
    // Event 8000 takes one entry from the first book and event 8011 one from the third. The counts
    // fall by one each, and the second book is untouched.
    EXPECT_EQ(sizes(), std::tuple(23u, 12u, 8u));
    StartEvent(8011, "", "50001");
    EXPECT_EQ(sizes(), std::tuple(23u, 12u, 7u));

    StartEvent(5019, "-1", "");
    // Event 5019 makes the summon of ten free, while a single one still costs 1.
    EXPECT_EQ(summon.GetInstantSummonResource(10)->Value1, 0);
    EXPECT_EQ(summon.GetInstantSummonResource(1)->Value1, 1);
}

TEST_F(Lookups, CubesAttendanceAndTheLuckyBoard)
{
    EXPECT_EQ(ResourceText(*GetCubeRewardList(1)), "2_-1_-1 x200, 3_-1_-1 x2, 7_-1_-1 x5, 127_-1_-1 x3");
    // An unknown cube has no reward list at all, but its cost is still a resource, with a Type1 of
    // -1.
    EXPECT_EQ(GetCubeRewardList(9), std::nullopt);
    EXPECT_EQ(GetCubeCost(9)->Type1, -1);

    EXPECT_EQ(GetAttendaceEventInfo(1).size(), 7u);
    // Attendance depends on the chosen nation: the same event that has seven entries before has
    // none for this one.
    BMAuth::Unsaved().selectNationID = 41;
    EXPECT_TRUE(GetAttendaceEventInfo(1).empty());

    // The grade is found by an exact match. An amount of 301 finds nothing, and neither does a
    // Type3 of 0 where the row has -1.
    EXPECT_EQ(GetEventRandomGainRewardGrade(BRResourceInfo(20, -1, -1, 300)), 2);
    EXPECT_EQ(GetEventRandomGainRewardGrade(BRResourceInfo(20, -1, -1, 301)), -1);
    EXPECT_EQ(GetEventRandomGainRewardGrade(BRResourceInfo(20, -1, 0, 300)), -1);
    EXPECT_EQ(std::pair(GetMaxRelayGroup(1), GetMaxRelayGroup(2)), std::pair(4, -1));
}

TEST_F(Lookups, TheFirstPassCarriesItsRewardsAndKnowsWhatCanBeTaken)
{
    // Both rows name reward group 1 in the same column, and the table is refused. The rows laid
    // next repeat no group within a column.
    EXPECT_THROW(SetTable(ResourceTables, "passMissions", R"([{"passType": -1, "index": 1, "RewardGroup1": 1, "RewardGroup2": 2},
        {"passType": -1, "index": 2, "RewardGroup1": 1, "RewardGroup2": 3}])"),
                 TableError);

    // Level 2 is laid first, yet the list comes out in order of index. Group 12 is named by level
    // 2 as normal and by level 1 as special reward; its row goes to level 2, and level 1's special
    // list stays empty.
    LayTable(ResourceTables, "passMissions", R"([
        {"passType": -1, "season": 1, "index": 2, "ClearVal": 200, "RewardGroup1": 12, "RewardGroup2": 22, "SpecialDisplay": 1},
        {"passType": -1, "season": 1, "index": 1, "ClearVal": 100, "RewardGroup1": 11, "RewardGroup2": 12}])");
    // Columns that are left out read as 0, so even the bare row of group 99 counts as a reward.
    // The row with ResourceType1 -1 is dropped, which leaves group 22 with the one worth 6.
    SetTable(ResourceTables, "passMissionReward", R"([{"RewardGroup": 12, "Val1": 5}, {"RewardGroup": 22, "Val1": 6},
                                                      {"RewardGroup": 22, "ResourceType1": -1}, {"RewardGroup": 99}])");
    const auto levels = GetHeroPassMissionList(1);
    EXPECT_EQ(ResourceText(levels.at(1)->clearRewardNormal), "0_0_0 x5");
    EXPECT_TRUE(levels.at(0)->clearRewardSpecial.empty());
    EXPECT_EQ(GetHeroPass2SpeicialRewards(99).size(), 1u);

    BMUserInfo::AddHeroPassInfo(
        Ref<BRHeroPassEvent>::Of({.passType = -1, .Season = 1, .RecvNormalReward = 1, .RecvSpecialReward = 0}));
    std::vector<Ref<BRResourceInfo>> rewards;
    // With 199 points level 1 is reached, but it has no special reward. At 200 level 2 is reached,
    // and its 6 can be taken.
    Hold(ResourceType::HeroPassEventPoint, 199);
    EXPECT_FALSE(GetHeroPassMissionGetAbleSpecialList(rewards));
    Hold(ResourceType::HeroPassEventPoint, 200);
    EXPECT_TRUE(GetHeroPassMissionSpecialMainList(rewards));
    EXPECT_EQ(ResourceText(rewards), "0_0_0 x6");

    // Without missions of the pass there is no week, hence -1.
    EXPECT_EQ(GetHeroPassMissionWeekGroup(), -1);
    for (const std::int32_t id : {8013, 8011, 8022})
        BMUserInfo::AddMission(Ref<BRMissionInfo>::Of({.ID = id, .Type = 14}));
    EXPECT_EQ(GetHeroPassMissionWeekGroup(), 2);
    // Mission 8013 belongs to the current week and 8001 does not. With 1 given as the first
    // argument, 8013 is refused too.
    EXPECT_EQ(std::tuple(CheakHeroPassMissionWeek(8013), CheakHeroPassMissionWeek(8001), CheakHeroPassMissionWeek(1, 8013)),
              std::tuple(true, false, false));
}

TEST_F(Lookups, TheSecondPassFindsItsNextLevelAndNamesItsLines)
{
    // The next level lies strictly above the points: exactly 100 leads to 300. Past the last
    // level, at 2100, the answer is -1, as it is for points of -1.
    for (const auto& [points, next] : {std::pair(-1, -1), {0, 100}, {100, 300}, {2099, 2100}, {2100, -1}})
        EXPECT_EQ(GetHeroPass2NextClearPoint(1, 1, points), next);
    EXPECT_EQ(GetHeroPass2MissionLineName(1, 1, 1), "Clear 20 story stages");
    EXPECT_EQ(GetHeroPass2MissionIDWithPosition(1, 1, 2, 1), 8023);
    EXPECT_EQ(GetHeroPass2MainColor(1), Color::Hex(0x4AA3F0));

    // Unknown ids give harmless defaults rather than null, so a caller can read the reward's Type1
    // or use the colour without a check first.
    EXPECT_EQ(GetHeroPass2MaxClearPoint(1, 9), -1);
    EXPECT_EQ(GetHeroPass2MissionLineName(1, 1, 9), "");
    EXPECT_EQ(GetHeroPass2NormalReward(9)->Type1, -1);
    EXPECT_EQ(GetHeroPass2MainColor(9), Color::White());
}

} // namespace
