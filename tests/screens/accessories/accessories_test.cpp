/*
 * Drives the accessory popups for locking, swapping, fusing and rerolling a worn accessory, with
 * the sample server answering, and checks the stat panel they show. A test usually opens the popup
 * through OpenWorn or RollWorn, presses widgets by name, and then compares the shown texts and
 * open popups with what BMUserInfo holds. RefuseNext, a restart of the servers or a direct change
 * through OnServer brings about the failures. Requests and refusals are collected until a Take
 * call reads them, so the place of those calls decides what a check counts.
 */
#include "data/player/player_state.h"
#include "data/player/possessions/accessories.h"
#include "data/rules/items/accessories.h"
#include "engine/ui/graphics/image.h"
#include "framework/actions/equipping.h"
#include "framework/popup_args/accessories.h"
#include "net/protocol/game/accessories.h"
#include "sample/server/core/handler.h"
#include "screens/accessories/accessory_fusion_scroll_view.h"
#include "support/gear_test.h"
#include "widgets/items/accessory_stat_ui.h"
#include "widgets/items/item_scroll_views.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr std::int32_t WornRing = 40104; // fuses at 25 %, with four points to a full bar
// A fusion support that lifts the shown chance from the ring's 25 % to 40 %.
constexpr std::int32_t FlatSupport = 41002;

class AccessoriesTest : public GearTest {
protected:
    // Looked up afresh on each call, so after a swap it gives the accessory that is worn now. Keep
    // the UID to follow the old one.
    static Ref<BRAccessoryInfo> WornAccessory() { return BMUserInfo::GetAccessoryInfo(Worn(EItemType::Accessory1)); }

    // Copies the numbers, so a list taken before a roll does not change with the accessory.
    // Positions follow vecEffectInfo, which lets a test compare stat 0 with stat 0.
    static std::vector<float> Values(const BRAccessoryInfo& accessory)
    {
        std::vector<float> values;
        for (const auto& effect : accessory.vecEffectInfo)
            values.push_back(effect->StatEffectValue);
        return values;
    }

    void OpenWorn()
    {
        ShowSlotPopup(Hero(), EItemType::Accessory1);
        Settle();
        // Drops the requests sent so far, so a test that counts sees its own.
        TakeRequests();
    }

    // Locks the first stat, rolls the others and leaves the question open whether to take the
    // result. Tests go on from there with StatChangeBtn, FixBtn or CancelBtn.
    void RollWorn()
    {
        OpenWorn();
        Press("More");
        Press("Old/Row/LockBtn");
        Press("ChangeBtn");
        Watch(2);
    }

    // The predicate is handed ResourceReward cells, for materials and supports alike, whereas the
    // list for swapping hands out AccessoryProfile cards.
    template<class Test> void ChooseForFusion(Test fits) { Choose<AccessoryFusionScrollView>(fits); }
};

TEST_F(AccessoriesTest, ALockedOneIsNeitherFusedNorRolledAndAnotherTakesItsPlace)
{
    const auto first = WornAccessory()->UID;
    OpenWorn();
    Press("Buttons/LockBtn");
    EXPECT_EQ(WornAccessory()->LockEnable, 1);
    // Both ways to change a locked accessory must end in an error, which has to be dismissed
    // before the next button is pressed.
    for (const auto* action : {"EnhanceBtn", "More"}) {
        Press(action);
        DismissError();
    }

    // The lock of another accessory leaves this popup with its own.
    const auto other = BMUserInfo::GetEquipableAccessoryList(EItemType::Accessory2).front()->UID;
    GameServer::AccessoryChangeLockReq(other, 0);
    Settle();
    EXPECT_TRUE(SimulatedInput::PointOfNamed("UnlockBtn"));

    Press("ChangeBtn");
    Choose<AccessoryScrollView>([other](const AccessoryProfile& card) { return card.GetUID() == other; });
    Press("EquipBtn");
    EXPECT_EQ(WornAccessory()->UID, other);
    // -1 means worn by nobody: the swap has to release the old accessory as well as put on the new
    // one.
    EXPECT_EQ(BMUserInfo::GetAccessoryInfo(first)->EquipUnitUID, -1);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(AccessoriesTest, AFusionSpendsWhatItShowsUntilTheHeroWearsTheNextGrade)
{
    Arrange([] {
        // Each try uses up two accessories, so ten copies last for the five tries allowed below.
        for (int copy = 0; copy < 10; ++copy)
            Server::NewAccessory(WornRing);
    });
    const auto count = BMUserInfo::GetAccessoryListCount();
    const auto supports = Held(ResourceType::AccessSupport, FlatSupport);
    OpenWorn();
    Press("EnhanceBtn");
    // Nothing is chosen yet, so the fusion must answer with an error.
    Press("FusionBtn");
    DismissError();

    ChooseForFusion([](const ResourceReward& cell) { return cell.brResourceInfo->Type2 == FlatSupport; });
    EXPECT_THAT(ShownTexts(), Contains("Chance of success: 40%"));
    ChooseForFusion([](const ResourceReward& cell) { return cell.brResourceInfo->Type2 == WornRing; });
    Press("AutoBtn");
    // AutoBtn has filled the choice, so one more unselected cell must be turned down.
    ChooseForFusion([](const ResourceReward& cell) { return !cell.IsSelected(); });
    DismissError();
    // The popup stays open over the restart and must keep its chosen support; otherwise the chance
    // would no longer read 40 %.
    servers.Stop();
    servers.Start();
    Watch(10);
    EXPECT_THAT(ShownTexts(), Contains("Chance of success: 40%"));
    // The refused fusion must cost nothing: the counts at the end leave no room for its materials.
    RefuseNext("AccessoryComposeReq");
    Press("FusionBtn");
    DismissError();
    EXPECT_EQ(TakeRefusal(), Server::NotAllowed);

    int tries = 0;
    // The ring's bar is full after four points, so the fifth try is the last that may be needed.
    // Success opens another popup and ends the loop early.
    for (; tries < 5 && IsOpen("PopupboxAccessoryFusion"_popup); ++tries) {
        Press("AutoBtn");
        Press("FusionBtn");
        // While a try is under way its button must not take a second tap, which would spend
        // materials twice.
        EXPECT_FALSE(SimulatedInput::TapNamed("FusionBtn"));
        Watch(3);
    }
    EXPECT_TRUE(IsOpen("PopupboxAccessoryFusionSuccess"_popup));
    EXPECT_EQ(WornAccessory()->ID, WornRing + 1);
    // Three tries, for example, leave six accessories fewer. The support goes down by one however
    // many tries it took, since AutoBtn adds none to later ones.
    EXPECT_EQ(BMUserInfo::GetAccessoryListCount(), count - 2 * tries);
    EXPECT_EQ(Held(ResourceType::AccessSupport, FlatSupport), supports - 1);
    ExpectStoreMatchesAccount();
}

// Calls the request directly, without the popup, so the server's own checks are what is tested.
TEST_F(AccessoriesTest, TheServerTakesNoWornLockedOrRepeatedMaterial)
{
    std::int64_t base = 0, spare = 0, locked = 0;
    Arrange([&] {
        base = Server::NewAccessory(WornRing)->UID;
        spare = Server::NewAccessory(WornRing)->UID;
        locked = Server::NewAccessory(WornRing)->UID;
        Server::OwnAccessory(locked)->LockEnable = 1;
    });
    // The spare is good material, so each refusal is due to the second one: the spare again, the
    // base itself, a locked accessory and the worn one.
    for (const std::int64_t second : {spare, base, locked, WornAccessory()->UID}) {
        GameServer::AccessoryComposeReq(base, {spare, second}, {});
        Settle();
        EXPECT_NE(TakeRefusal(), 0) << second;
    }
}

TEST_F(AccessoriesTest, ARollKeepsTheLockedStatAndCountsOnlyWhenItIsTaken)
{
    const auto before = Values(*WornAccessory());
    const auto tickets = Held(ResourceType::AccessoryStatChangeTicket);
    RollWorn();
    TakeRequests();
    Press("StatChangeBtn");
    Watch(2);
    // Rolling again first settles the open result and then asks for a new one. The order matters,
    // as one result at a time can wait for an answer.
    EXPECT_THAT(TakeRequests(), ElementsAre("AccessoryStatChangeFixReq", "AccessoryStatChangeReq"));
    EXPECT_EQ(Values(*WornAccessory()), before);

    // Going back must not close the question: FixBtn is still there afterwards, and again after
    // the refusal.
    PressBack();
    RefuseNext("AccessoryStatChangeFixReq");
    Press("FixBtn");
    DismissError();
    Press("FixBtn");
    const auto after = Values(*WornAccessory());
    // Stat 0 is the one RollWorn locked; stat 1 was free to change.
    EXPECT_EQ(after[0], before[0]);
    EXPECT_NE(after[1], before[1]);
    // Two rolls at four tickets each; answering the question, refused or not, costs none.
    EXPECT_EQ(Held(ResourceType::AccessoryStatChangeTicket), tickets - 2 * 4);
    EXPECT_TRUE(IsOpen("PopupboxAccessoryInfo"_popup));
    ExpectStoreMatchesAccount();
}

TEST_F(AccessoriesTest, AFailedSecondRollLeadsBackAndAnOpenOneOutlastsItsSceneAndARestart)
{
    RollWorn();
    // The first result is settled before this refusal, so no question is left and the popup for
    // rolling must come back.
    RefuseNext("AccessoryStatChangeReq");
    Press("StatChangeBtn");
    EXPECT_FALSE(IsOpen("PopupboxAccessoryStatChangeFix"_popup));
    EXPECT_TRUE(IsOpen("PopupboxAccessoryStatChange"_popup));
    BMPopupBox::ClosePopupBox("PopupboxConfirm"_popup);
    Settle();

    Press("ChangeBtn");
    Go(SceneType::EInventory);
    EXPECT_TRUE(IsOpen("PopupboxAccessoryStatChangeFix"_popup));
    RestartBoth();
    // The rest needs the waiting result, so the test stops here if the restart lost it.
    ASSERT_TRUE(BMUserInfo::CheckAccessoryStatChangeFix());
    Go(SceneType::EMenu);
    OpenWorn();
    Press("More");
    EXPECT_TRUE(IsOpen("PopupboxAccessoryStatChangeFix"_popup)) << "the next roll would replace it";
    Go(SceneType::EInventory);
    Watch(2);
    EXPECT_FALSE(SimulatedInput::PointOfNamed("StatChangeBtn"));
    Press("CancelBtn");
    EXPECT_FALSE(BMUserInfo::CheckAccessoryStatChangeFix());
    ExpectStoreMatchesAccount();
}

TEST_F(AccessoriesTest, ARollWhoseReplyIsLostIsShownAfterTheNewLogin)
{
    OpenWorn();
    Press("More");
    // Puts a result on the server without a request from the player, which is how a roll with a
    // lost reply looks to him. The UID is read before the lambda runs on the server, whose own
    // state the lambda then uses.
    OnServer(
        [uid = WornAccessory()->UID] { BMUserInfo::State().lastAccessoryResult = BMUserInfo::GetAccessoryInfo(uid)->Clone(); });
    servers.Stop();
    servers.Start();
    Watch(10);
    EXPECT_TRUE(IsOpen("PopupboxAccessoryStatChangeFix"_popup));
    EXPECT_FALSE(IsOpen("PopupboxAccessoryStatChange"_popup));
}

TEST_F(AccessoriesTest, TheQuestionClosesWhenALoginFindsItDecided)
{
    RollWorn();
    // An empty accessory stands for no waiting result, as if the question had been answered
    // elsewhere.
    OnServer([] { BMUserInfo::State().lastAccessoryResult = Ref<BRAccessoryInfo>::Make(); });
    servers.Stop();
    servers.Start();
    Watch(10);
    EXPECT_FALSE(IsOpen("PopupboxAccessoryStatChangeFix"_popup));
}

TEST_F(AccessoriesTest, EmptyAndSurplusStatsGetNoRow)
{
    const auto info = Ref<PBAccessoryInfo>::Make();
    info->accessoryInfo = WornAccessory()->Clone();
    info->bViewMode = true;
    auto& stats = info->accessoryInfo->vecEffectInfo;
    const auto range = BMUnit::GetAccessoryStatRange(4, static_cast<EUnitItemAbilityType>(stats[0]->StatTypeID));
    // The third entry is a clone because it gets the maximum below; sharing the first object would
    // overwrite its minimum. The right side is built in full before the list is replaced, so
    // stats[1] still means the old second stat.
    stats = {stats[0], Ref<BRAccessoryEffectInfo>::Make(), stats[0].Clone(), stats[1], stats[1], stats[1]};
    stats[0]->StatEffectValue = range->min;
    stats[2]->StatEffectValue = range->max;
    Open("PopupboxAccessoryInfo"_popup, info);

    const auto panel = Scene::Root().GetBelow<AccessoryStatUI>();
    const auto rows = panel->Object()->GetAllBelow<AccessoryStatProgressBar>(SceneObject::Search::ShownOnly);
    ASSERT_EQ(rows.size(), 3u);
    // The bar spans the stat's range, from 0 at the minimum to 1 at the maximum. Row 1 shows the
    // third entry, since the empty second one gets no row.
    EXPECT_EQ(rows[0]->progressBar->FillAmount(), 0);
    EXPECT_EQ(rows[1]->progressBar->FillAmount(), 1);
    EXPECT_FALSE(panel->equipUnitProfile->Object()->IsShown());
}

} // namespace
