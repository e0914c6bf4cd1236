/*
 * Drives the scene card popups through simulated presses: raising a card's level with other cards
 * as material, and wearing cards in a hero's two slots. Each test first replaces the player's
 * cards on the server, then addresses them by the uids it got back. What the list shows is
 * compared with those uids in order, and most tests end by comparing the client's state with the
 * server's.
 */
#include "base/enums/scene_type.h"
#include "base/records/items/br_scene_card.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/slots.h"
#include "framework/actions/equipping.h"
#include "framework/popup_args/scene_cards.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/equipping.h"
#include "support/piece_test.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/scene_card_scroll_view.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;

namespace {

constexpr std::int32_t Plain = 50001; // skill grade 2 at most
constexpr std::int32_t HillRoad = 50002;
constexpr std::int32_t AldricsBridge = 50007;
constexpr std::int32_t TopHero = 59;

class SceneCardPopups : public PieceTest {
protected:
    // The player owns only these, and wears none.
    std::vector<std::int64_t> Own(const std::vector<std::int32_t>& itemIDs,
                                  const std::function<void(std::vector<Ref<BRSceneCard>>&)>& change)
    {
        // The result keeps the order of itemIDs, so uids[2] is the card made from the third ID.
        // The same index fits `made` inside the change callback.
        std::vector<std::int64_t> uids;
        Arrange([&] {
            // Both slots of each hero are emptied before the cards are cleared; otherwise heroes
            // would go on wearing uids that no card has.
            for (const auto& hero : BMUserInfo::GetUnitList())
                for (const EItemType slot : {EItemType::SceneCardSlot1, EItemType::SceneCardSlot2})
                    Server::Wear(*hero, slot, -1);
            Server::State().SceneCard.clear();
            std::vector<Ref<BRSceneCard>> made;
            for (const std::int32_t itemID : itemIDs)
                uids.push_back(made.emplace_back(Server::NewSceneCard(itemID))->UID);
            // Runs while still on the server's side, so experience, locks and worn cards are in
            // place before the inventory opens.
            change(made);
        });
        Go(SceneType::EInventory);
        return uids;
    }

    void OpenLevelUp(std::int64_t uid)
    {
        const auto info = Ref<PBSceneCardInfo>::Make();
        info->sceneCard = BMUserInfo::GetSceneCardInfo(uid);
        Open("PopupboxSceneCardInfo"_popup, info);
        Press("Buttons/EnhanceBtn");
    }

    // Looked up anew on each call, since the popup may have been closed or rebuilt. It needs
    // PopupboxSceneCardList to be open.
    static Link<SceneCardScrollView> List()
    {
        return Scene::Root().FindBelow("PopupboxSceneCardList")->GetBelow<SceneCardScrollView>();
    }
    void Pick(std::int64_t uid) { Touch(List()->GetItem(BMUserInfo::GetSceneCardInfo(uid))); }

    static std::vector<std::int64_t> Listed()
    {
        std::vector<std::int64_t> uids;
        for (const auto& card : List()->item)
            uids.push_back(card->info->UID);
        return uids;
    }
};

TEST_F(SceneCardPopups, ALevelUpAsksBeforeWasteAndEndsInItsResult)
{
    // Card 0 is the one to raise. Card 1 gets experience so that using it up calls for a question,
    // and card 4 is locked so that it stays out of the list.
    const auto uids = Own({HillRoad, Plain, HillRoad, HillRoad, Plain}, [](auto& made) {
        made[1]->EXP = 1;
        made[4]->LockEnable = 1;
    });
    const std::int64_t gold = Held(ResourceType::Gold);
    OpenLevelUp(uids[0]);
    EXPECT_THAT(Listed(), ElementsAre(uids[2], uids[3], uids[1])); // duplicates first, nothing locked
    Press("Side/EnhanceBtn");
    ExpectMessage();

    // The first duplicate fills the skill grade, so the second brings up a question. "No" leaves
    // it out, and with uids[1] the count comes to 2/10, not 3/10.
    Pick(uids[2]);
    Pick(uids[3]); // the skill grade is full already
    Press("Buttons/No");
    Pick(uids[1]);
    EXPECT_THAT(ShownTexts(), Contains("2/10"));
    Press("Side/EnhanceBtn");
    Press("Buttons/Yes"); // one of them has experience
    // The price is read from the popup before the purchase, then compared with the gold that was
    // really taken.
    const auto outcome = Scene::Root().FindBelow("PopupboxSceneCardEnhance");
    const std::int64_t price = outcome->FindBelow("EnhanceCost")->Get<ResourceReward>()->brResourceInfo->Value1;
    Press("PopupboxSceneCardEnhance/Side/EnhanceBtn");

    EXPECT_TRUE(IsOpen("PopupboxSceneCardEnhanceResult"_popup));
    EXPECT_THAT(ShownTexts(), Contains("Skill grade 2"));
    EXPECT_EQ(BMUserInfo::GetSceneCardInfo(uids[0])->EXP, 150);
    EXPECT_EQ(Held(ResourceType::Gold), gold - price);
    Press("OkBtn");
    // uids[2] and uids[1] were used up. The refused duplicate is left.
    EXPECT_THAT(Listed(), ElementsAre(uids[3]));
    ExpectStoreMatchesAccount();
}

TEST_F(SceneCardPopups, ACardAtItsTopLevelTakesOnlyDuplicates)
{
    // So much experience puts the card at its top level, where HillRoad has nothing to give it but
    // the second Plain can still raise the skill grade.
    const auto uids = Own({Plain, HillRoad, Plain}, [](auto& made) { made[0]->EXP = 1'000'000; });
    OpenLevelUp(uids[0]);
    Pick(uids[1]);
    ExpectMessage();
    Pick(uids[2]);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"1/10", "Top level"}));

    const auto goOn = Scene::Root().FindBelow("PopupboxSceneCardList")->Find("Side/EnhanceBtn")->Get<Button>();
    EXPECT_TRUE(goOn->IsUsable());
    Press("Side/EnhanceBtn");
    Press("PopupboxSceneCardEnhance/Side/EnhanceBtn");
    EXPECT_FALSE(goOn->IsUsable()) << "it can grow no further";
}

TEST_F(SceneCardPopups, ASlotIsFilledEmptiedAndRefusesATwin)
{
    // uids[0] sits in the second slot, which makes uids[1] its twin when the first slot is filled.
    const auto uids = Own({Plain, Plain, HillRoad, AldricsBridge}, [](auto& made) {
        Server::Wear(*BMUserInfo::GetUnitInfoFromID(TopHero), EItemType::SceneCardSlot2, made[0]->UID);
    });
    const auto worn = [] { return BMUnit::GetWornKey(*BMUserInfo::GetUnitInfoFromID(TopHero), EItemType::SceneCardSlot1); };
    ShowSlotPopup(BMUserInfo::GetUnitInfoFromID(TopHero), EItemType::SceneCardSlot1);
    Settle();
    // Neither the card worn in the other slot nor AldricsBridge is listed for this hero, while the
    // twin is listed and refused only on equipping.
    EXPECT_THAT(Listed(), ElementsAre(uids[2], uids[1]));

    Pick(uids[1]);
    Press("Buttons/EquipBtn");
    ExpectMessage();
    PressBack();

    Pick(uids[2]);
    // The lock is set first to show that a locked card can still be worn and that wearing it keeps
    // the lock.
    Press("Buttons/LockBtn");
    Press("Buttons/EquipBtn");
    EXPECT_EQ(worn(), uids[2]);
    EXPECT_EQ(BMUserInfo::GetSceneCardInfo(uids[2])->LockEnable, 1);
    EXPECT_THAT(Listed(), ElementsAre(uids[1]));

    Press("EquipUI/ReleaseBtn");
    // -1 stands for an empty slot, as in Own.
    EXPECT_EQ(worn(), -1);
    EXPECT_THAT(ShownTexts(), testing::Not(Contains("Worn now")));
    ExpectStoreMatchesAccount();
}

} // namespace
