/*
 * Artifact and accessory records are built by hand, put on cards or into a list, and the outcome
 * is read from the shown texts and from the widgets' own state. The list test also goes through
 * the account: a changed record is stored there first, and the lock reply published afterwards
 * names it by its UID.
 */
#include "base/records/items/br_artifact_effect_info.h"
#include "data/player/possessions/artifacts.h"
#include "net/game_server/blacksmith.h"
#include "net/session/reply_publisher.h"
#include "tests/support/cell_test.h"
#include "widgets/items/item_scroll_views.h"

namespace {

using testing::Contains;
using testing::Not;

constexpr std::int32_t ArtifactID = 30103;
constexpr std::int32_t AccessoryID = 40101;
constexpr std::int64_t Wearer = 101;

using ItemProfileTest = CellTest;

// A wearer of -1 stands for none. With upgrade points the card is expected to show those, here 3,
// in place of the enchant level +7; with 0 points it shows +7.
Ref<BRArtifactInfo> Artifact(std::int64_t uid, std::int32_t upgradePoints, std::int64_t wearer = -1)
{
    const auto artifact = Ref<BRArtifactInfo>::Of({.UID = uid, .ID = ArtifactID, .EnchantLevel = 7, .EquipUnitUID = wearer});
    const auto option = artifact->vecEffectInfo.emplace_back(Ref<BRArtifactEffectInfo>::Make());
    option->ArtifactUID = uid;
    option->UseUpgradePoint = upgradePoints;
    return artifact;
}

TEST_F(ItemProfileTest, ACardThatIsUsedAgainKeepsNothingOfItsFormerRecord)
{
    const auto card = Place<ArtifactProfile>(R"("common:ArtifactProfile")");
    card->Init(Artifact(1, 3, Wearer), true);
    EXPECT_THAT(ShownTexts(), testing::AllOf(Contains("3"), Not(Contains("+7"))));
    EXPECT_TRUE(card->equipedUnitProfile->IsShown());

    card->Init(Artifact(2, 0), true);
    // The null record comes last and +7 is still expected, so Init with null has to leave the
    // record before it on the card.
    card->Init(nullptr, true);
    EXPECT_THAT(ShownTexts(), testing::AllOf(Not(Contains("3")), Contains("+7")));
    EXPECT_FALSE(card->equipedUnitProfile->IsShown());
}

TEST_F(ItemProfileTest, AListPublishesPressesGreysWhatIsWornAndFollowsLocks)
{
    const auto list =
        Place<ArtifactScrollView>(R"({"template": "Grid", "ArtifactScrollView": {}, "+itemObj": "common:ArtifactProfile"})");
    const auto worn = Artifact(1, 0, Wearer), spare = Artifact(2, 0);
    list->SetItemList({worn, spare});
    list->OnItemSelect().Subscribe(&lifetime, [](Link<ArtifactProfile> card) { card->SelectItem(); });
    list->ArtifactEquipGrayScale();
    Frames();
    SimulatedInput::Tap(list->GetItem(spare)->Object());
    EXPECT_TRUE(list->item[1]->selectUI->IsShown() && !list->item[0]->IsSelect);
    EXPECT_TRUE(list->item[0]->grayScale && !list->item[1]->grayScale);
    // UID 9 was not put in the list, and null is no item; both lookups must come back empty.
    EXPECT_FALSE(list->GetItem(Artifact(9, 0)) || list->GetItem(nullptr));

    // The lock is set on a clone, so the card has to learn of it through the account and the
    // published UID.
    const auto locked = spare->Clone();
    locked->LockEnable = 1;
    BMUserInfo::AddArtifact(locked);
    ReplyPublisher::Publish(GameServer::OnArtifactChangeLockAck, locked->UID);
    EXPECT_TRUE(list->item[1]->lockObj->IsShown() && !list->item[0]->lockObj->IsShown());
}

TEST_F(ItemProfileTest, AnEmptiedAccessoryCardComesBackWithItsFusionMark)
{
    const auto card = Place<AccessoryProfile>(R"("common:AccessoryProfile")");
    card->SetGetUI(true);
    card->SetEmpty();
    EXPECT_TRUE(card->IsEmpty() && !card->IsShown());
    // The mark was asked for before SetEmpty and is not asked for again.
    card->Init(Ref<BRAccessoryInfo>::Of({.UID = 4, .ID = AccessoryID}), false);
    EXPECT_TRUE(card->IsEqualAccessory(4) && card->getUI->IsShown());
}

} // namespace
