/*
 * Plays through the inventory as a player would: open a tab, pick cards or amounts, confirm, and
 * compare the outcome with what was shown. List reads the tab on display, Selection the side panel
 * that collects what was picked, and both are looked up afresh on each call because tabs and
 * panels change. Several cases delay, refuse or contradict the server's answers to check that
 * nothing is sent twice and no choice is lost. Where possessions change, many cases end by
 * comparing the server's store with the account.
 */
#include "base/enums/rewards/post_type.h"
#include "base/record_lists.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/local_settings.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/social/mail.h"
#include "data/rules/items/items.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/extensions/numbers.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/heroes.h"
#include "net/protocol/game/recall.h"
#include "sample/server/core/handler.h"
#include "screens/inventory/inventory_side_panel.h"
#include "support/game_test.h"
#include "support/running_events.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using enum ETAP_TYPE;
using BMPopupBox::CheckContainPopupbox;
using BMUserInfo::GetResourceValue;

constexpr std::int32_t Hatchet = 30551;
// An event whose argument is the number of the function to switch off; one event is run per
// function.
constexpr std::int32_t FunctionSwitch = 6008;

class Inventory : public GameTest {
protected:
    // Drops the requests made on entering, so that a later TakeRequests holds only what the case
    // caused.
    void Open(ETAP_TYPE tab)
    {
        Go(Ref<SAInventory>::Make(tab));
        TakeRequests();
    }

    // Takes only what is shown, since hidden tabs and panels can hold components of the same type.
    // The result is empty if none is on display.
    template<class T> static Link<T> Shown() { return Scene::Root().GetBelow<T>(SceneObject::Search::ShownOnly); }
    static InventoryList& List() { return *Shown<InventorySceneInit>()->list; }

    // Finds the one panel whose sheet is on. Call it only while such a panel is open, as the
    // search result is used without a check.
    static const InventoryList& Selection()
    {
        const auto panels = Scene::Root().GetAllBelow<InventorySidePanel>();
        return *(*std::ranges::find_if(panels, [](const auto& panel) { return panel->sheet->IsOn(); }))->scrollView;
    }

    // A failed tap ends only this helper; the case itself runs on with the failure recorded.
    void Tap(Link<SceneObject> object)
    {
        ASSERT_TRUE(SimulatedInput::Tap(object));
        Settle();
    }

    // Looks the item up by type and id in the resource list, so it works only on tabs that show
    // resources, and the cell has to be within reach of a tap.
    void Tap(ResourceType type, std::int32_t id = -1) { Tap(List().resourceScrollView->GetItem({type, id, -1})->Object()); }

    // The three seconds also cover replies the cases have delayed. With a delay of 3 and four taps
    // of 0.35 seconds before it, the check comes about 4.4 seconds after the first tap.
    void DismissReward()
    {
        Pass(3);
        ASSERT_TRUE(CheckContainPopupbox("PopupboxGetReward"_popup));
        BMPopupBox::CloseAllPopupBox();
        Settle();
    }

    // Call it after the sale with the gold held before. The text has the thousands separators the
    // screens use, so it can be matched with shown texts directly.
    static std::string GainSince(std::int64_t gold)
    {
        return BromExtentions::ValueToString(GetResourceValue(ResourceType::Gold) - gold);
    }
};

TEST_F(Inventory, AWholeGradeOfCardsIsSoldForWhatWasShownAndThePreciousStay)
{
    Go(SceneType::EMenu);
    // Popups that greet the player in the menu would cover the inventory's button. Entering by
    // that button, and not by Open, is what makes the back key return to the menu at the end.
    BMPopupBox::CloseAllPopupBox();
    Settle();
    Press("InvenButton");
    for (const auto tab : {"ArtipactBtn", "RelicBtn", "AccessoryBtn"}) {
        SCOPED_TRACE(tab);
        Press(tab);
        // Counted before the sale mode hides these cards. The same number must be there when the
        // mode is switched off after everything else was sold.
        const auto precious = std::ranges::count_if(List().Items(), std::not_fn(&InventoryItem::IsSpare));
        ASSERT_GT(precious, 1);
        Press("SellToggle");
        // The last grade is pressed twice, and the whole list must still be chosen afterwards.
        for (const auto grade : {"CTypeBtn", "BTypeBtn", "ATypeBtn", "STypeBtn", "SSTypeBtn", "SSTypeBtn"})
            Press(grade);
        EXPECT_EQ(Selection().Items().size(), List().Items().size());

        // Cancelling must keep the selection, since the second press of SellBtn sells the same
        // cards.
        Press("SellBtn");
        Press("CancelBtn");
        Press("SellBtn");
        // The texts are kept before OkBtn closes the popup, while the gain is known only after the
        // sale. The price promised is thus checked against the gold really received.
        const auto texts = ShownTexts();
        const std::int64_t gold = GetResourceValue(ResourceType::Gold);
        Press("OkBtn");
        EXPECT_EQ(std::ranges::count(texts, GainSince(gold)), 2) << "in the panel and in the popup";
        DismissReward();
        EXPECT_THAT(List().Items(), IsEmpty());
        EXPECT_THAT(Selection().Items(), IsEmpty());
        Press("SellToggle");
        EXPECT_EQ(std::ssize(List().Items()), precious);
    }
    ExpectStoreMatchesAccount();
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
}

TEST_F(Inventory, ASaleOnASlowLineIsSentOnce)
{
    Open(ARTIPACT);
    Press("SellToggle");
    Press("CTypeBtn");
    Press("SellBtn");
    servers.DelayReplies(3);
    // All four taps fall within the three seconds before the answer, including a second attempt
    // through SellBtn. The taps aren't asserted, because a button may rightly be out of reach by
    // then.
    for (const auto button : {"OkBtn", "OkBtn", "SellBtn", "OkBtn"}) {
        SimulatedInput::TapNamed(button);
        Pass(0.35);
    }
    DismissReward();
    EXPECT_THAT(TakeRequests(), ElementsAre("ArtifactSellReq"));
    EXPECT_THAT(Selection().Items(), IsEmpty());
}

TEST_F(Inventory, ASelectionOutlastsARefusalAndLosesWhatWasLockedOrSoldElsewhere)
{
    Open(ARTIPACT);
    Press("SellToggle");
    Press("CTypeBtn");
    const InventoryItems chosen = Selection().Items();
    // Locked on the server only, so the client offers the card in good faith and the sale is
    // refused. The selection has to survive that unchanged. At least two C cards are needed for
    // this case.
    OnServer([&] { Server::OwnArtifact(chosen[0].uid)->LockEnable = 1; });
    Press("SellBtn");
    Press("OkBtn");
    EXPECT_EQ(TakeRefusal(), Server::NotAllowed);
    EXPECT_EQ(Selection().Items().size(), chosen.size());

    // A second chosen card vanishes on the server. The restart forces the client to fetch the
    // account again, after which both the locked and the removed card must have left the
    // selection, hence the size less 2.
    OnServer([&] { BMUserInfo::RemoveArtifact(chosen[1].uid); });
    servers.Stop();
    servers.Start();
    ASSERT_TRUE(PassUntil([&] {
        servers.AwaitReplies();
        return Selection().Items().size() == chosen.size() - 2;
    }));
    EXPECT_TRUE(std::ranges::all_of(List().Items(), &InventoryItem::IsSpare));
    ExpectStoreMatchesAccount();
}

TEST_F(Inventory, AmountsAddUpToWhatIsHeldAlsoPast32Bits)
{
    // Above 2,147,483,647, the largest signed 32-bit number. The price of 6,000,000,002, two gold
    // apiece, is above the unsigned limit of 4,294,967,295 too.
    constexpr std::int64_t Dust = 3'000'000'001;
    Arrange([] { Server::Holding(ResourceType::LvUpMet)->Value1 = Dust; });
    Open(ETC);
    Press("SellToggle");
    Tap(ResourceType::SelectBox, 1);
    EXPECT_THAT(ShownTexts(), Contains("This can’t be sold."));
    PressBack();

    const auto dust = std::ranges::find_if(List().Items(), [](const InventoryItem& item) {
        return item.As<BRResourceInfo>()->Type1 == ToInt(ResourceType::LvUpMet);
    });
    // Four cells make a row and a row is 146 high. An item at index 9 has 9 / 4 = 2 rows above it,
    // so the list is scrolled by 292 to bring it to the top, where it can be tapped.
    const auto rowsAbove = (dust - List().Items().begin()) / 4;
    List().resourceScrollView->scrollRect->SetContentPosition({0, 146.f * float(rowsAbove)});
    Settle();
    // The slider's full range doesn't take the whole amount at once, so a second round picks the
    // rest. Both rounds must merge into one entry, and a further tap reports that nothing is left
    // to choose.
    for (int round = 0; round < 2; ++round) {
        Tap(ResourceType::LvUpMet);
        Shown<Slider>()->SetValue(Shown<Slider>()->MaxValue());
        Press("SelectBtn");
    }
    Tap(ResourceType::LvUpMet);
    EXPECT_THAT(ShownTexts(), Contains("You have already chosen all of these."));
    PressBack();
    ASSERT_EQ(Selection().Items().size(), 1u);

    const std::int64_t gold = GetResourceValue(ResourceType::Gold);
    Press("SellBtn");
    // The amounts leave the panel as soon as SellBtn is pressed, before the sale is confirmed; the
    // popup alone still names the price.
    EXPECT_THAT(Selection().Items(), IsEmpty());
    EXPECT_THAT(ShownTexts(), Contains("6000000002"));
    Press("OkBtn");
    EXPECT_EQ(GainSince(gold), "6,000,000,002");
    EXPECT_EQ(GetResourceValue(ResourceType::LvUpMet), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(Inventory, PiecesAreTakenApartOnceHoweverOftenTheButtonIsPressed)
{
    Open(HERO_PIECE);
    const std::int64_t pieces = GetResourceValue(ResourceType::UnitPieces, 1);
    Tap(ResourceType::UnitPieces, 1);
    EXPECT_FALSE(CheckContainPopupbox("PopupBoxResourceSplit"_popup)) << "the first touch only opens the panel";
    // PlusBtn raises the starting amount of 1 to 2, so hero 1 is chosen twice with 2 pieces and
    // ends at 4. Hero 2 has the second cell and is taken out again below, which leaves a loss of
    // exactly 4 for hero 1.
    for (const std::int32_t hero : {1, 2, 1}) {
        Tap(ResourceType::UnitPieces, hero);
        Press("PlusBtn");
        Press("SelectBtn");
    }
    Tap(Selection().Cells().at(1).object);

    // A refused attempt comes first: the selection must outlast it, because the next presses send
    // it without choosing anew. Its request is dropped so that the final list shows only the
    // repeated presses.
    RefuseNext("UnitPiecesDecompReq");
    Press("DecompositionBtn");
    PressBack();
    TakeRequests();
    servers.DelayReplies(2);
    for (int press = 0; press < 2; ++press) {
        ASSERT_TRUE(SimulatedInput::TapNamed("DecompositionBtn"));
        Pass(0.35);
    }
    Tap(ResourceType::UnitPieces, 2);
    EXPECT_FALSE(CheckContainPopupbox("PopupBoxResourceSplit"_popup)) << "the answer would take back what he chose";
    DismissReward();
    EXPECT_THAT(TakeRequests(), ElementsAre("UnitPiecesDecompReq"));
    EXPECT_EQ(GetResourceValue(ResourceType::UnitPieces, 1), pieces - 4);
    EXPECT_THAT(Selection().Items(), IsEmpty());
    ExpectStoreMatchesAccount();
}

TEST_F(Inventory, BoxesOpenAndWhatFindsNoRoomComesByMail)
{
    // Leaves room for exactly one more artifact. With three crates, one find goes into the
    // inventory and two come by mail, which is why crates - 1 is expected.
    Arrange([] { Server::Holding(ResourceType::Artifact_Inven_Max)->Value1 = BMUserInfo::GetArtifactListCount() + 1; });
    Open(ETC);
    // Counts rewards and not mails, since one mail can carry several.
    const auto mailed = [] {
        return SumOf(BMUserInfo::GetPostList(PostType::PostType_All),
                     [](const auto& mail) { return CountOf(mail.post->vecRewardInfo); });
    };
    const auto before = mailed();
    const std::int64_t crates = GetResourceValue(ResourceType::ItemRandomBoxInven, 2);
    Tap(ResourceType::ItemRandomBoxInven, 2);
    EXPECT_THAT(TakeRequests(), IsEmpty());
    Press("Buttons/Yes");
    DismissReward();
    EXPECT_FALSE(List().resourceScrollView->GetItem({ResourceType::ItemRandomBoxInven, 2, -1}));
    EXPECT_EQ(mailed() - before, crates - 1);

    const std::int64_t blades = GetResourceValue(ResourceType::Item, 10111);
    const std::int64_t chests = GetResourceValue(ResourceType::SelectBox, 2);
    Tap(ResourceType::SelectBox, 2);
    const auto offers = Scene::Root().FindBelow("Shelf")->GetBelow<ResourceRewardScrollView>();
    // Three places are tapped but only two may be chosen. The third tap brings up a message, which
    // the back key closes without touching the choice.
    for (const std::size_t place : {0u, 1u, 2u})
        Tap(offers->item[place]->Object());
    PressBack();
    EXPECT_EQ(offers->GetSelectItemCount(), 2);
    Advance(TimeSpan::FromDays(1));
    ASSERT_TRUE(offers) << "midnight interrupts no choice";
    RefuseNext("GetSelectBoxRewardReq");
    Press("SelectBtn");
    PressBack();
    // The refused attempt must leave the popup and its choice in place, so that pressing again is
    // enough. In the end just one chest is used up.
    Press("SelectBtn");
    EXPECT_FALSE(CheckContainPopupbox("PopupboxSelectBox"_popup));
    EXPECT_EQ(GetResourceValue(ResourceType::Item, 10111), blades + 1);
    EXPECT_EQ(GetResourceValue(ResourceType::SelectBox, 2), chests - 1);
    ExpectStoreMatchesAccount();
}

TEST_F(Inventory, ARecallGivesWhatItsPreviewShowedAndAllThatWasSpent)
{
    // Looks the hero up on each call, so that levels are read from the list as it stands after
    // each reply.
    const auto aldric = [] { return FindBy(BMUserInfo::GetUnitList(), &BRUnitInfo::ID, 1); };
    const std::int32_t grade = aldric()->Grade;
    Open(ETC);
    Tap(ResourceType::HeroRecallTicket, 1);
    Tap(Scene::Root().FindBelow("HeroesWell")->GetBelow<UnitProfile>(SceneObject::Search::ShownOnly)->Object());
    // The day changes while the preview is open, and the recall must still go through and give
    // what the preview showed.
    Advance(TimeSpan::FromDays(1));
    const auto preview = ShownTexts();
    const std::int64_t dust = GetResourceValue(ResourceType::LvUpMet);
    Press("Recall");
    EXPECT_THAT(preview, Contains(BromExtentions::ValueToString(GetResourceValue(ResourceType::LvUpMet) - dust)));
    EXPECT_EQ(aldric()->Level, 1);
    EXPECT_EQ(aldric()->Grade, grade);

    const std::int64_t gold = GetResourceValue(ResourceType::Gold);
    // Spends gold on one level and recalls at once, this time without the window. The gold must
    // return to the exact amount held before.
    GameServer::UnitLevelUpReq(aldric()->UID);
    Settle();
    EXPECT_LT(GetResourceValue(ResourceType::Gold), gold);
    GameServer::UnitRecallReq(aldric()->UID, -1);
    Settle();
    EXPECT_EQ(GetResourceValue(ResourceType::Gold), gold);
    ExpectStoreMatchesAccount();
}

TEST_F(Inventory, EachTabKeepsItsFilterAndAnEmptiedListSaysWhy)
{
    // As a damaged file might have it: artifacts have no toggle for this flag.
    constexpr auto Artifacts = WeaponFilterData::SAVE_INDEX::ARTIPACT;
    // The flag must have no effect on artifacts, since the player would have no way to switch it
    // off. The full count on the artifact tab below proves it.
    BMUserInfo::SetWeaponFilterData(Ref<WeaponFilterData>::Of({.saveIndex = Artifacts, .filterResist = true}));
    Open(WEAPON);
    EXPECT_EQ(BMUnit::GetItemType(List().Items().front().itemID), EItemType::Armor);
    EXPECT_EQ(BMUnit::GetItemType(List().Items().back().itemID), EItemType::Gloves);

    Press("SortFilterBtn");
    Pass(0.5);
    Press("SetLifeStealToggle");
    // Closes the filter sheet only; the scene stays, with an empty list that explains itself.
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EInventory);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("inventory.empty.filtered"_text)));
    EXPECT_THAT(ShownTexts(), Contains("Filter on"));

    Press("ArtipactBtn");
    EXPECT_EQ(std::ssize(List().Items()), BMUserInfo::GetArtifactListCount());
    Go(SceneType::EMenu);
    // Reads the filters back from local storage, so the two checks after it prove that they were
    // saved and saved per tab.
    BMUserInfo::LoadUserLocalInfo();
    EXPECT_TRUE(BMUserInfo::GetWeaponFilterData(WeaponFilterData::SAVE_INDEX::WEAPON)->filterLifeSteal);
    EXPECT_FALSE(BMUserInfo::GetWeaponFilterData(Artifacts)->filterLifeSteal);
}

TEST_F(Inventory, TheServerSwitchesOffFiltersWearersAndExclusiveLooks)
{
    // A filter left from before would narrow the list with no button to undo it. Once filtering is
    // switched off it has to be ignored, so all accessories are expected.
    BMUserInfo::SetAccesoryFilterData(Ref<AccessoryFilterData>::Of({.filterGradeSS = true}));
    for (const auto function : {"7", "13", "17"})
        RunEvent(FunctionSwitch, function);
    Open(ACCESSORY);

    for (const auto control : {"ExclusiveLookItemBtn", "SortFilterBtn", "VisibleEquipedHeroBtn"})
        EXPECT_FALSE(SimulatedInput::PointOfNamed(control)) << control;
    EXPECT_EQ(List().Items().size(), BMUserInfo::State().UserAccessory.size());
}

TEST_F(Inventory, ALongListHasFewCellsWhichKeepTheirMarksWhileItIsDragged)
{
    Arrange([] {
        for (int made = 0; made < 300; ++made)
            Server::NewArtifact(Hatchet);
    });
    Open(ARTIPACT);
    Press("SellToggle");
    Press("CTypeBtn");

    // The card under the finger goes away on the way.
    const auto area = List().artifactScrollView->scrollRect;
    // Grips the second card and moves up 1500 in steps of 50, far enough for its cell to leave the
    // view. The drag must carry on regardless; the check for more than 1400 allows for a little
    // movement lost at the start.
    const Vec2 grip = SimulatedInput::CenterOf(List().Cells().at(1).object);
    SimulatedInput::Down(grip);
    for (float lifted = 50; lifted <= 1500; lifted += 50) {
        SimulatedInput::Move(grip + Vec2{0, lifted});
        Pass(0.05);
    }
    EXPECT_GT(area->ContentPosition().y, 1400);
    SimulatedInput::Up(grip + Vec2{0, 1500});

    // Position 0 is the bottom of the list, so the last cell has to show the last item.
    area->SetVerticalPosition(0);
    Settle();
    // Over 300 cards share fewer than 40 cells, so a cell shows different cards in turn. Its mark
    // must come from the card it shows now, and a tap must take out that card and no other.
    ASSERT_LT(List().Cells().size(), 40u);
    const InventoryCell last = List().Cells().back();
    EXPECT_EQ(last.item.uid, List().Items().back().uid);
    EXPECT_TRUE(last.object->Get<ArtifactProfile>()->IsSelect);
    const auto chosen = Selection().Items().size();
    Tap(last.object);
    EXPECT_EQ(Selection().Items().size(), chosen - 1);
    EXPECT_FALSE(last.object->Get<ArtifactProfile>()->IsSelect);
}

} // namespace
