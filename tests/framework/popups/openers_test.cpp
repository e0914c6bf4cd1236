#include "base/records/account/br_check_server_info.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "base/records/social/br_post_info.h"
#include "content/assets/asset.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "engine/platform/application.h"
#include "engine/platform/window_event.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/purchase_popups.h"
#include "framework/popups/reward_popups.h"
#include "framework/story/bm_tutorial.h"
#include "net/game_server/world_raid.h"
#include "net/session/reply_publisher.h"
#include "net/session/world_raid_invite_info.h"
#include "support/popup_test.h"

using namespace BMPopupBox;
using testing::Contains;

namespace {

using Openers = PopupTest;

TEST_F(Openers, ErrorsShowTheirTextOrElseTheirCode)
{
    SetTable({"script/string", false}, "errorString", R"([{"ErrorID": 1000, "StrID": 80}])");
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[] { ShowServerError(1000); }, "Yes"},
        {[] { ShowServerError(5); }, "Server error = 5"},
        {[] { ShowClientError(BMError::Error_NotOpenDungeon); }, "Client error = Error_NotOpenDungeon"},
        {[] { ShowClientError(1060); }, "Client error = 1060"},
    };
    for (const auto& [show, text] : cases) {
        show();
        Frames();
        EXPECT_THAT(ShownTexts(), Contains(text));
        Tap("Confirm");
    }
    ShowClientError(BMError::Error_Invisible);
    EXPECT_EQ(Asked(), "");
}

TEST_F(Openers, TheFatalServerErrorQuitsUnlessTheCallerGoesOn)
{
    ShowServerError(1, trace.Noting("action"));
    Frames();
    CloseFrontPopupBox();
    EXPECT_EQ(trace.Take(), "action");
    EXPECT_FALSE(Application::IsQuitting());

    ShowServerError(1);
    Frames();
    CloseFrontPopupBox();
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(Openers, RewardsChooseTheirPopup)
{
    using Rewards = std::vector<Ref<BRResourceInfo>>;
    const auto gold = Ref<BRResourceInfo>::Make(ResourceType::Gold, -1, -1, 5);
    const auto hero = Ref<BRResourceInfo>::Make(ResourceType::Unit, 3, -1, 1);
    const struct {
        void (*show)(const Rewards&);
        const char* withHero;
        const char* without;
    } cases[] = {
        {ShowPopupboxReward, "PopupboxGetRewardUnit", "PopupboxGetReward"},
        {ShowPopupboxUnitReward, "PopupboxGetListRewardUnit", ""},
        {ShowPopupboxSelectGachaReward, "PopupboxGetListRewardUnit", "PopupboxGetReward"},
        {ShowPopupboxRewardHeartHeater, "PopupboxGetRewardUnit", "PopupboxGetRewardHeartHeater"},
    };
    for (const auto& one : cases) {
        SetHideReward(false);
        one.show({gold, hero});
        EXPECT_EQ(Asked(), one.withHero);
        one.show({gold});
        EXPECT_EQ(Asked(), one.without);
        one.show({});
        SetHideReward(true);
        one.show({gold, hero});
        EXPECT_EQ(Asked(), "");
    }

    BRCheckServerInfo changes;
    changes.vecAddPost = {Ref<BRPostInfo>::Make()};
    ShowPopupboxReward({gold}, changes, true);
    EXPECT_EQ(Asked(), "PopupboxPush") << "mail is announced also while rewards are hidden";
}

TEST_F(Openers, AShortageLeadsToTheShopWhereItCan)
{
    const BRResourceInfo ticket(30, -1, -1, 1);
    EXPECT_FALSE(ShowDirectBuyGoods(ToInt(ResourceType::CharEXP), -1, -1));
    EXPECT_FALSE(ShowDirectBuyGoods(ticket)) << "the shop doesn't have its goods";
    EXPECT_TRUE(ShowDirectBuyGoods(ToInt(ResourceType::Gold), -1, -1));
    EXPECT_EQ(Asked(), "PopupboxMoveShopScene");

    const auto goods = Ref<BRScriptShopInfoEx>::Of({.info = Ref<BRScriptShopInfo>::Of({.GoodsUID = 3001, .BuyCount = 1})});
    BMUserInfo::AddShopInfo({{1, goods}});
    ASSERT_TRUE(ShowDirectBuyGoods(ticket));
    Frames();
    SimulatedInput::TapNamed("Yes");
    EXPECT_EQ(Asked(), "PopupboxBuyShopItem");

    // Only the button goes on without a ticket.
    ASSERT_TRUE(ShowDirectBuyWorldRaidTicket(ticket, trace.Noting("dismissed")));
    Frames();
    CloseFrontPopupBox();
    ASSERT_TRUE(ShowDirectBuyWorldRaidTicket(ticket, trace.Noting("passed")));
    Frames();
    Tap("No");
    EXPECT_EQ(trace.Take(), "passed");

    goods->info->BuyCount = 0;
    EXPECT_FALSE(ShowDirectBuyWorldRaidTicket(ticket, nullptr));
}

using Notices = PopupTest;

TEST_F(Notices, LowMemoryLowersTheUnloadOptionOneStepInEachInterval)
{
    BMAsset::InstantiateAsObservable("common", "BMNotification").Subscribe(&lifetime, [] {});
    Frames();
    using enum AssetUnloadOption;
    const struct {
        double wait;
        AssetUnloadOption option;
        const char* asked;
    } warnings[] = {{0, LOW, "PopupboxPush"},
                    {1, LOW, ""},
                    {5, VERY_LOW, "PopupboxPush"},
                    {5, VERY_VERY_LOW, "PopupboxPush"},
                    {5, VERY_VERY_LOW, ""}};
    for (const auto& warning : warnings) {
        Pass(warning.wait);
        Application::Handle({.kind = WindowEvent::Kind::LowMemory});
        EXPECT_EQ(BMUserInfo::State().assetUnloadOption, warning.option);
        EXPECT_EQ(Asked(), warning.asked);
    }
}

TEST_F(Notices, InvitationsAreDroppedInALessonAndWhileAListedPopupIsOpen)
{
    Build(R"({"BMNotification": {"inviteRejectionPopupboxList": ["PopupboxConfirm"]}})");
    Frames();
    for (const auto& [lesson, popup] : {std::pair(7, ""), {BMTutorial::NoTutorial, "PopupboxWorldRaidInviteMessage"}}) {
        BMTutorial::playTutorialID() = lesson;
        ReplyPublisher::Publish(GameServer::OnInviteGuildMemberWorldRaidNot, Ref<WorldRaidInviteInfo>::Make());
        EXPECT_EQ(Asked(), popup);
    }

    ShowServerError(5);
    Frames();
    ReplyPublisher::Publish(GameServer::OnInviteFriendWorldRaidNot, Ref<WorldRaidInviteInfo>::Make());
    EXPECT_EQ(Asked(), "");
}

} // namespace
