/*
 * Checks what the player owns and how it is listed: amounts, items, heroes, artifacts, accessories
 * and parties. Most tests add a few records to the state and compare the ids that a query returns,
 * including their order. The heroes and items are taken from the tables of the sample world, and a
 * test lays its own table where exact limits matter. Some records stay shared after they are
 * added, so a test can change them and ask again.
 */
#include "base/enums/heroes/e_item_type.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/resource_type.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/npc_requests.h"
#include "data/player/player_test.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_save_unit_info_and_item.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/selection.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/items/accessories.h"
#include "data/rules/items/common_item_info.h"
#include "data/rules/requests/request_rows.h"
#include "engine/core/json/json.h"
#include "engine/core/ref.h"
#include "engine/ui/graphics/label.h"
#include "framework/actions/labels.h"
#include "framework/text/bctm_pro.h"

using namespace BMUserInfo;
using testing::ElementsAre;

namespace {

using Possessions = WorldTest;

// Items of the sample world.
constexpr std::int32_t Sword = 10101;
// The id after this one is used as well, as a weapon with a count of zero.
constexpr std::int32_t BetterSword = 10102;
constexpr std::int32_t Armour = 10201;
constexpr std::int32_t Skin = 70001;
constexpr std::int32_t SkinWithTenPlaces = 70003; // for artifacts

} // namespace

TEST_F(Possessions, AmountsBeyond32BitsStillPay)
{
    // The total is worked out from its parts, 2,000,000,000 + 1,000,000,000, and the stored total
    // of 7 is ignored. The sum is above the 32-bit limit of 2,147,483,647, so the 64-bit queries
    // give it in full and the int queries stop at INT32_MAX.
    AddResource(std::vector<Ref<BRResourceInfo>>{Amount(ResourceType::Cash, 2'000'000'000),
                                                 Amount(ResourceType::EventCash, 1'000'000'000),
                                                 Amount(ResourceType::TotalCash, 7)});
    EXPECT_EQ(GetResourceInfo(ResourceType::TotalCash, 5)->Value1, 3'000'000'000);
    EXPECT_TRUE(CompareResourceValue(3'000'000'000, ResourceType::TotalCash));
    EXPECT_FALSE(CompareResourceValue(3'000'000'001, ResourceType::TotalCash));
    EXPECT_EQ(GetResourceIntValue(ResourceType::TotalCash), INT32_MAX);
    EXPECT_EQ(GetResourceIntValueType1All(ResourceType::TotalCash), INT32_MAX);

    // The lower 32 bits of this amount are zero, so code that cut it to an int would see no
    // tickets at all. It has to count as full.
    AddResource(Amount(ResourceType::HeroDungeonTicket, 1ll << 32));
    EXPECT_TRUE(CheckMaxResource(ResourceType::HeroDungeonTicket));
    // Cash has no cap to reach, however much there is.
    EXPECT_FALSE(CheckMaxResource(ResourceType::Cash));
}

TEST_F(Possessions, ALabelShowsTheWholeAmountAndTheCapOfWhatRefills)
{
    constexpr std::int32_t amountText = "amount"_text;
    // With this text the label shows the amount and the cap together, here a cap of 5 and no digit
    // grouping.
    constexpr std::int32_t amountAndCapText = 56;
    const auto label = Build(R"({"Label": {}, "BCTMPro": {}})")->Get<BCTMPro>();
    for (const auto& [type, text, shown] : {std::tuple(ResourceType::Gold, amountText, "3,000,000,000"),
                                            {ResourceType::HeroDungeonTicket, amountAndCapText, "3000000000/5"}}) {
        AddResource(Amount(type, 3'000'000'000));
        label->stringID = text;
        SetResource(*label, type);
        EXPECT_EQ(label->text()->Text(), shown);
    }
}

TEST_F(Possessions, ItemListsHoldOnlyWhatIsLeft)
{
    // The last entry has a count of zero and must not be listed.
    for (const auto& [id, count] : {std::pair(Sword, 2), {BetterSword, 3}, {Armour, 1}, {BetterSword + 1, 0}})
        AddResource(Amount(ResourceType::Item, count, id));
    EXPECT_THAT(FieldOfEach(GetUnitItemInfo(EItemType::Weapon), &BRResourceInfo::Type2), ElementsAre(Sword, BetterSword));

    // The second argument is taken off the amounts: the two swords are used up and vanish, and 3 -
    // 1 = 2 of the better one remain. The stored amounts are untouched, so the sum is still 2 + 3
    // + 1 + 0 = 6.
    const auto left =
        GetUnitItemInfo(EItemType::Weapon, {Amount(ResourceType::Item, 2, Sword), Amount(ResourceType::Item, 1, BetterSword)});
    EXPECT_THAT(FieldOfEach(left, &BRResourceInfo::Value1), ElementsAre(2));
    EXPECT_EQ(GetResourceIntValueType1All(ResourceType::Item), 6);
}

TEST_F(Possessions, RanksFollowTheExperience)
{
    // The EXP of a rank is the total at which it ends. With 99 the player is still at rank 1, with
    // 100 at rank 2, and beyond the last row the highest rank stays.
    SetTable(ResourceTables, "UserRankEXP",
             R"([{"Rank":1,"EXP":100,"ticketMax":60},{"Rank":2,"EXP":300,"ticketMax":62},{"Rank":3,"EXP":600}])");
    for (const auto& [exp, rank] : {std::pair(0, 1), {99, 1}, {100, 2}, {299, 2}, {300, 3}, {9999, 3}})
        EXPECT_EQ(GetUserRank(exp), rank) << exp;
    // 100 points mean rank 2, so the limits are the 100 of the rank before and its own 300, with
    // 62 tickets.
    State().Exp = 100;
    EXPECT_EQ(std::tuple(GetPrevRankMaxExp(), GetCurrentRankMaxExp(), GetCurrentTotalDungeonTicketCount()),
              std::tuple(100, 300, 62));
}

TEST_F(Possessions, BrowsingKeepsItsOrderUntilAskedToChange)
{
    // The grade goes before the level: hero 2 comes first with grade 1, then hero 3 with level 20
    // and hero 1 with level 9.
    for (const auto& hero : {Hero(1, 1, 9, 0), Hero(2, 2, 1, 1), Hero(3, 3, 20, 0)})
        AddUnit(hero);
    ResetSortUnit(false);
    // Hero 4 would lead the list by its grade, but it must not show up while the player browses,
    // so the second call keeps the old order.
    AddUnit(Hero(4, 4, 1, 5));
    ResetSortUnit(false);
    EXPECT_THAT(State().SortUnitInfo, ElementsAre(2, 3, 1));

    // The selected hero, the one before it and the one after it; 0 for none.
    for (const auto& [selected, back, next] : {std::tuple(2, 0, 3), {1, 3, 0}, {4, 0, 2}}) {
        State().SelectUnitUID = selected;
        EXPECT_EQ(GetBackSelectUnitInfo(), GetUnitInfo(back));
        EXPECT_EQ(GetNextSelectUnitInfo(), GetUnitInfo(next));
    }
}

TEST_F(Possessions, ARequestTakesTheHeroesThatFitItsSlots)
{
    for (const auto& hero : {Hero(1, 1, 1, 1), Hero(2, 1, 1, 3), Hero(3, 2, 1, 3)})
        AddUnit(hero);
    const auto fitting = [](std::int32_t type, std::int32_t first, std::int32_t second, std::int32_t third) {
        const RequestUnitSlot slot{
            .RequestSlotType = type, .RequestSlotVal1 = first, .RequestSlotVal2 = second, .RequestSlotVal3 = third};
        return FieldOfEach(GetUnitListRequestSlot(slot), &BRUnitInfo::UID);
    };
    // Type 2 asks for a certain hero and its grade: id 1 and grade 3 leave the hero with UID 2,
    // and the third value is ignored. Type 1 matches on the first two values, where -1 accepts
    // anyone, and takes the grade from the third. Type 0 fits nobody.
    EXPECT_THAT(fitting(2, 1, 3, 9), ElementsAre(2));
    EXPECT_THAT(fitting(1, -1, -1, 3), ElementsAre(2, 3));
    EXPECT_THAT(fitting(1, 99, -1, 0), ElementsAre());
    EXPECT_THAT(fitting(1, -1, 99, 0), ElementsAre());
    EXPECT_THAT(fitting(0, -1, -1, 0), ElementsAre());

    // The heroes come back in the order of the request, and UID 99, which nobody has, is left out.
    AddRequest(New<BRRequestInfo>({.SceneType = 1, .vecUnitUID = {3, 99, 1}}));
    EXPECT_THAT(FieldOfEach(GetRequestUseUnit(), &BRUnitInfo::UID), ElementsAre(3, 1));
}

TEST_F(Possessions, TheAddingSequencesTakeTheirTime)
{
    // The heroes arrive one after another: two are there after 0.14, and the third follows by
    // 0.28.
    RunAlways(AddUnitAsync({Hero(1, 1), Hero(2, 2), Hero(3, 3)}));
    Pass(0.14);
    EXPECT_EQ(GetUnitList().size(), 2u);
    Pass(0.14);
    EXPECT_EQ(GetUnitList().size(), 3u);
}

TEST_F(Possessions, AHeroWithItemsResolvesItsSlotsAndSurvivesSaving)
{
    const auto hero = Hero(1, 1, 10);
    // The slot names the artifact by its UID, 77, while the resolved list has to hold its id,
    // 30103. The empty armor slot adds nothing.
    hero->vecArtifactInfo = {New<BRArtifactInfo>({.UID = 77, .ID = 30103})};
    for (const auto& [slot, key] :
         {std::pair(EItemType::Weapon, Sword), {EItemType::Armor, -1}, {EItemType::Skin, Skin}, {EItemType::ArtifactWeapon, 77}})
        hero->vecEquipInfo.push_back(New<BRUnitEquipInfo>({1, ToInt(slot), key}));
    AddUnit(hero);

    // A level of 0 keeps the hero's own level of 10, and another value replaces it.
    const auto resolved = GetUnitAndItemInfoFixLevel(1, 0);
    EXPECT_EQ(resolved->Level, 10);
    EXPECT_EQ(GetUnitAndItemInfoFixLevel(1, 60)->Level, 60);
    EXPECT_THAT(FieldOfEach(resolved->itemList, &CommonItemInfo::itemID), ElementsAre(Sword, Skin, 30103));
    // The slots are emptied once they have become items, so nothing can resolve them a second
    // time.
    EXPECT_TRUE(resolved->vecEquipInfo.empty());

    const auto copy = resolved->CopyInfoAndItem();
    // The copy gets -2 as its UID and so cannot be taken for the hero it came from.
    EXPECT_EQ(copy->UID, -2);
    EXPECT_EQ(copy->itemList, resolved->itemList) << "the artifact counts once";

    // The way through JSON must keep enough for the skin to be found and the total power to come
    // out the same.
    const auto restored = FromJson<BRSaveUnitInfoAndItem>(ToJson(*resolved->CreateSaveUnitInfo())).CopyInfoAndItem();
    EXPECT_EQ(restored->UID, -2);
    EXPECT_EQ(restored->GetSkinItemID(), Skin);
    EXPECT_DOUBLE_EQ(BMUnit::GetTotalPower(restored), BMUnit::GetTotalPower(resolved));
}

TEST_F(Possessions, EquipmentListsComeBestFirst)
{
    // A spent upgrade point ranks artifact 3 above artifact 2 with its nine enchant levels.
    // Artifact 4 leads with neither, by its id alone, and the plain artifact 1 comes last.
    const auto upgraded = New<BRArtifactEffectInfo>({.ArtifactUID = 3, .UseUpgradePoint = 1});
    for (const auto& artifact : std::vector<BRArtifactInfo>{{.UID = 1, .ID = 30103},
                                                            {.UID = 2, .ID = 30203, .EnchantLevel = 9},
                                                            {.UID = 3, .ID = 30103, .vecEffectInfo = {upgraded}},
                                                            {.UID = 4, .ID = 30105}})
        AddArtifact(New(artifact));
    EXPECT_THAT(FieldOfEach(GetArtifactList(), &BRArtifactInfo::UID), ElementsAre(4, 3, 2, 1));
    // Four artifacts are held, so a capacity of 14 leaves ten places: ten plays fit and eleven do
    // not. The cases with 7 and 2 answer yes with fewer places than plays, so the check is not a
    // plain comparison of the two.
    for (const auto& [capacity, plays, fits] : {std::tuple(14, 10, true), {14, 11, false}, {7, 10, true}, {2, 1, true}}) {
        AddResource(Amount(ResourceType::Artifact_Inven_Max, capacity));
        EXPECT_EQ(CheckArtifactInventorySpace(plays), fits) << capacity;
    }
    // The last capacity, 2, is below the four artifacts held, and the space stops at 0 instead of
    // going negative. The skin adds ten places: 2 + 10 - 4 = 8.
    EXPECT_EQ(GetArtifactInventorySpace(), 0);
    AddResource(Amount(ResourceType::HeroSkin, 1, SkinWithTenPlaces));
    EXPECT_EQ(GetArtifactInventorySpace(), 8);

    for (const auto& accessory : std::vector<BRAccessoryInfo>{{.UID = 1, .ID = 40101},
                                                              {.UID = 2, .ID = 40101},
                                                              {.UID = 3, .ID = 40101, .LockEnable = 1},
                                                              {.UID = 4, .ID = 40101, .EquipUnitUID = 9},
                                                              {.UID = 5, .ID = 40102}})
        AddAccessory(New(accessory));
    const auto uids = [](const auto& list) { return FieldOfEach(list, &BRAccessoryInfo::UID); };
    // Accessory 4 is missing because another hero wears it, while the locked one may still be
    // equipped. Number 5 leads by its id.
    EXPECT_THAT(uids(GetEquipableAccessoryList(BMUnit::GetAccessoryItemType(40101))), ElementsAre(5, 1, 2, 3));
    // Material must have the same id as the target and be neither locked, worn, nor the target
    // itself, which leaves number 2.
    EXPECT_THAT(uids(GetFusionMaterialAccessoryList(*GetAccessoryInfo(1))), ElementsAre(2));
}

TEST_F(Possessions, AContentsPartyFollowsTheSelection)
{
    // The tag arena party depends on this round, not on the dungeon, so it has to be set before
    // the loop.
    State().tagArenaRound = 2;
    constexpr std::int32_t unknown = 999999;
    // The dungeon can pick a party of its own: the hero content gives 3004 for dungeon 10021 but
    // falls back to 2 for the unknown id. The towers and the boss dungeon likewise answer
    // differently from one dungeon to another.
    for (const auto& [content, dungeon, party] : {std::tuple(ContentsType::Hero, 10021, 3004),
                                                  {ContentsType::Hero, unknown, 2},
                                                  {ContentsType::TrainingTower, 15105, 152},
                                                  {ContentsType::TrainingTower, unknown, 3},
                                                  {ContentsType::AlienNomalDungeon, 35002, 101},
                                                  {ContentsType::OrdealTower, 20001, 14},
                                                  {ContentsType::OrdealTower, 20101, 401},
                                                  {ContentsType::BossDungeon, 25001, 200},
                                                  {ContentsType::BossDungeon, 1, 16},
                                                  {ContentsType::TagArenaAttack, 1, 20005},
                                                  {ContentsType::GuildWarsPve, 1, 30001}}) {
        SetContents(content, dungeon);
        EXPECT_EQ(ToInt(ConvertPartyInfo(content)), party) << dungeon;
    }

    // The later calls must leave both the dungeon and the hard mode of this first one alone.
    SetContents(5002);
    SetContents(25001);
    SetContents(unknown);
    EXPECT_EQ(State().SelectDungeon, 5002) << "by id alone, only story and hard dungeons are selected";
    EXPECT_TRUE(BRLocalData::Instance().SelectHardMode);
}

TEST_F(Possessions, FullAndChangedParties)
{
    using enum EUnitPosition;
    const auto slot = [](EUnitPosition position, std::int64_t uid, std::int32_t switches = 0) {
        return PartySlot(PartyType::Dungeon, position, uid, switches);
    };
    // A UID of -1 is an empty slot, and EBack_2 is the one that keeps this party from being full.
    // Once it is filled, the party counts as full despite the -1 of the commander and the -2 at
    // EBack_1.
    AddParty({slot(ECommander, -1), slot(EFront_1, 1), slot(EFront_2, 2), slot(EBack_1, -2), slot(EBack_2, -1)}, false);
    EXPECT_FALSE(CheckFullParty(ContentsType::Dungeon));
    // The same UID in a known slot is no change, even with other switches. A slot the party does
    // not have yet is a change, even when it is empty.
    EXPECT_FALSE(CheckPartyChange(*slot(EBack_2, -1, 4)));
    EXPECT_TRUE(CheckPartyChange(*slot(EBack_3, -1)));
    // This check looks at the switches, and only for a hero who still holds the same slot. Another
    // hero at EFront_1 does not count.
    EXPECT_TRUE(CheckGameEndPartyChange(*slot(EFront_1, 1, 4)));
    EXPECT_FALSE(CheckGameEndPartyChange(*slot(EFront_1, 2, 4)));

    AddParty(slot(EBack_2, 4), false);
    GetDungeonPartyInfo().back()->UnitUID = -1;
    EXPECT_TRUE(CheckFullParty(ContentsType::Dungeon));
    AddParty(slot(EBack_3, 5), false);
    EXPECT_FALSE(CheckFullParty(ContentsType::Dungeon));
}

TEST_F(Possessions, RoleStatsOpenByAwakeningAndRaiseTheRareness)
{
    // The first hero's role stats ask for four and for eight awakenings; its next rareness asks for the second.
    constexpr std::int32_t first = 11, second = 12;
    // The states run from 0 for closed, over 1 for open, to 2 for raised.
    const auto states = [] { return std::pair(CheckStateUnitAwakenRoleStat(first), CheckStateUnitAwakenRoleStat(second)); };
    const auto hero = Hero(1, 1);
    AddUnit(hero);
    for (const auto node : {1, 2, 3, 4}) {
        EXPECT_EQ(states(), std::pair(0, 0));
        // The hero in the state is this same record, so nodes added here count at once. The first
        // role stat opens after the fourth node and not before.
        hero->vecAwakenInfo.push_back(New<BRAwakenInfo>({1, node, 1}));
    }
    EXPECT_EQ(states(), std::pair(1, 0));

    AddAwakenStat({New<BRAwakenStat>({first, 1}), New<BRAwakenStat>({second, 0})});
    EXPECT_EQ(states(), std::pair(2, 0));
    EXPECT_FALSE(CheckUpgradeRareness(1));
    // Setting replaces the stored list where adding extends it. The first stat therefore falls
    // back from 2 to 1, and the second is raised, which is what the next rareness asks for.
    SetAwakenStat({New<BRAwakenStat>({second, 1})});
    EXPECT_EQ(states(), std::pair(1, 2));
    EXPECT_TRUE(CheckUpgradeRareness(1));
}

TEST_F(Possessions, WhoFitsASlotOfARequest)
{
    for (const auto& hero : {Hero(1, 1, 1, 0), Hero(2, 1, 1, 2), Hero(3, 2, 1, 2)})
        AddUnit(hero);
    const auto fitting = [](RequestUnitSlot slot) { return FieldOfEach(GetUnitListRequestSlot(slot), &BRUnitInfo::UID); };
    // The slot is filled by position, so its type is the second number. Type 2 with hero id 1 and
    // grade 2 leaves UID 2, and the unknown type 3 below fits nobody.
    EXPECT_THAT(fitting({0, 2, 1, 2, 9}), ElementsAre(2));
    EXPECT_THAT(fitting({0, 1, -1, -1, 2}), ElementsAre(2, 3));
    EXPECT_THAT(fitting({0, 1, -1, 99, 0}), ElementsAre());
    EXPECT_THAT(fitting({0, 3, -1, -1, 0}), ElementsAre());
}
