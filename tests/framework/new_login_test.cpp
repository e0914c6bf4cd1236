/*
 * Checks that an open screen or popup shows the player's new amounts after a new login. For each
 * name the test reads the texts, changes the player's records on the server without telling the
 * game, logs in anew and reads the texts again. They must differ from the old ones and match those
 * of the same screen opened afresh.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_commander_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/shops/br_shop_goods.h"
#include "base/records/social/br_friend_info.h"
#include "data/player/player_state.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "sample/server/sample_screens.h"
#include "support/game_test.h"

namespace {

class NewLogin : public GameTest {
protected:
    // Of the popup that is open, or of the screen.
    static std::vector<std::string> Texts()
    {
        // Without an open popup the texts of the whole scene are taken, so popups must be closed
        // before a screen is read.
        const auto popup = BMPopupBox::FrontPopup();
        std::vector<std::string> texts;
        for (const auto& label : (popup ? *popup->Object() : Scene::Root()).GetAllBelow<Label>(SceneObject::Search::ShownOnly))
            texts.push_back(label->Text());
        return texts;
    }

    static std::vector<std::string> TextsWhenOpened(const std::string& name)
    {
        SampleScreens::Open(name);
        Pass(1.5);
        return Texts();
    }

    // As a request does whose reply is lost.
    static void ChangeWhatThePlayerHas()
    {
        const PlayerState& player = BMUserInfo::State();
        // Amounts of 1 or less stay as they are, so nothing is used up entirely; levels likewise
        // stop at 1.
        for (const auto& resource : player.UserResourceInfo.Values())
            if (resource->Value1 > 1)
                --resource->Value1;
        for (const auto& hero : player.UserUnitInfo.Values())
            hero->Level = std::max(1, hero->Level - 1);
        for (const auto& commander : player.Commanders.Values())
            commander->Level = std::max(1, commander->Level - 1);
        for (const auto& goods : player.ShopInfo.Values())
            ++goods->BuyCount;
        for (const auto& other : player.Friends.Values()) {
            // Friends become applications, and whatever else is in the list becomes a friend, so
            // each entry changes its kind.
            const bool wasFriend = other->Type == ToInt(BRFriendInfo::TYPE::Friend);
            other->Type = ToInt(wasFriend ? BRFriendInfo::TYPE::Application : BRFriendInfo::TYPE::Friend);
        }
    }
};

TEST_F(NewLogin, LeavesNoOldPriceLevelOrAmountOnShow)
{
    for (const std::string name :
         {"PopupboxBuyShopItem", "PopupboxBuyItem", "PopupboxCostYesNo", "PopupBoxRuneUpgrade",
          "PopupBoxBlackSmithMaterialSelect", "PopupboxBlackSmithMaterialSplit", "PopupBoxUnitEquipChange",
          "PopupboxWeaponSelect", "PopupboxResourceGetShortcut", "PopupBoxDimensionRelayPointHeroSelect", "PopupboxFriends",
          "CommanderPrefab", "DungeonTeamSelectPrefab", "UnitListScenePrefab", "pvpready", "WorldArenaEntrance"}) {
        const auto before = TextsWhenOpened(name);
        OnServer(ChangeWhatThePlayerHas);
        Session().LogInAnew();
        Settle();
        // The same wait as in TextsWhenOpened, so that both readings are taken equally long after
        // the change.
        Pass(1.5);
        const auto after = Texts();
        // Guards the comparison below: if the change touched nothing on show, equal texts would
        // prove nothing.
        EXPECT_NE(after, before) << name;
        BMPopupBox::CloseAllPopupBox();
        Settle();
        EXPECT_EQ(after, TextsWhenOpened(name)) << name;
        BMPopupBox::CloseAllPopupBox();
        Settle();
    }
}

} // namespace
