/*
 * Works the four slots of the smithy and its popups for unique and boss artifacts against the
 * sample server. The fixture enters the scene in its constructor, so a test starts with the slots
 * already on screen; when it needs other holdings, Rearrange changes the account and enters the
 * scene again. Cells are found by resource type and id, and results are checked on screen, in the
 * holdings and often after a restart or a comparison with the account.
 */
#include "base/enums/modes/boss_dungeon_artifact_boss_type.h"
#include "base/enums/scene_type.h"
#include "base/record_lists.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/resource_columns.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/server_time.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/smithy.h"
#include "framework/popups/bm_popup_box.h"
#include "sample/server/core/handler.h"
#include "support/piece_test.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/heroes/unit_long_profile_scroll_view.h"
#include "widgets/heroes/unit_profile_long.h"
#include "widgets/items/item_scroll_views.h"

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using enum ResourceType;

namespace {

constexpr std::int32_t Aldric = 1;
constexpr std::int32_t Circlet = 30151;

// The veteran's slots: 1 is finished, 2 at work, 3 free, 4 closed.
class Blacksmith : public PieceTest {
protected:
    explicit Blacksmith(PlayerKind kind = PlayerKind::Veteran) : PieceTest(kind) { Go(SceneType::EDimensionBlackSmith); }

    // The scene is entered anew after the change, so that slots and holdings are drawn from the
    // new state.
    void Rearrange(const std::function<void()>& work)
    {
        Arrange(work);
        Go(SceneType::EDimensionBlackSmith);
    }

    static bool Shows(std::string_view slot, std::string_view part)
    {
        return Scene::Root().FindBelow(slot)->FindBelow(part)->IsShown();
    }
    // Gives an empty link when the open list shows no such cell, which the tests use to see that a
    // piece is no longer offered.
    static Link<ResourceReward> CellOf(ResourceType type, std::int32_t id)
    {
        return Shown<ResourceRewardScrollView>()->GetItem(*ResourceOf(ToInt(type), id, 1));
    }
    // Takes the highest uid, so it relies on new artifacts getting higher uids than older ones.
    // The list must not be empty, as std::ranges::max needs at least one element.
    static Ref<BRArtifactInfo> Newest()
    {
        return std::ranges::max(BMUserInfo::GetArtifactList(), {}, [](const auto& artifact) { return artifact->UID; });
    }
    static std::size_t CardCount() { return BMUserInfo::GetSceneCardList().size(); }
};

TEST_F(Blacksmith, ASlotIsOpenedMakesACardOverTimeAndHandsItOver)
{
    const std::int64_t pieces = Held(UnitPieces, Aldric);
    const std::size_t cards = CardCount();
    Press("Slot4/OpenObj/OpenBtn");
    Press("Buttons/OpenBtn");
    CloseRewards();

    Press("Slot4/PrepareObj/ManufactorSceneCardBtn");
    Touch(CellOf(UnitPieces, Aldric));
    // Two steps up reach the last difficulty, where the button for the next one disappears.
    Press("NextDifficultBtn");
    Press("NextDifficultBtn");
    EXPECT_FALSE(Shows("PopupboxBlackSmithMaterialSplit", "NextDifficultBtn"));
    EXPECT_EQ(Held(UnitPieces, Aldric), pieces); // the popup works on a copy
    Press("OkBtn");
    CloseRewards();
    // The 30 pieces of the chosen difficulty leave the account only now that OkBtn has confirmed
    // it.
    EXPECT_EQ(Held(UnitPieces, Aldric), pieces - 30);
    EXPECT_TRUE(Shows("Slot4", "ProgressSceneCardObj") && Shows("Slot4", "ProgressObj"));

    Advance(TimeSpan::FromHours(2));
    // Advance moves the clock, but the screen still needs a moment to redraw the slot as finished.
    Pass(1.1);
    Press("Slot4/EndObj/CompleteBtn");
    EXPECT_EQ(CardCount(), cards + 1);
    EXPECT_TRUE(Shows("Slot4", "PrepareObj"));
    RestartBoth();
    EXPECT_EQ(CardCount(), cards + 1);
    ExpectStoreMatchesAccount();
}

TEST_F(Blacksmith, FinishingAtOnceCostsAnHourglassForEachHalfHourBegun)
{
    // The cost is the number of whole half hours left, plus one: 29.5 minutes give 0 + 1 = 1, 30
    // give 1 + 1 = 2 and 75 give 2 + 1 = 3. The rows at exactly 30 and 60 hold only while the
    // clock stands still between setting the end and asking for the cost.
    for (const auto& [minutes, cost] : {std::pair{1.0, 1}, {29.5, 1}, {30.0, 2}, {59.0, 2}, {60.0, 3}, {75.0, 3}})
        EXPECT_EQ(BMUnit::GetSmithyFinishNowCost({.tmEndTime = BMUserInfo::GetTime() + TimeSpan::FromMinutes(minutes)}), cost)
            << minutes;

    // With 75 minutes left the cost is 3 and stays so until 60 are left, so the time spent on
    // pressing buttons cannot change it.
    Rearrange([] { Server::State().dicSceneCardSlot.Get(2)->tmEndTime = Server::Now() + TimeSpan::FromMinutes(75); });
    const std::int64_t hourglasses = Held(SceneCardSlotImmediateCommit);
    const std::int32_t artifacts = BMUserInfo::GetArtifactListCount();
    Press("Slot2/ProgressObj/SkipBtn");
    EXPECT_THAT(ShownTexts(), Contains("3"));
    Press("Buttons/Yes");
    EXPECT_EQ(Held(SceneCardSlotImmediateCommit), hourglasses - 3);
    EXPECT_EQ(BMUserInfo::GetArtifactListCount(), artifacts + 1);
    ExpectStoreMatchesAccount();
}

TEST_F(Blacksmith, LackingHourglassesAndIngotsAreOffered)
{
    // The assignment is chained and sets both holdings to zero, one for each half of the test.
    Rearrange([] { Server::Holding(SceneCardSlotImmediateCommit)->Value1 = Server::Holding(ArtifactMaterial)->Value1 = 0; });
    Press("Slot2/ProgressObj/SkipBtn");
    Press("Buttons/Yes");
    // The first Yes agrees to finish at once; the second accepts the offer that follows because no
    // hourglass is held.
    Press("Buttons/Yes");
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("Hourglass")));
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
    PressBack();

    Press("Slot3/PrepareObj/ManufactorArtifactBtn");
    Touch(CellOf(Item, 10104));
    Touch(CellOf(Item, 10204));
    Press("ManufactorBtn");
    Press("Buttons/Yes");
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("Artifact Ingot")));
    ExpectStoreMatchesAccount();
}

TEST_F(Blacksmith, WithAFullBagTheWorkStaysInItsSlot)
{
    // Sets the limit to the number of cards already owned, so not even one more fits.
    Rearrange([] { Server::Holding(ScendCard_Inven_Max)->Value1 = CountOf(Server::State().SceneCard); });
    Press("Slot1/EndObj/CompleteBtn");
    ExpectMessage();
    // The finished card is not lost: the slot still shows it, to be fetched once there is room.
    EXPECT_TRUE(Shows("Slot1", "EndObj"));
    ExpectStoreMatchesAccount();
}

TEST_F(Blacksmith, AnArtifactTakesTwoPiecesOfOneGroup)
{
    constexpr std::int32_t Sword = 10104, Mail = 10204, BetterSword = 10105;
    // One Sword, so that its cell vanishes when picked, and two Mails, so that both places can be
    // filled with the same piece.
    Rearrange([] {
        Server::Holding(Item, Sword)->Value1 = 1;
        Server::Holding(Item, Mail)->Value1 = 2;
        Server::Holding(Item, BetterSword)->Value1 = 1;
    });
    const std::int64_t ingots = Held(ArtifactMaterial);
    Press("Slot3/PrepareObj/ManufactorArtifactBtn");
    Touch(CellOf(Item, Sword));
    // The Sword is gone because its only piece is in use, the BetterSword because it belongs to
    // another group than the piece chosen.
    EXPECT_FALSE(CellOf(Item, Sword) || CellOf(Item, BetterSword));
    Touch(CellOf(Item, Mail));

    Press("Slot1Btn");
    Touch(CellOf(Item, Mail)); // empties the second cell
    EXPECT_FALSE(Scene::Root().FindBelow("ManufactorBtn")->Get<Button>()->IsUsable());
    Touch(CellOf(Item, Mail));
    Press("ManufactorBtn");

    // Both Mails are spent, while the Sword that was picked first is still held.
    EXPECT_EQ(std::pair(Held(Item, Sword), Held(Item, Mail)), std::pair(std::int64_t{1}, std::int64_t{0}));
    EXPECT_EQ(Held(ArtifactMaterial), ingots - 20);
    EXPECT_TRUE(Shows("Slot3", "ProgressArtifactObj") && Shows("Slot3", "ResultNormalObj"));
    ExpectStoreMatchesAccount();
}

TEST_F(Blacksmith, AUniqueArtifactTakesNothingWornOrLocked)
{
    Press("UniqueArtifactManufactorBtn");
    Touch(Shown<UnitLongProfileScrollView>()->item.at(0));
    Pass(0.5);
    // Choosing the hero opens this information on top; the forging popup has to be there still
    // once it is closed.
    Press("PopupboxCollectionArtifactInfo/CloseBtn");
    ASSERT_TRUE(IsOpen("PopupboxUniqueArtifactManufactor"_popup));

    const auto list = Shown<ArtifactScrollView>();
    // Works on a copy of the list's cards, so erasing from it leaves the screen alone. A uid of -1
    // means that nobody wears the artifact. The callers use at, which throws if the account has no
    // fitting card.
    const auto cards = [&](bool worn, bool locked) {
        auto fitting = list->item;
        std::erase_if(fitting, [&](auto card) {
            return (card->GetInfo()->EquipUnitUID != -1) != worn || (card->GetInfo()->LockEnable == 1) != locked;
        });
        return fitting;
    };
    Touch(cards(true, false).at(0));
    ExpectMessage();
    Touch(cards(false, true).at(0));
    Pass(3);
    const auto spare = cards(false, false);
    // The uids are noted before forging, since the two artifacts are gone afterwards and can only
    // be asked for by number.
    const std::vector<std::int64_t> uids{spare.at(0)->GetUID(), spare.at(1)->GetUID()};
    Touch(spare[0]);
    Press("ManufactorBtn");
    ExpectMessage(); // one cell is empty

    Touch(spare[1]);
    // A day goes by with the popup open, and the two picks must still be good for forging.
    Advance(TimeSpan::FromDays(1));
    Press("ManufactorBtn");
    EXPECT_TRUE(IsOpen("PopupboxArtifactInfo"_popup));
    EXPECT_EQ(Newest()->ID, Circlet);
    EXPECT_FALSE(BMUserInfo::GetArtifactInfo(uids[0]) || BMUserInfo::GetArtifactInfo(uids[1]));
    EXPECT_FALSE(Shows("PopupboxUniqueArtifactManufactor", "CostArtifact1"));
    ExpectStoreMatchesAccount();
}

TEST_F(Blacksmith, ABossArtifactIsForgedAfterAQuestionUntilAMaterialRunsOut)
{
    const auto recipe = BMUnit::GetBossArtifactCreateList(BossDungeonArtifactBossType::Salamender).front();
    // Holds the second material for exactly one forging, so the first uses it up and the second
    // has to fail.
    Rearrange([&] { Server::Holding(recipe->Material_2_Type1, recipe->Material_2_Type2)->Value1 = recipe->Material_2_Val1; });
    Press("BossArtifactManufactorBtn");
    Press("SalamenderBtn");
    Press("BuyBtn");
    Press("Buttons/Yes");
    EXPECT_TRUE(IsOpen("PopupboxBossArtifactManufactorResult"_popup));
    EXPECT_EQ(Newest()->ID, recipe->ResultID);
    Press("OkBtn");

    // Clears the requests of the first forging, so the empty list below speaks for the second
    // press alone.
    TakeRequests();
    Press("BuyBtn");
    ExpectMessage();
    EXPECT_THAT(TakeRequests(), IsEmpty());
    ExpectStoreMatchesAccount();
}

// Runs the same fixture on a new account, which has slots still closed and no hero pieces.
class NewPlayersBlacksmith : public Blacksmith {
protected:
    NewPlayersBlacksmith() : Blacksmith(PlayerKind::New) {}
};

TEST_F(NewPlayersBlacksmith, LaterSlotsNameTheirRankAndEmptyListsAreExplained)
{
    EXPECT_THAT(ShownTexts(), Contains("Can be opened from rank 10"));
    Press("Slot1/OpenObj/OpenBtn");
    Press("Buttons/OpenBtn");
    CloseRewards();
    Press("ManufactorSceneCardBtn");
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("You have no hero pieces")));
    ExpectStoreMatchesAccount();
}

} // namespace
