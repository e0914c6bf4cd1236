/*
 * Looks through the ranking screen and the profile that opens from a ranker's hero. A tab sends
 * one request and fills the list, whose lines carry the hero cards that tests touch to open the
 * profile. The profile shows the gear of the chosen hero from the record it was given and asks the
 * server for nothing more. Event records that switch functions off decide which tabs exist and
 * which opens first.
 */
#include "base/records/arenas/br_contents_ranker.h"
#include "base/records/events/br_event_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/rules/events/event_list.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popup_args/rankings.h"
#include "framework/scenes/bm_scene.h"
#include "screens/rankings/contents_rank_scroll_view.h"
#include "screens/rankings/ranker_slot.h"
#include "support/piece_test.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// An event with this ID switches off the function whose number stands in Arg1.
constexpr std::int32_t FunctionSwitch = 6008;

class Rankings : public PieceTest {
protected:
    // Those on show, once the list has filled.
    std::vector<Link<ContentsRankScrollViewItem>> Lines()
    {
        // Lets the list fill before it is read. If no list is on show the result is empty, so
        // callers can't tell a missing list from one without rankers.
        Pass(3);
        const auto list = Shown<ContentsRankScrollView>();
        return list ? list->item : ContentsRankScrollView::Views{};
    }

    static bool IsChosen(std::string_view tab) { return Scene::Root().FindBelow(tab)->Get<Toggle>()->IsOn(); }
    static Link<RankerSlot> SlotOf(std::string_view name) { return Scene::Root().FindBelow(name)->Get<RankerSlot>(); }
};

TEST_F(Rankings, EveryTabListsItsRankersAndTheVeteranFindsHimself)
{
    Go(SceneType::EInventory);
    Press("OpenQuickMenu");
    Press("ToRankings");
    ASSERT_EQ(BMScene::CurrentScene(), SceneType::EContentsRanking);
    EXPECT_TRUE(IsChosen("ArenaToggle"));

    // The flag says whether the veteran is among the rankers of that tab. ArenaToggle comes last
    // because it is chosen at the start, and pressing a chosen tab loads nothing.
    const std::pair<std::string_view, bool> tabs[] = {{"BossPhinix", true},    {"BossSalamander", true}, {"BossColossus", true},
                                                      {"OrdealTower", true},   {"OrdealTower0", true},   {"OrdealTower1", true},
                                                      {"OrdealTower2", false}, {"OrdealTower3", true},   {"OrdealTower4", false},
                                                      {"WorldRaid", true},     {"WorldArena", true},     {"ArenaToggle", true}};
    for (const auto& [tab, listsVeteran] : tabs) {
        SCOPED_TRACE(tab);
        Press(tab);
        const auto lines = Lines();
        ASSERT_GE(lines.size(), 5u);
        EXPECT_EQ(lines.front()->pvpRank->text()->Text(), "1st");
        EXPECT_FALSE(lines.front()->units.empty());
        const auto isOwn = [](const auto& line) { return line->nickname->Text() == BMUserInfo::State().NickName; };
        // The flag is compared as a number: true asks for exactly one line of his own, so a
        // doubled entry fails as well.
        EXPECT_EQ(std::ranges::count_if(lines, isOwn), listsVeteran);
    }

    TakeRequests();
    Press("ArenaToggle");
    EXPECT_THAT(TakeRequests(), IsEmpty());
    EXPECT_TRUE(IsChosen("ArenaToggle"));
    Press("Back");
    // The screen was reached from the inventory, yet its Back button leads to the menu.
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
    ExpectStoreMatchesAccount();
}

TEST_F(Rankings, TabsRestWhileARequestIsOpenAndWorkAgainAfterARefusal)
{
    Go(SceneType::EContentsRanking);
    TakeRequests();
    RefuseNext("GetRankInfoReq");
    // Both toggles are pressed with no settling in between, so the second press falls while the
    // first request is open. It must neither send a request nor take over the choice.
    for (const char* tab : {"BossPhinix", "WorldRaid"})
        Scene::Root().FindBelow(tab)->Get<Toggle>()->Press();
    Settle();
    EXPECT_THAT(TakeRequests(), ElementsAre("GetRankInfoReq"));
    EXPECT_TRUE(IsChosen("BossPhinix"));
    EXPECT_FALSE(IsChosen("WorldRaid"));
    EXPECT_THAT(Lines(), IsEmpty());

    BMPopupBox::CloseAllPopupBox();
    Settle();
    // This tab is still chosen but has no list after the refusal, so pressing it again must load,
    // unlike a chosen tab that is already filled.
    Press("BossPhinix");
    EXPECT_FALSE(Lines().empty());
}

TEST_F(Rankings, TheFirstTabThatIsNotSwitchedOffOpens)
{
    // Switches off the functions of the tabs before WorldRaid, so that one becomes the first left
    // and opens by itself.
    for (const char* function : {"20", "21", "22", "23", "25"})
        BMEvent::vecEventInfo().push_back(
            Ref<BREventInfo>::Of({.ID = FunctionSwitch, .tmEnd = DateTime::Greatest(), .Arg1 = function}));
    Go(SceneType::EContentsRanking);
    EXPECT_TRUE(IsChosen("WorldRaid"));
    EXPECT_FALSE(Scene::Root().FindBelow("ArenaToggle")->IsOn());
    EXPECT_FALSE(Lines().at(0)->server->Object()->IsOn());

    Touch(Lines().at(0)->units.at(0));
    // Rankers of this tab have no tier to show, so the profile's header must hide its name.
    EXPECT_FALSE(Scene::Root().FindBelow("Header")->FindBelow("TierName")->IsOn());
}

TEST_F(Rankings, AHeroOfTheLeaderShowsEachPieceThatHeWears)
{
    Go(SceneType::EContentsRanking);
    Touch(Lines().at(0)->units.at(2));
    ASSERT_TRUE(IsOpen("PopupRankerDetailProfile"_popup));
    const auto cards = Scene::Root().FindBelow("Header")->Get<RankerLine>()->units;
    EXPECT_TRUE(cards.at(2)->GetParty());
    // The mark on the hero cards has to move: the third card loses it when the first is touched.
    Touch(cards.at(0));
    EXPECT_TRUE(cards.at(0)->GetParty() && !cards.at(2)->GetParty());

    TakeRequests();
    const std::pair<std::string_view, EPopupboxType> slots[] = {{"Boots", "PopupBoxUnitItemEquipInfo"_popup},
                                                                {"ArtifactWeapon", "PopupboxArtifactInfo"_popup},
                                                                {"Accessory1", "PopupboxAccessoryInfo"_popup},
                                                                {"SceneCardSlot1", "PopupboxSceneCardInfo"_popup}};
    for (const auto& [slot, popup] : slots) {
        SCOPED_TRACE(slot);
        Touch(SlotOf(slot));
        ASSERT_TRUE(IsOpen(popup));
        // Closes the popup of the piece and leaves the profile open for the next slot.
        PressBack();
    }
    Touch(SlotOf("ExclusiveLook"));
    // The one popup left is the profile itself, so this slot opens nothing.
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
    EXPECT_THAT(TakeRequests(), IsEmpty());
}

TEST_F(Rankings, AProfileShowsNothingThatItsRecordLacks)
{
    Go(SceneType::EContentsRanking);
    const auto hero = Lines().at(0)->units.at(0)->info;
    // Empties the artifacts on the very record that goes into the profile next, so its artifact
    // slots have nothing to show.
    hero->vecArtifactInfo.clear();
    const auto profile = Ref<PBRankerDetailProfile>::Make();
    profile->info = Ref<BRContentsRanker>::Of({.Rank = 4, .vecPartyUnitInfo = {hero}, .RepresentProfile = hero->ID});
    Open("PopupRankerDetailProfile"_popup, profile);
    Touch(SlotOf("Weapon"));
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1) << "no hero is chosen";

    Touch(Scene::Root().FindBelow("Header")->Get<RankerLine>()->units.at(0));
    // The hero still wears a weapon, so only the slot that lost its piece may hide its card.
    EXPECT_TRUE(SlotOf("Weapon")->card->IsOn());
    EXPECT_FALSE(SlotOf("ArtifactWeapon")->card->IsOn());
}

} // namespace
