/*
 * Drives the popups for a hero's gear as a player would, by pressing buttons found by name, and
 * checks what he then wears, what is left in the bag and which requests went out. A test sets up
 * the account, opens a popup, often with an argument object, and lets the replies settle before it
 * reads the result. Requests pile up until they are taken, so a test empties that list ahead of
 * the step it wants to watch. Refusals and slow replies are arranged shortly before the step they
 * are meant for.
 */
#include "content/rows/possessions/item_info.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/equip_sets.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/records/unit_equip_save_data.h"
#include "data/player/selection.h"
#include "data/rules/items/discount.h"
#include "data/rules/items/items.h"
#include "engine/ui/controls/slider.h"
#include "framework/actions/equipping.h"
#include "framework/actions/saved_equipment.h"
#include "framework/popup_args/equipment.h"
#include "framework/popup_args/exclusive_looks.h"
#include "framework/popup_args/scene_cards.h"
#include "framework/story/tutorial_event.h"
#include "net/game_server/heroes.h"
#include "net/game_server/items.h"
#include "net/protocol/game/recall.h"
#include "net/session/reply_publisher.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/equipping.h"
#include "screens/equipment/unit_item_icon.h"
#include "support/gear_test.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/cells/scene_card_scroll_view.h"
#include "widgets/heroes/unit_profile_scroll_view.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using enum EItemType;

constexpr std::int32_t Sword = 10101; // the lowest grade; the hero wears the third
// Belongs to another family than Sword: the Dragonfire set picks it, the Wayfarer set does not.
constexpr std::int32_t FlamingSword = 10111;
constexpr std::int32_t Look = 60001;
constexpr std::int32_t PlainCard = 50001;

// The tests count on a hero who starts with Sword + 2 and Look on. An empty slot reads as -1.
class EquipmentTest : public GearTest {
protected:
    // Counts the bag without the piece that is worn: with a count of 0 for Sword + 2 the hero can
    // still have it on, and it is there to wear again after he has changed to something else.
    static std::int64_t Copies(std::int32_t itemID) { return Held(ResourceType::Item, itemID); }
    static std::int64_t Gold() { return Held(ResourceType::Gold); }
    // The gold for one result made out of this grade, so nine Swords that become three cost three
    // times PriceOf(Sword). Both lookups are dereferenced, so the ID has to be in the item tables.
    static std::int64_t PriceOf(std::int32_t itemID) { return BMUnit::GetItemGradeUpGold(*BMUnit::GetItemInfo(itemID)); }

    void ChooseItem(std::int32_t itemID)
    {
        // For a reward of the type Item, Type2 is the item ID.
        Choose<ResourceRewardScrollView>([itemID](const ResourceReward& cell) { return cell.brResourceInfo->Type2 == itemID; });
    }

    // Throws away the requests made up to the end of the opening, so that a later TakeRequests
    // shows what the test itself caused. The popup may stay away, as it does while a change of
    // gear is unanswered; callers that need it must check.
    void OpenSlot(EItemType slot)
    {
        ShowSlotPopup(Hero(), slot);
        Settle();
        TakeRequests();
    }

    // Sets the counts of the three lowest grades, index 0 being Sword itself, and goes through the
    // info popup of Sword + 2 to the merge popup. The first press of EnhanceBtn happens here, so
    // the next one in a test starts the merge.
    void OpenMerge(const std::array<std::int64_t, 3>& copies, std::int64_t gold = 1'000'000)
    {
        Arrange([&] {
            for (std::int32_t grade = 0; grade < 3; ++grade)
                Server::Holding(ResourceType::Item, Sword + grade)->Value1 = copies[grade];
            Server::Holding(ResourceType::Gold)->Value1 = gold;
        });
        // Subscribed after the setup, so that refreshes counts what the merge causes and not what
        // Arrange did.
        GameServer::OnItemRefreshList().Subscribe(&listener, [this] { ++refreshes; });
        const auto info = Ref<PBUnitItemEquipInfo>::Make();
        info->itemInfo = BMUserInfo::GetResourceInfo(ResourceType::Item, Sword + 2);
        Open("PopupBoxUnitItemEquipInfo"_popup, info);
        Press("EnhanceBtn");
    }

    // Declared ahead of listener, which is therefore destroyed first, while the counter its
    // callback raises still exists.
    int refreshes = 0;
    Owner listener;
};

TEST_F(EquipmentTest, TheTeamScreenStripsAHeroAndPutsHisSavedSetBackOn)
{
    BMUserInfo::SetContents(1);
    Go(SceneType::EDungeonTeamSetting);
    // In this mode a chosen hero card opens the popup of saved sets.
    Press("SaveEquipOn");
    Choose<UnitProfileScrollView>([](const UnitProfile& card) { return card.info->UID == Hero()->UID; });
    ASSERT_TRUE(IsOpen("PopupboxLoadEquip"_popup));

    Press("BntSetEmpty");
    Press("Yes");
    EXPECT_EQ(Worn(Weapon), -1);
    // Set 2 ends in an error instead of a question, which is why no Yes follows here, while Set 1
    // asks first.
    Press("BntSet2");
    DismissError();
    Press("BntSet1");
    Press("Yes");
    EXPECT_EQ(Worn(Weapon), Sword + 2);
    EXPECT_EQ(Worn(ExclusiveLook), Look);

    // Empties the list, so that the check below sees the second loading of Set 1 alone.
    TakeRequests();
    Press("BntSet1");
    Press("Yes");
    EXPECT_THAT(TakeRequests(), IsEmpty()) << "he wears just that";

    Press("WeaponBtn");
    // The first press opens the list of weapons. The second comes before the test has picked one
    // and has to end in an error, with the list still open for the choice that follows.
    Press("ChangeBtn");
    Press("ChangeBtn");
    DismissError();
    ChooseItem(Sword + 1);
    Press("ChangeBtn");
    EXPECT_EQ(Worn(Weapon), Sword + 1);
    Press("BtnUseTeam");
    EXPECT_FALSE(IsOpen("PopupboxLoadEquip"_popup));
    ExpectStoreMatchesAccount();
}

// Both popups are open and their objects are held from before the restart, so the checks show that
// the open popups themselves are redrawn, not that newly opened ones are right.
TEST_F(EquipmentTest, WhatCameOffInALostReplyIsGoneAfterTheNewLogin)
{
    const auto team = Ref<PBLoadEquip>::Make();
    team->unitInfo = Hero()->UID;
    Open("PopupboxLoadEquip"_popup, team);
    const auto cards = Ref<PBSceneCardList>::Make();
    cards->unitInfo = Hero();
    cards->itemType = ToInt(SceneCardSlot1);
    Open("PopupboxSceneCardList"_popup, cards);
    const auto weapon = Scene::Root().FindBelow("WeaponBtn")->Find("Card");
    const auto card = Scene::Root().FindBelow("EquipUI");
    ASSERT_TRUE(weapon->IsShown() && card->IsShown());

    // Changes the account without telling the player, which leaves him in the state he would be in
    // had the reply to his own request gone missing.
    OnServer([] {
        for (const auto slot : {Weapon, SceneCardSlot1})
            Server::Wear(*BMUserInfo::GetUnitInfoFromID(Hero()->ID), slot, -1);
    });
    // The restart breaks the connection, and the ten seconds give the client time to log in again
    // and fetch the account, from which it learns of the two empty slots.
    servers.Stop();
    servers.Start();
    Watch(10);
    EXPECT_FALSE(weapon->IsShown());
    EXPECT_FALSE(card->IsShown());
}

TEST_F(EquipmentTest, ASavedSetOutlastsARestartAndARefusedOneIsForgotten)
{
    // Has to be set before Yes is pressed, as that is what sends the save. After the refusal set 4
    // must not exist on the client either, nor may the success message appear.
    RefuseNext("ClientStringDataSaveReq");
    AskToSaveEquipSet(Hero()->UID, 4, &listener, [] {});
    Settle();
    Press("Yes");
    EXPECT_FALSE(BMUserInfo::GetEquipSaveData(4, Hero()->ID));
    EXPECT_THAT(ShownTexts(), testing::Not(Contains("Set saved.")));
    DismissError();

    AskToSaveEquipSet(Hero()->UID, 4, &listener, [] {});
    Settle();
    Press("Yes");
    // Client and server both start over, so the set can no longer come from the client's memory.
    // Set 1 is read as well, to show that saving set 4 did not replace it.
    RestartBoth();
    ASSERT_TRUE(BMUserInfo::GetEquipSaveData(4, Hero()->ID));
    EXPECT_EQ(BMUserInfo::GetEquipSaveData(4, Hero()->ID)->GetEquipInfo(Accessory1), Worn(Accessory1));
    EXPECT_TRUE(BMUserInfo::GetEquipSaveData(1, Hero()->ID));
}

TEST_F(EquipmentTest, ASavedSetGoesOnWithoutTheCardWhoseSlotARecallHasClosed)
{
    // Looked up anew at each call, because the same lookup yields the server's hero inside Arrange
    // and the player's outside it.
    const auto hero = [] { return BMUserInfo::GetUnitInfoFromID(59); };
    // Each of these calls puts a question to the player first, and it must have settled before Yes
    // can be pressed.
    const auto answer = [&](auto ask) {
        ask();
        Settle();
        Press("Yes");
    };
    // The hero gets a card in the second slot before the set is saved, so the set names a card
    // that he can no longer wear after the recall.
    Arrange([&] {
        Server::Wear(*hero(), Weapon, Sword);
        Server::Wear(*hero(), SceneCardSlot2, Server::NewSceneCard(PlainCard)->UID);
    });
    answer([&] { AskToSaveEquipSet(hero()->UID, 1, &listener, [] {}); });
    GameServer::UnitRecallReq(hero()->UID, -1);
    Settle();
    CloseRewards();
    answer([&] { AskToEmptyEquipment(hero()->UID, &listener); });
    EXPECT_EQ(BMUnit::GetWornKey(*hero(), Weapon), -1);
    // Loading must leave the card out by itself. Had it asked for the closed slot, the server
    // would have refused and TakeRefusal would not be 0.
    answer([&] { AskToLoadEquipSet(hero()->UID, 1, &listener, [] {}); });
    EXPECT_EQ(TakeRefusal(), 0);
    EXPECT_EQ(BMUnit::GetWornKey(*hero(), Weapon), Sword);
}

// Two popups lie on each other here, each with its own choice: a weapon in the lower one, two
// cards as material in the upper one.
TEST_F(EquipmentTest, WhatIsChosenStaysChosenThroughALoginUnlessItIsGone)
{
    std::vector<std::int64_t> materials;
    Arrange([&] { materials = {Server::NewSceneCard(PlainCard)->UID, Server::NewSceneCard(PlainCard)->UID}; });
    OpenSlot(Weapon);
    Press("ChangeBtn");
    ChooseItem(Sword + 1);

    const auto levelUp = Ref<PBSceneCardList>::Make();
    levelUp->sceneCard = BMUserInfo::GetSceneCardInfo(Worn(SceneCardSlot1));
    Open("PopupboxSceneCardList"_popup, levelUp);
    for (const std::int64_t material : materials)
        Choose<SceneCardScrollView>([material](const SceneCardProfile& card) { return card.info->UID == material; });
    EXPECT_THAT(ShownTexts(), Contains("2/10"));

    // Takes one of the two chosen cards away behind the player's back. After the new login the
    // counter has to fall from 2/10 to 1/10 and not to 0/10, since the other card still exists.
    OnServer([&] { Server::State().SceneCard.Remove(materials[0]); });
    servers.Stop();
    servers.Start();
    Watch(10);
    EXPECT_THAT(ShownTexts(), Contains("1/10"));
    // Uncovers the lower popup. The weapon is not chosen again, so ChangeBtn works only if the
    // choice from before the login was kept.
    PressBack();
    Press("ChangeBtn");
    EXPECT_EQ(Worn(Weapon), Sword + 1);
}

TEST_F(EquipmentTest, AutoEquipTakesTheBestOfAFamilyAndKeepsItsLastCopyOn)
{
    // The comparison gives 1 or 0 as the count: one FlamingSword and one Sword remain, and the bag
    // holds no other weapon, armor, gloves or boots. The Sword + 2 that the hero wears is not
    // touched by this.
    Arrange([] {
        for (const auto slot : {Weapon, Armor, Gloves, Boots})
            for (const auto& item : BMUnit::GetItemListFromItemType(slot))
                Server::Holding(ResourceType::Item, item->itemID)->Value1 = item->itemID == FlamingSword || item->itemID == Sword;
    });
    const auto dress = [this](std::string_view button) {
        const auto arg = Ref<PBAutoEquipSetSelect>::Make();
        arg->unitInfo = Hero();
        Open("PopupboxAutoEquipSetSelect"_popup, arg);
        Press(button);
    };
    // The worn Sword + 2 beats the Sword in the bag, so nothing is to be changed and nothing sent,
    // although the bag holds no copy of it.
    dress("Wayfarer");
    EXPECT_THAT(TakeRequests(), IsEmpty());
    dress("Dragonfire");
    EXPECT_EQ(Worn(Weapon), FlamingSword);
    // No armor is held, so the slot ends up empty.
    EXPECT_EQ(Worn(Armor), -1);
    // Sword + 2 went back into the bag when FlamingSword was put on, and so is the best of its
    // family again.
    dress("Wayfarer");
    EXPECT_EQ(Worn(Weapon), Sword + 2);
    dress("TakeOff");
    EXPECT_EQ(Worn(Weapon), -1);
    // TakeOff clears the gear but leaves the look on.
    EXPECT_EQ(Worn(ExclusiveLook), Look);
    ExpectStoreMatchesAccount();
}

TEST_F(EquipmentTest, ASlotOpensWhenTheChangeOfGearIsAnsweredAndStaysOpenThroughOtherReplies)
{
    const auto arg = Ref<PBAutoEquipSetSelect>::Make();
    arg->unitInfo = Hero();
    Open("PopupboxAutoEquipSetSelect"_popup, arg);
    // Holds the answer to TakeOff back for two seconds. Until it arrives the client still believes
    // the weapon is worn, so the slot must not open.
    servers.DelayReplies(2);
    Press("TakeOff");
    OpenSlot(Weapon);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0) << "it would sell him a grade of a piece that is no longer worn";
    Watch(2);
    OpenSlot(Weapon);
    // An update of the hero that has nothing to do with the slot must not close the popup.
    ReplyPublisher::Publish(GameServer::OnUnitDetailUpdateObservable, Hero());
    Settle();
    EXPECT_TRUE(IsOpen("PopupBoxUnitEquipChange"_popup));
}

TEST_F(EquipmentTest, AWornPieceRisesOnceForADoublePress)
{
    const auto gold = Gold(), copies = Copies(Sword + 2);
    OpenSlot(Weapon);
    Press("EnhanceBtn");
    // Both taps, half a second apart, fall within the two seconds before the first answer, so the
    // second one meets a request that is still under way.
    servers.DelayReplies(2);
    for (int press = 0; press < 2; ++press) {
        SimulatedInput::TapNamed("EnhanceBtn");
        Pass(0.5);
    }
    Watch(3);
    EXPECT_THAT(TakeRequests(), ElementsAre("EquipItemGradeUpReq"));
    EXPECT_EQ(Worn(Weapon), Sword + 3);
    // Three pieces make one of the next grade. The worn one is the third, so the bag loses two.
    EXPECT_EQ(Copies(Sword + 2), copies - 2);
    EXPECT_EQ(Gold(), gold - PriceOf(Sword + 2));
    ExpectStoreMatchesAccount();
}

TEST_F(EquipmentTest, AMergeRunsThroughTheGradesForExactlyTheDiscountedPrice)
{
    const auto results = Copies(Sword + 3);
    // Nine of the ten Swords become three Sword + 1, these become one Sword + 2, and with the two
    // already held that makes one Sword + 3. That is three, one and one merges, for which the gold
    // is just enough: one coin too many asked would stop the run.
    OpenMerge({10, 0, 2}, 3 * PriceOf(Sword) + PriceOf(Sword + 1) + PriceOf(Sword + 2));
    Press("EnhanceBtn");
    // Going back while the merge runs must not cut it short.
    PressBack();
    Watch(5);
    EXPECT_EQ(TakeRequests().size(), 3u);
    EXPECT_EQ(Gold(), 0);
    EXPECT_EQ(Copies(Sword), 1);
    EXPECT_EQ(Copies(Sword + 3), results + 1);
    EXPECT_TRUE(IsOpen("PopupboxGetReward"_popup));
    // Three steps, but the inventory is told once, at the end.
    EXPECT_EQ(refreshes, 1);
    ExpectStoreMatchesAccount();
}

TEST_F(EquipmentTest, ARefusedStepEndsTheRunAndTheInventoryHearsOfWhatWasDone)
{
    OpenMerge({10, 0, 2});
    Press("EnhanceBtn");
    // Lets the first step go out, so that the refusal meets the second. The three Sword + 1 from
    // the first step therefore stay in the bag.
    Watch(1);
    RefuseNext("ItemGradeUpReq");
    Watch(4);
    EXPECT_EQ(TakeRequests().size(), 2u);
    EXPECT_EQ(Copies(Sword + 1), 3);
    EXPECT_EQ(refreshes, 1);
    BMPopupBox::CloseAllPopupBox();
    Settle();
    EXPECT_FALSE(IsOpen("PopupBoxInventoryWeaponEnhance"_popup));
}

TEST_F(EquipmentTest, OnlyTheCountOnShowIsMergedAndAClosedPopupStillRefreshesTheInventory)
{
    OpenMerge({0, 0, 9});
    Press("CountUpBtn");
    Press("CountUpBtn");
    // Sets the count to 2 past the buttons that had raised it. The press that follows directly
    // sends nothing; the tap after it merges the two, and 9 - 2 * 3 leaves 3.
    Scene::Root().FindBelow("CountSlider")->Get<Slider>()->SetValue(2);
    Press("EnhanceBtn");
    EXPECT_THAT(TakeRequests(), IsEmpty());

    servers.DelayReplies(2);
    SimulatedInput::TapNamed("EnhanceBtn");
    // Closes the popup while the reply is still two seconds away. The refresh has to come all the
    // same.
    SimulatedInput::TapNamed("CloseBtn");
    Watch(3);
    EXPECT_EQ(Copies(Sword + 2), 3);
    EXPECT_EQ(refreshes, 1);
}

TEST_F(EquipmentTest, TheLastMergeIsStillOfferedAfterALogin)
{
    OpenMerge({0, 0, 9});
    // Raises the count from one to two, so six of the nine copies go and three remain, enough for
    // one more merge. With one merge possible there is no count to choose, hence the hidden
    // CountObj.
    Press("CountUpBtn");
    Press("EnhanceBtn");
    Watch(3);
    ASSERT_EQ(Copies(Sword + 2), 3);
    Session().LogInAnew();
    Watch(3);
    EXPECT_FALSE(IsShown("CountObj"));
    EXPECT_TRUE(Named("EnhanceBtn")->Get<Button>()->IsUsable());
}

TEST_F(EquipmentTest, ViewModeAndTheTopGradeLeadNowhere)
{
    const auto info = Ref<PBUnitItemEquipInfo>::Make();
    // Built by hand instead of looked up, so the player need not own the top grade.
    info->itemInfo = Ref<BRResourceInfo>::Make(ResourceType::Item, Sword + 5, -1, 1);
    Open("PopupBoxUnitItemEquipInfo"_popup, info);
    Press("EnhanceBtn");
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(33844)));
    Watch(3);
    Press("CloseBtn");

    // The same argument is used again, now for the worn slot. In view mode none of the buttons may
    // have a point that could be tapped.
    info->unitInfo = Hero();
    info->itemType = Weapon;
    info->bViewMode = true;
    Open("PopupBoxUnitItemEquipInfo"_popup, info);
    for (const auto* button : {"ReleaseBtn", "ChangeBtn", "EnhanceBtn", "EquipBtn"})
        EXPECT_FALSE(SimulatedInput::PointOfNamed(button)) << button;
}

TEST_F(EquipmentTest, TheTutorialIsOfferedOnlyItsItemAndSendsNothingByItself)
{
    const auto change = Ref<PBUnitEquipChange>::Make();
    change->unitInfo = Hero();
    change->itemType = Weapon;
    change->isTutorialUI = true;
    // Narrows the list to the one item of the tutorial, which is why a single cell is expected.
    change->eventItem = Ref<TutorialEvent>::Of({.equipItemID = Sword});
    Open("PopupBoxUnitEquipChange"_popup, change);
    EXPECT_EQ(Scene::Root().GetBelow<ResourceRewardScrollView>(SceneObject::Search::ShownOnly)->item.size(), 1u);
    ChooseItem(Sword);
    Press("ChangeBtn");
    EXPECT_THAT(TakeRequests(), IsEmpty());
}

TEST_F(EquipmentTest, AWornLookIsEnhancedUntilItWorksAlsoAfterARefusal)
{
    Arrange([] { Server::Grant(ResourceType::Item, Look, 20); });
    const auto gold = Gold(), copies = Copies(Look);
    OpenSlot(ExclusiveLook);
    Press("EnhanceBtn");
    // The refused try must cost nothing and leave the popup usable. It is not part of tries, and
    // the sums below would be off if it had been paid for.
    RefuseNext("EquipExclusiveLookItemGradeUpReq");
    Press("EnhanceBtn");
    DismissError();

    int tries = 0;
    // A try can fail, and the popup closes once one has worked. Each try takes one copy and one
    // price either way: success at the third means three copies and three prices. Twenty copies
    // were granted, which is also the limit of the loop.
    for (; tries < 20 && IsOpen("PopupboxExclusiveLookItemEnhance"_popup); ++tries) {
        Press("EnhanceBtn");
        Press("DoneBtn");
    }
    EXPECT_EQ(Worn(ExclusiveLook), Look + 1);
    EXPECT_EQ(Copies(Look), copies - tries);
    EXPECT_EQ(Gold(), gold - tries * PriceOf(Look));

    OpenSlot(ExclusiveLook);
    EXPECT_FALSE(SimulatedInput::PointOfNamed("EnhanceBtn"));
    Press("ChangeBtn");
    ChooseItem(Look);
    Press("EquipBtn");
    EXPECT_EQ(Worn(ExclusiveLook), Look);
    EXPECT_FALSE(IsOpen("PopupboxExclusiveLookItemList"_popup));
    ExpectStoreMatchesAccount();
}

TEST_F(EquipmentTest, AFusionOfLooksCountsTheWornCopy)
{
    // A fusion needs four. Three in the bag are too few from the inventory and end in an error,
    // but together with the worn one they suffice, and the bag ends at 0.
    Arrange([] { Server::Holding(ResourceType::Item, Look)->Value1 = 3; });
    const auto fusion = Ref<PBExclusiveLookItemFusion>::Make();
    fusion->itemInfo = BMUserInfo::GetResourceInfo(ResourceType::Item, Look);
    Open("PopupboxExclusiveLookItemFusion"_popup, fusion);
    Press("EnhanceBtn");
    DismissError();
    PressBack();

    OpenSlot(ExclusiveLook);
    Press("More");
    Press("EnhanceBtn");
    EXPECT_EQ(Worn(ExclusiveLook), Look + 1);
    EXPECT_EQ(Copies(Look), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(EquipmentTest, ARuneRisesToItsTopAndIsChanged)
{
    // Fetches the worn entry at each call, because the rune has another key after every rise.
    const auto ask = [this]<class Arg>(EPopupboxType popup, Ref<Arg> arg) {
        arg->baseEquip = BMUnit::GetWornEntry(*Hero(), Rune);
        Open(popup, arg);
    };
    const auto gold = Gold(), cash = Held(ResourceType::TotalCash), first = Worn(Rune);
    ask("PopupBoxRuneUpgrade"_popup, Ref<PBRuneGradeUp>::Make());
    // Switches the payment from gold to cash, so the gold stays as it was and the cash falls by
    // 100.
    Press("Toggle");
    Press("OkBtn");
    EXPECT_EQ(Worn(Rune), first + 1);
    EXPECT_EQ(Gold(), gold);
    EXPECT_EQ(Held(ResourceType::TotalCash), cash - 100);

    ask("PopupBoxRuneUpgrade"_popup, Ref<PBRuneGradeUp>::Make());
    Press("OkBtn");
    // The rune has reached its top after two rises. A third attempt has to end in an error without
    // a request.
    ask("PopupBoxRuneUpgrade"_popup, Ref<PBRuneGradeUp>::Make());
    Press("OkBtn");
    DismissError();
    EXPECT_THAT(TakeRequests(), IsEmpty());

    // An icon that is used again keeps no marks of its last item.
    const auto icon = Scene::Root().GetBelow<UnitItemIcon>();
    // The frame shows three marks for the top rune and one for the first. Setting the lower rune
    // on the same icon has to hide the two that are too many.
    EXPECT_EQ(icon->UnitFrame->Object()->Tree(SceneObject::Search::ShownOnly).size(), 1u + 3);
    icon->SetUnitItemInfo(static_cast<std::int32_t>(first));
    EXPECT_EQ(icon->UnitFrame->Object()->Tree(SceneObject::Search::ShownOnly).size(), 1u + 1);
    Press("CancelBtn");

    const auto top = Worn(Rune);
    ask("PopupBoxRuneChange"_popup, Ref<PBRuneChange>::Make());
    Press("OkBtn");
    EXPECT_NE(Worn(Rune), top);
    ExpectStoreMatchesAccount();
}

} // namespace
