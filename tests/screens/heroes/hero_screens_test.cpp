/*
 * Covers the list of heroes, the detail screen with its levels, tiers and equipment, and the board
 * that compares items. Most tests call Open with a few heroes, which sets the order that the
 * detail screen pages through, and then press buttons as a player would. The result is checked
 * three ways: in the client's record of the hero, in the number drawn on screen and in the
 * requests sent. Each of the veteran's heroes stands at a particular limit, so the choice of hero
 * decides which rule a test meets.
 */
#include "data/player/player_state.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_list.h"
#include "data/rules/items/slots.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/equipping.h"
#include "framework/element_holders.h"
#include "framework/extensions/numbers.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/heroes.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"
#include "widgets/heroes/main_stats_ui.h"
#include "widgets/heroes/sort_filter_ui.h"
#include "widgets/heroes/unit_detail_stat_diff_ui.h"
#include "widgets/heroes/unit_long_profile_scroll_view.h"

using testing::Contains, testing::ElementsAre, testing::IsEmpty, testing::Not;

namespace {

using enum EItemType;

// The veteran's heroes.
constexpr std::int32_t Novice = 27;
// Ready for a tier: one press takes this hero to tier 2.
constexpr std::int32_t AtTierCap = 3;
// Stars are lacking for the next tier; one more grade opens the way to tier 3.
constexpr std::int32_t NeedsGrade = 11;
// Can't be levelled any further, so a press on the button brings an explanation.
constexpr std::int32_t AtRankCap = 14;
// Has a weapon, a first artifact and a first card, while gloves, second artifact, earring and
// exclusive item are empty.
constexpr std::int32_t HalfDressed = 42;
// At the highest tier and fully equipped, so this hero serves as the source of items for other
// tests.
constexpr std::int32_t Masterpiece = 59;

class HeroScreens : public GameTest {
protected:
    static Ref<BRUnitInfo> Hero(std::int32_t heroID) { return BMUserInfo::GetUnitInfoFromID(heroID); }
    static Link<UnitLongProfileScrollView> List() { return Scene::Root().GetBelow<UnitLongProfileScrollView>(); }
    static std::string ShownAttack() { return Scene::Root().GetBelow<MainStatsUI>()->strCurrentAP->Text(); }

    static std::int64_t Worn(std::int32_t heroID, EItemType slot)
    {
        const auto entry = BMUnit::GetWornEntry(*Hero(heroID), slot);
        // An empty slot reads as -1, the same value that an equip request uses to take something
        // off.
        return entry ? entry->ItemKey : -1;
    }

    // Pages through these heroes, from the first.
    void Open(std::initializer_list<std::int32_t> heroIDs)
    {
        auto& order = BMUserInfo::State().SortUnitInfo;
        order.clear();
        for (const std::int32_t heroID : heroIDs)
            order.push_back(Hero(heroID)->UID);
        BMUserInfo::State().SelectUnitUID = order.front();
        // The refresh rebuilds the screen even if it is already the current one, as when a test
        // opens a second hero.
        BMScene::LoadScene(SceneType::EUnitDetail, {.stack = false, .refresh = true});
        Settle();
        Pass(1);
        // Requests made by the opening itself are dropped, so tests count only their own.
        TakeRequests();
    }

    // The popup that this press asks for is withdrawn at once.
    static bool PressAsksFor(std::string_view button, EPopupboxType popup)
    {
        EXPECT_TRUE(SimulatedInput::TapNamed(button)) << button;
        // Asked right after the tap, before any time passes, so an answer that depends on a later
        // reply would not count.
        const bool isAsked = BMPopupBox::CheckPopupBox(popup);
        Pass(0.6);
        BMPopupBox::CloseAllPopupBox();
        Pass(0.5);
        return isAsked;
    }
};

TEST_F(HeroScreens, TheDetailScreenPagesThroughWhatTheListShowed)
{
    Go(SceneType::EUnitList);
    Press("SortFilterBtn");
    Pass(0.5);
    const auto panel = Scene::Root().GetBelow<SortFilterUI>();
    const auto filters = panel->Object()->GetAllBelow<Toggle>(SceneObject::Search::ShownOnly);
    for (const auto& chosen : filters) {
        panel->ClearToggle();
        EXPECT_TRUE(SimulatedInput::Tap(chosen->Object()));
        // Sets the panel up again from what the tap has stored. If two filters shared one stored
        // value, both would come back on, which the inner loop would catch.
        panel->Init(SortFilterUI::HeroList);
        for (const auto& filter : filters)
            EXPECT_EQ(filter->IsOn(), filter == chosen) << chosen->Object()->name << " comes back as " << filter->Object()->name;
    }
    panel->ClearToggle();
    Press("ElementDarkToggle");
    PressBack();
    Pass(0.5);
    ASSERT_EQ(BMScene::CurrentScene(), SceneType::EUnitList) << "the back key closes the panel first";
    // Two dark heroes remain, just enough to test both ends of the paging.
    ASSERT_EQ(List()->item.size(), 2u);
    const std::int64_t second = List()->item[1]->unitInfo->UID;

    ASSERT_TRUE(SimulatedInput::Tap(List()->item[0]->Object()));
    Settle();
    // The first hero has nobody before him, and after one step the second has nobody after him.
    EXPECT_FALSE(Named("PrevUnitBtn")->IsOn());
    Press("NextUnitBtn");
    EXPECT_EQ(BMUserInfo::State().SelectUnitUID, second);
    EXPECT_FALSE(Named("NextUnitBtn")->IsOn());
    Press("LoadSetBtn");
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EUnitDetail) << "the back key closes the box first";
    EXPECT_FALSE(IsShown("EquipSet"));

    RestartBoth();
    Go(SceneType::EUnitList);
    EXPECT_EQ(List()->item.size(), 2u) << "the filter is kept";
}

TEST_F(HeroScreens, ALongListMakesItsCardsAsItIsScrolled)
{
    for (std::int64_t uid = 900'000; uid < 900'060; ++uid) {
        // Each twin is a clone with its own UID, as the list and its order go by UID and not by
        // hero.
        const auto twin = Hero(Novice).Clone();
        twin->UID = uid;
        BMUserInfo::AddUnit(twin);
    }
    Go(SceneType::EUnitList);
    const auto& order = BMUserInfo::State().SortUnitInfo;
    EXPECT_LT(List()->item.size(), order.size());

    // Position 0 is the bottom. New cards lengthen the list and move the bottom further down, so
    // it has to be sought again in every frame.
    for (int frame = 0; frame < 40; ++frame) {
        List()->scrollRect->SetVerticalPosition(0);
        Frames();
    }
    std::vector<std::int64_t> listed;
    for (const auto& card : List()->item)
        listed.push_back(card->unitInfo->UID);
    // Equality also rules out cards that were made twice, left out or put in the wrong order.
    EXPECT_EQ(listed, order);

    const float depth = List()->scrollRect->ContentPosition().y;
    EXPECT_TRUE(SimulatedInput::Tap(List()->item.back()->Object()));
    Settle();
    PressBack();
    Pass(1);
    EXPECT_EQ(List()->scrollRect->ContentPosition().y, depth) << "the way back from a hero leads to where he stands";
}

TEST_F(HeroScreens, HoldingLevelsUpToTheCapAndATierOpensTheNextLevels)
{
    Open({Novice});
    const Vec2 button = *SimulatedInput::PointOfNamed("LevelUpBtn");
    SimulatedInput::Down(button);
    // Held for longer than the levels need, so it is the cap that ends the series and not the
    // finger.
    Pass(6);
    SimulatedInput::Up(button);
    Settle();
    // From level 1 to the cap of 10 takes nine steps. The exact list shows that the hold sent no
    // tenth request and nothing else.
    EXPECT_EQ(TakeRequests(), std::vector<std::string>(9, "UnitLevelUpReq"));
    EXPECT_EQ(Hero(Novice)->Level, 10);

    Press("TireUpBtn");
    EXPECT_THAT(ShownTexts(), Contains("Tier 1!"));
    // Level 11 was out of reach before the tier, so this press proves that the cap has moved.
    Press("LevelUpBtn");
    Pass(0.5);
    EXPECT_EQ(Hero(Novice)->Level, 11);
    EXPECT_EQ(ShownAttack(), BromExtentions::ValueToString(MainStatsOf(Hero(Novice))[0]));
    ExpectStoreMatchesAccount();
}

TEST_F(HeroScreens, EveryQuickTapCountsAndAHoldEndsUnderItsFirstRefusal)
{
    Open({Novice});
    // Taps every 0.15 may come faster than the replies, yet none may be lost: five of them lead
    // from level 1 to 6.
    for (int tap = 0; tap < 5; ++tap) {
        SimulatedInput::TapNamed("LevelUpBtn");
        Pass(0.15);
    }
    Settle();
    EXPECT_EQ(Hero(Novice)->Level, 6);

    Open({AtRankCap});
    // The finger is never lifted. The hold has to end with its first refusal, or a new popup would
    // open at every repeat, even after the first one is closed.
    SimulatedInput::Down(*SimulatedInput::PointOfNamed("LevelUpBtn"));
    Pass(6);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
    BMPopupBox::CloseAllPopupBox();
    Pass(2);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    EXPECT_THAT(TakeRequests(), IsEmpty());
}

TEST_F(HeroScreens, ALateReplyPaysOneStepAndLeavesTheNextHeroDrawn)
{
    Open({Novice, HalfDressed});
    servers.DelayReplies(2);
    // Four taps at 0.35 take 1.4, less than the delay of 2, so all of them fall before the first
    // reply. Only the first may be sent, even though the last is made on another hero.
    for (const auto name : {"LevelUpBtn", "LevelUpBtn", "NextUnitBtn", "LevelUpBtn"}) {
        EXPECT_TRUE(SimulatedInput::TapNamed(name));
        Pass(0.35);
    }
    Pass(1);
    Settle();

    EXPECT_THAT(TakeRequests(), ElementsAre("UnitLevelUpReq"));
    EXPECT_EQ(Hero(Novice)->Level, 2);
    // The reply belongs to a hero who is no longer shown, so it may change his record but not the
    // numbers of the one on screen, nor raise a banner there.
    EXPECT_EQ(ShownAttack(), BromExtentions::ValueToString(MainStatsOf(Hero(HalfDressed))[0]));
    EXPECT_FALSE(Named("Banner")->IsShown());
    ExpectStoreMatchesAccount();
}

TEST_F(HeroScreens, ARefusalFreesTheButton)
{
    Open({AtTierCap});
    RefuseNext("UnitTierUpReq");
    Press("TireUpBtn");
    // Closes the message of the refusal, which covers the button.
    PressBack();
    Press("TireUpBtn");
    EXPECT_EQ(Hero(AtTierCap)->Tier, 2);
    ExpectStoreMatchesAccount();
}

TEST_F(HeroScreens, AStepThatIsNotAllowedIsExplainedAndNotSent)
{
    const auto expectExplained = [this](std::int32_t heroID, std::string_view button, EPopupboxType popup) {
        Open({heroID});
        // A lack of resources and an unmet condition differ in the button's colour as well as in
        // the popup: amber means that something can still be obtained.
        const bool isShortage = popup == "PopupboxResourceGetShortcut"_popup;
        EXPECT_EQ(Named(button)->Get<Image>()->GetColor(), Color::Named(isShortage ? "amber" : "disabled")) << heroID;
        EXPECT_TRUE(PressAsksFor(button, popup)) << heroID;
        EXPECT_THAT(TakeRequests(), IsEmpty());
    };
    expectExplained(AtRankCap, "LevelUpBtn", "PopupboxConfirm"_popup);
    expectExplained(NeedsGrade, "TireUpBtn", "PopupboxConfirm"_popup);
    // Emptied after the first two cases on purpose. NeedsGrade is asked again below and now gets
    // the shortcut to resources, so the shortage is reported ahead of the missing stars.
    Arrange([] { Server::Holding(ResourceType::Gold)->Value1 = 0; });
    expectExplained(Novice, "LevelUpBtn", "PopupboxResourceGetShortcut"_popup);
    expectExplained(NeedsGrade, "TireUpBtn", "PopupboxResourceGetShortcut"_popup);

    Open({Masterpiece});
    EXPECT_TRUE(Named("MaxTierBox")->IsShown());
    EXPECT_FALSE(Named("GradeupBtn")->IsShown());
}

TEST_F(HeroScreens, AGradeMeetsTheConditionOfTheNextTier)
{
    Open({NeedsGrade});
    EXPECT_THAT(ShownTexts(), Contains("Stars needed"));
    // Sent without a press while the detail screen is open, so the screen has to redraw its
    // conditions by itself.
    GameServer::UnitGradeUpReq(Hero(NeedsGrade)->UID, {}, {});
    Settle();
    EXPECT_THAT(ShownTexts(), Not(Contains("Stars needed")));
    Press("TireUpBtn");
    EXPECT_EQ(Hero(NeedsGrade)->Tier, 3);
    ExpectStoreMatchesAccount();
}

TEST_F(HeroScreens, ASlotOpensWhatItHoldsOrTheListToFillIt)
{
    Open({HalfDressed});
    Press("RelicTabBtn");
    // A filled slot opens the details of what it holds, an empty one the list to choose from.
    for (const auto& [button, popup] : {std::pair("WeaponBtn", "PopupBoxUnitItemEquipInfo"_popup),
                                        {"GloveBtn", "PopupBoxUnitEquipChange"_popup},
                                        {"Artifact1Btn", "PopupboxArtifactInfo"_popup},
                                        {"Artifact2Btn", "PopupboxArtifactList"_popup},
                                        {"EarningBtn", "PopupboxAccessoryList"_popup},
                                        {"UniqueItem", "PopupboxExclusiveLookItemList"_popup},
                                        {"Slot1Btn", "PopupboxSceneCardInfo"_popup}})
        EXPECT_TRUE(PressAsksFor(button, popup)) << button;
    // Tapped without asking for success, since a closed slot may ignore the finger altogether.
    SimulatedInput::TapNamed("Slot2Btn");
    Pass(0.5);
    EXPECT_FALSE(BMPopupBox::CheckPopupBox("PopupboxSceneCardList"_popup)) << "an awakening opens the second card slot";

    Press("SlotOnBtn");
    Pass(0.5);
    EXPECT_FALSE(SimulatedInput::TapNamed("WeaponBtn")) << "folded";
    Press("SlotOffBtn");
    // Gives the slots time to unfold before one of them is tapped.
    Pass(0.7);
    EXPECT_TRUE(PressAsksFor("WeaponBtn", "PopupBoxUnitItemEquipInfo"_popup));
}

TEST_F(HeroScreens, WhatTheServerSwitchesOffIsHidden)
{
    for (const auto function : {"7", "48"}) {
        const auto event = Ref<BREventInfo>::Make();
        event->ID = 6008;
        event->Arg1 = function;
        // An hour to either side puts the present well inside the event. It is added to the
        // client's list before the screen opens, which has to draw without the two parts.
        event->tmStart = BMUserInfo::GetTime().AddHours(-1);
        event->tmEnd = BMUserInfo::GetTime().AddHours(1);
        BMEvent::vecEventInfo().push_back(event);
    }
    Open({Masterpiece});
    EXPECT_FALSE(Named("UniqueItem")->IsShown());
    EXPECT_FALSE(Named("SkinTabBtn")->IsShown());
    // The neighbouring slot isn't switched off and must go on working.
    EXPECT_TRUE(PressAsksFor("EarningBtn", "PopupboxAccessoryInfo"_popup));
}

TEST_F(HeroScreens, EquipmentMovesBetweenStockAndHeroes)
{
    const auto change = [](std::int32_t heroID, EItemType slot, std::int64_t key) {
        return Ref<BRUnitEquipInfo>::Of({Hero(heroID)->UID, ToInt(slot), key});
    };
    const std::int64_t weapon = Worn(Masterpiece, Weapon), card = Worn(Masterpiece, SceneCardSlot1);
    const std::int64_t first = Worn(Masterpiece, ArtifactWeapon), second = Worn(Masterpiece, ArtifactArmor);
    // Weapons are counted in stock by their item number, while artifacts are single pieces that
    // remember who wears them. That is why the two are checked differently.
    const auto stock = [weapon] { return BMUserInfo::GetResourceValue(ResourceType::Item, std::int32_t(weapon)); };
    // Taken while the weapon is still worn, so taking it off must show one more and giving it to
    // another hero the old number.
    const std::int64_t spare = stock();
    Open({Novice});

    // Both artifacts change places within one request, so the server has to handle the changes
    // together and lose neither piece.
    SendEquipChange({change(Masterpiece, Weapon, -1), change(Masterpiece, ArtifactWeapon, second),
                     change(Masterpiece, ArtifactArmor, first)});
    Settle();
    EXPECT_EQ(stock(), spare + 1);
    EXPECT_EQ(Worn(Masterpiece, ArtifactWeapon), second);
    EXPECT_EQ(Worn(Masterpiece, ArtifactArmor), first);

    SendEquipChange(
        {change(Novice, Weapon, weapon), change(Novice, ArtifactWeapon, first), change(Novice, SceneCardSlot1, card)});
    Settle();
    Pass(0.5);
    EXPECT_EQ(stock(), spare);
    EXPECT_EQ(Worn(Masterpiece, ArtifactArmor), -1);
    EXPECT_EQ(Worn(Masterpiece, SceneCardSlot1), -1);
    EXPECT_EQ(BMUserInfo::GetArtifactInfo(first)->EquipUnitUID, Hero(Novice)->UID);
    // The Novice's screen has been open all along and must show the new attack without being
    // opened again.
    EXPECT_EQ(ShownAttack(), BromExtentions::ValueToString(MainStatsOf(Hero(Novice))[0]));

    for (const auto& unfit : {change(Novice, Boots, weapon), change(Novice, ArtifactArmor, 12345678),
                              change(Novice, Rune, weapon), change(Novice, Skin, 70001), change(Novice, SceneCardSlot2, card)}) {
        // Sent one by one, so that each change has to be refused for itself and can't hide behind
        // another.
        SendEquipChange({unfit});
        Settle();
        EXPECT_NE(TakeRefusal(), 0) << unfit->ItemType;
    }
    // None of the refused changes may have left a trace on either side.
    ExpectStoreMatchesAccount();
}

TEST_F(HeroScreens, TheComparisonBoardCountsTheCandidateInPlaceOfWhatIsWorn)
{
    const auto board =
        Build(R"({"template": "Canvas", "+Compare": "common:UnitDetailStatDiffUI"})")->GetBelow<UnitDetailStatDiffUI>();
    const auto hero = Hero(Masterpiece);
    // Joins the difference column of all rows, so an empty string means that nothing would change.
    const auto differences = [&](const UnitDetailStatDiffUIArg& candidate) {
        board->Init(candidate);
        std::string all;
        for (const auto& row : board->statList)
            all += row->text3->Text();
        return all;
    };
    // The candidate is what the slot already holds, so adding it without taking the old one off
    // would show up here.
    EXPECT_EQ(differences({.unitUID = hero->UID,
                           .itemType = ToInt(ArtifactWeapon),
                           .artifactInfo = BMUserInfo::GetArtifactInfo(Worn(Masterpiece, ArtifactWeapon))}),
              "");
    EXPECT_EQ(differences({.unitUID = hero->UID, .itemType = ToInt(Accessory2), .accessoryInfo = hero->vecAccessory.front()}), "")
        << "the accessory of the other slot comes off";

    differences({hero->UID, ToInt(Weapon), Ref<BRResourceInfo>::Make(ResourceType::Item, 10101, -1, 1)});
    const auto attack = board->statList.front();
    // The second column holds the new value and the third the signed difference, so subtracting
    // gives back the present attack. With 500 now and 480 after, that is 480 - (-20) = 500.
    EXPECT_EQ(std::stoi(attack->text2->Text()) - std::stoi(attack->text3->Text()), MainStatsOf(hero)[0]);
    EXPECT_EQ(attack->text3->GetColor(), board->statDownColor);
}

} // namespace
