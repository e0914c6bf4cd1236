/*
 * Drives the artifact popups by pressing their buttons against the sample server, from levelling
 * up and changing a slot to locking and raising options. A test first calls Own, which replaces
 * the account's artifacts with a known set and returns their uids in the order asked for, so cards
 * are named by index. It then opens a popup, picks cards in the list and compares shown texts,
 * sent requests and the stored artifact. Several tests finish by checking that the game's store
 * still agrees with the server's account.
 */
#include "base/enums/scene_type.h"
#include "base/records/items/br_artifact_info.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/items/slots.h"
#include "framework/actions/equipping.h"
#include "framework/popup_args/artifacts.h"
#include "framework/popups/bm_popup_box.h"
#include "net/protocol/game/blacksmith.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/equipping.h"
#include "support/piece_test.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/items/artifact_profile.h"
#include "widgets/items/item_scroll_views.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

constexpr std::int32_t Helm = 30104;    // two options; 200 experience to its first level, 3,000 to its last
constexpr std::int32_t Circlet = 30151; // Aldric's own
constexpr std::int32_t Firebrand = 30152;
constexpr std::int32_t Hatchet = 30551;
constexpr std::int32_t Targe = 30901; // 500 experience for 1,000 gold
constexpr std::int32_t TopHero = 59;

class ArtifactPopups : public PieceTest {
protected:
    // The player owns only these, and wears none.
    std::vector<std::int64_t> Own(const std::vector<std::int32_t>& itemIDs,
                                  const std::function<void(std::vector<Ref<BRArtifactInfo>>&)>& change = nullptr)
    {
        std::vector<std::int64_t> uids;
        Arrange([&] {
            // Both slots of each hero are emptied before the artifacts are cleared; otherwise a
            // hero would go on wearing a uid that no longer exists.
            for (const auto& hero : BMUserInfo::GetUnitList())
                for (const EItemType slot : {EItemType::ArtifactWeapon, EItemType::ArtifactArmor})
                    Server::Wear(*hero, slot, -1);
            Server::State().UserArtifact.clear();
            std::vector<Ref<BRArtifactInfo>> made;
            for (const std::int32_t itemID : itemIDs)
                uids.push_back(made.emplace_back(Server::NewArtifact(itemID))->UID);
            // The change runs once all items exist and still inside the same arrangement, so it
            // can wear or alter them by index before the game sees them.
            if (change)
                change(made);
        });
        Go(SceneType::EInventory);
        // Drops what the arrangement and the scene change have sent, so that a later TakeRequests
        // returns only the test's own requests.
        TakeRequests();
        return uids;
    }

    void OpenInfo(std::int64_t uid)
    {
        const auto info = Ref<PBArtifactInfo>::Make();
        info->artifact = BMUserInfo::GetArtifactInfo(uid);
        Open("PopupboxArtifactInfo"_popup, info);
    }

    // Looked up on each call, so the list popup has to be open before List, Pick or Listed is
    // used.
    static Link<ArtifactScrollView> List()
    {
        return Scene::Root().FindBelow("PopupboxArtifactList")->GetBelow<ArtifactScrollView>();
    }
    void Pick(std::int64_t uid) { Touch(List()->GetItem(BMUserInfo::GetArtifactInfo(uid))); }

    // Keeps the order of the cards, so an ElementsAre on the result checks the sorting as well as
    // the choice.
    static std::vector<std::int64_t> Listed()
    {
        std::vector<std::int64_t> uids;
        for (const auto& card : List()->item)
            uids.push_back(card->GetUID());
        return uids;
    }
};

TEST_F(ArtifactPopups, ALevelUpGivesAndCostsWhatItShows)
{
    // Of the materials, index 3 is locked and 4 is worn, which leaves 5, 1 and 2. Index 1 brings
    // 200 experience of its own.
    const auto uids = Own({Helm, Targe, Targe, Hatchet, Hatchet, Hatchet}, [](auto& made) {
        made[1]->MaterialEXP = 200;
        made[3]->LockEnable = 1;
        Server::Wear(*BMUserInfo::GetUnitInfoFromID(TopHero), EItemType::ArtifactWeapon, made[4]->UID);
    });
    const std::int64_t gold = Held(ResourceType::Gold);
    OpenInfo(uids[0]);
    Press("Buttons/EnhanceBtn");
    EXPECT_THAT(Listed(), ElementsAre(uids[5], uids[1], uids[2])); // nothing worn or locked, mere materials last

    Pick(uids[1]);
    Pick(uids[2]);
    // Each Targe gives 500 and the first adds its gathered 200: 500 + 200 + 500 = 1,200.
    EXPECT_THAT(ShownTexts(),
                testing::IsSupersetOf({"EXP +1,200", "Level +3", "2/10", "Some of its options will rise at random."}));
    // The Helm starts with two options, so two new ones make the four that are counted after the
    // level-up.
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("Random new option")).Times(2));
    // The price is read from the popup instead of being computed, so the gold check below ties the
    // charge to what the player was shown.
    const std::int64_t price = Scene::Root()
                                   .FindBelow("PopupboxArtifactList")
                                   ->Find("Side")
                                   ->Find("Cost")
                                   ->Get<ResourceReward>()
                                   ->brResourceInfo->Value1;

    Press("Side/EnhanceBtn");
    Press("Buttons/No"); // one of them has experience of its own
    EXPECT_THAT(TakeRequests(), IsEmpty());

    // The refusal must leave the picks in place: the next press goes through without the cards
    // being chosen again.
    RefuseNext("ArtifactLvUpReq");
    Press("Side/EnhanceBtn");
    Press("Buttons/Yes");
    ExpectMessage();
    Press("Side/EnhanceBtn");
    Press("Buttons/Yes");

    const auto grown = BMUserInfo::GetArtifactInfo(uids[0]);
    EXPECT_EQ(grown->EnchantLevel, 3);
    EXPECT_EQ(grown->vecEffectInfo.size(), 4u);
    EXPECT_EQ(Held(ResourceType::Gold), gold - price);
    // Both Targes are used up, and the counter falls back to 0/10 for the next round.
    EXPECT_THAT(Listed(), ElementsAre(uids[5]));
    EXPECT_THAT(ShownTexts(), Contains("0/10"));
    ExpectStoreMatchesAccount();
}

TEST_F(ArtifactPopups, TheUniqueOptionIsThatOfTheLevel)
{
    // The share grows by 0.02 a level: 0.1 + 3 × 0.02 = 0.16 at level 3 and 0.1 + 5 × 0.02 = 0.2
    // at level 5.
    for (const auto& [level, share] : {std::pair(0, 0.1f), {3, 0.16f}, {5, 0.2f}}) {
        const auto uids = Own({Firebrand}, [level](auto& made) { made[0]->EnchantLevel = level; });
        OpenInfo(uids[0]);
        EXPECT_THAT(ShownTexts(), Contains(HasSubstr(BMUnit::GetFixStatDef(EUnitItemAbilityType::DamageReduction, share).Value)))
            << level;
    }
}

TEST_F(ArtifactPopups, MaterialsEndAtTenAndAtTheTopLevel)
{
    std::vector<std::int32_t> itemIDs{Helm};
    // Each resize fills only the new places: Hatchets take indexes 1 to 11, one more than can be
    // picked, and Targes 12 to 18.
    itemIDs.resize(12, Hatchet);
    itemIDs.resize(19, Targe);
    const auto uids = Own(itemIDs);
    OpenInfo(uids[0]);
    Press("Buttons/EnhanceBtn");

    for (std::size_t i = 1; i <= 11; ++i)
        Pick(uids[i]);
    ExpectMessage();
    // Picking a chosen card again takes it out, so going over the same ten ends at 0/10. The
    // eleventh never got in.
    for (std::size_t i = 1; i <= 10; ++i)
        Pick(uids[i]);
    EXPECT_THAT(ShownTexts(), Contains("0/10"));

    // Six Targes give 6 × 500 = 3,000, just what the Helm needs for its last level. The seventh is
    // therefore turned down although only six of ten places are taken.
    for (std::size_t i = 12; i <= 18; ++i)
        Pick(uids[i]);
    ExpectMessage();
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"6/10", "Top level"}));

    // A second press while the reply is on its way sends nothing.
    const auto button = Scene::Root().FindBelow("PopupboxArtifactList")->Find("Side")->Find("EnhanceBtn")->Get<Button>();
    servers.DelayReplies(1);
    // The two presses are 0.4 seconds apart, inside the one second that the reply is held back.
    button->Press();
    Pass(0.4);
    button->Press();
    Pass(2);
    // The requests were last cleared in Own, so this also shows that picking cards sends nothing.
    EXPECT_THAT(TakeRequests(), ElementsAre("ArtifactLvUpReq"));
    EXPECT_THAT(ShownTexts(), Contains("Enhance options"));
}

TEST_F(ArtifactPopups, ASlotIsOfferedNoTwinOfWhatTheOtherHoldsAndTheListClosesOnceItIsFilled)
{
    // The weapon slot may be given the second Helm, since the first sits in the very slot being
    // changed. The second Circlet is left out because its twin is worn as armor.
    const auto uids = Own({Circlet, Circlet, Firebrand, Helm, Helm, Targe}, [](auto& made) {
        const auto hero = BMUserInfo::GetUnitInfoFromID(TopHero);
        Server::Wear(*hero, EItemType::ArtifactArmor, made[0]->UID);
        Server::Wear(*hero, EItemType::ArtifactWeapon, made[3]->UID);
    });
    ShowSlotPopup(BMUserInfo::GetUnitInfoFromID(TopHero), EItemType::ArtifactWeapon);
    Settle();
    Press("Buttons/ChangeBtn");
    EXPECT_THAT(Listed(), ElementsAre(uids[4]));

    Pick(uids[4]);
    EXPECT_THAT(ShownTexts(), Not(Contains("Change")));
    Press("Buttons/EquipBtn");
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    EXPECT_EQ(BMUnit::GetWornKey(*BMUserInfo::GetUnitInfoFromID(TopHero), EItemType::ArtifactWeapon), uids[4]);
    ExpectStoreMatchesAccount();
}

TEST_F(ArtifactPopups, OptionsAreRaisedUpToTheGradesLimitAndARefusalLeavesTheButtonUsable)
{
    const std::int64_t uid = Own({Helm}, [](auto& made) { made[0]->EnchantLevel = 5; })[0];
    // The second that passes comes before the press, so it uses up none of a reply delay set
    // beforehand.
    const auto raise = [&] {
        Pass(1);
        Press("Side/RaiseBtn");
    };
    OpenInfo(uid);
    // The artifact stays locked through all the raises below; a lock keeps it from being material,
    // not from being improved.
    Press("Buttons/LockBtn");
    EXPECT_EQ(BMUserInfo::GetArtifactInfo(uid)->LockEnable, 1);
    Press("Buttons/More");
    raise();
    ExpectMessage(); // nothing is chosen

    Press("UpgradeBtn");
    RefuseNext("ArtifactOptionEnhanceReq");
    raise();
    ExpectMessage();
    // After a refusal the option is still chosen and can be raised at once, whereas after a
    // success UpgradeBtn has to be pressed again.
    raise();
    EXPECT_THAT(ShownTexts(), Contains("Enhanced 1×"));
    Press("UpgradeBtn");
    servers.DelayReplies(3);
    raise();
    PressBack();
    EXPECT_TRUE(IsOpen("PopupBoxArtifactRandomStatUpgrade"_popup)) << "opened anew, it would sell the next step unread";
    Pass(3);
    Settle();

    // Two raises were accepted, one of them while its reply was delayed; the refused one left no
    // point behind.
    EXPECT_EQ(BMUserInfo::GetArtifactInfo(uid)->vecEffectInfo[0]->UseUpgradePoint, 2);
    EXPECT_THAT(ShownTexts(), Contains("Its options can’t be enhanced any further."));
    Press("Side/UnlockBtn");
    EXPECT_EQ(BMUserInfo::GetArtifactInfo(uid)->LockEnable, 0);
    ExpectStoreMatchesAccount();
}

TEST_F(ArtifactPopups, WithASkinsDiscountTheReducedPriceIsShownAndSuffices)
{
    constexpr std::int32_t SkinWithTwoPercentOff = 70003;
    const auto uids = Own({Helm, Targe, Helm}, [](auto& made) {
        made[2]->EnchantLevel = 5;
        made[2]->vecEffectInfo[0]->UseUpgradePoint = 1; // the second step costs 20,000 gold
        Server::Grant(ResourceType::HeroSkin, SkinWithTwoPercentOff, 1);
    });
    const std::int64_t gold = Held(ResourceType::Gold);
    OpenInfo(uids[0]);
    Press("Buttons/EnhanceBtn");
    Pick(uids[1]);
    // One Targe costs 1,000 gold, and 2% off makes 980.
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"980", "−2%"}));
    Press("Side/EnhanceBtn");
    EXPECT_EQ(Held(ResourceType::Gold), gold - 980);
    PressBack();

    // Leaves exactly 19,600 gold, which is 20,000 less 2%. The full price could not be paid, so
    // the raise succeeds only if the check also uses the reduced one.
    Arrange([&] { Server::Pay(ResourceType::Gold, -1, gold - 980 - 19'600); });
    Go(SceneType::EInventory);
    OpenInfo(uids[2]);
    Press("Buttons/More");
    Press("UpgradeBtn");
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"19,600", "−2%"}));
    Press("Side/RaiseBtn");
    EXPECT_EQ(Held(ResourceType::Gold), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(ArtifactPopups, AnotherPlayersArtifactOffersNothingAndOutlastsALockReply)
{
    const std::int64_t own = Own({Helm})[0];
    const auto info = Ref<PBArtifactInfo>::Make();
    // This uid belongs to nothing the player owns, so the popup has only its argument to show.
    info->artifact = Ref<BRArtifactInfo>::Of({.UID = own + 1000, .ID = Circlet});
    info->bViewMode = true;
    Open("PopupboxArtifactInfo"_popup, info);
    // The reply concerns the player's own Helm. The popup must not take it for its own artifact,
    // and goes on showing the Circlet.
    GameServer::ArtifactChangeLockReq(own, 1);
    Settle();

    EXPECT_THAT(ShownTexts(), Contains("Winged Circlet"));
    EXPECT_FALSE(Scene::Root().FindBelow("PopupboxArtifactInfo")->Find("Buttons")->IsShown());
}

} // namespace
