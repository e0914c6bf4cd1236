#include "account/auth.h"

#include "account/chat_block_list.h"
#include "account/firebase_message.h"
#include "account/platform_accounts.h"
#include "account/server_groups.h"
#include "account/server_info.h"
#include "base/records/account/br_account_info.h"
#include "base/records/account/br_server_group_info.h"
#include "engine/core/files.h"
#include "engine/platform/services/stand_in.h"
#include "engine/platform/window.h"
#include "support/engine_test.h"

using enum AuthType;
using testing::HasSubstr, testing::Not;

namespace {

class Auth : public EngineTest {
protected:
    static std::string Path() { return Files::DataFolder() + "/bromworks/auth.json"; }

    // Signs the guest in, selects it and saves. The returned id lets a test compare guests from
    // before and after a restart or a sign-out.
    static std::string SaveGuest()
    {
        BMAuth::GuestLoginSign();
        BMAuth::SetCurrentAuth(GuestAuth);
        EXPECT_TRUE(BMAuth::SaveData());
        return BMAuth::GetID();
    }

    // Loading follows the relaunch, so later checks see what the file gave back.
    void Restart()
    {
        Relaunch();
        BMAuth::LoadData();
    }

    static SignInResult SignIn(AuthType type)
    {
        const auto result = BMAuth::SignIn(type);
        // The platform's answer arrives some frames after the request, so the result is read only
        // after these have passed.
        Frames(4);
        EXPECT_TRUE(result.IsDone());
        return result.Value();
    }
};

CenterserverGroupInfo Group(std::int32_t id, std::int32_t users, bool isRecommended = false, bool hasAccount = false)
{
    // The port is 7000 + id and the account 100 + id, so numbers expected below tell which group
    // was picked: account 102 belongs to group 2, port 7004 to group 4.
    CenterserverGroupInfo group{Ref<BRServerGroupInfo>::Of({id, "group.example", 7000 + id, "", users, isRecommended})};
    if (hasAccount)
        group.accountInfo = {Ref<BRAccountInfo>::Of({.AccountID = 100 + id, .ServerGroup = id})};
    return group;
}

} // namespace

TEST_F(Auth, TheFileKeepsOptionsAndTheGuestButNoPlatformsId)
{
    BMAuth::GooglePlayServiceInitialize();
    const std::string guest = SaveGuest();
    ASSERT_TRUE(SignIn(GoogleAuth).ok);
    BMAuth::InitializeAuth(GoogleAuth);
    BMAuth::SetCurrentAuth(GoogleAuth);
    const std::string google = BMAuth::GetID();
    BMAuth::SetFps(25, true);
    // A write may still be under way, and reading earlier could show the file's former contents.
    Files::FinishWrites();
    EXPECT_THAT(*Files::Read(Path()), Not(HasSubstr(google)));

    Restart();
    // The file remembers which kind of login was current, but not the id that the platform gave.
    EXPECT_TRUE(BMAuth::CheckCurrentAuthLogin(GoogleAuth));
    EXPECT_EQ(BMAuth::GetID(), "") << "until the platform has been asked";
    EXPECT_EQ(Window::TargetFrameRate(), 25);

    BMAuth::AuthSignOut(GoogleAuth, true);
    BMAuth::AuthSignOut(GuestAuth, true);
    BMAuth::SaveData();
    Restart();
    // After both sign-outs no login is left and the frame rate is back from 25 to 60. Yet the
    // guest gets the same id as before, so signing out does not discard it.
    EXPECT_FALSE(BMAuth::IsSign() || BMAuth::CheckAuthLogin(GoogleAuth));
    EXPECT_EQ(BMAuth::State().FpsValue, 60);
    EXPECT_EQ(SaveGuest(), guest);
    // Unlike a sign-out, this does forget the guest, so selecting it afterwards has no effect.
    BMAuth::RemoveSignInfo(GuestAuth);
    EXPECT_EQ(BMAuth::GetAuthType(), AuthType::None);
    BMAuth::SetCurrentAuth(GuestAuth);
    EXPECT_EQ(BMAuth::GetAuthType(), AuthType::None) << "none is stored";
}

TEST_F(Auth, AFileThatIsCutAnywhereIsSetAsideAndItsGuestRescuedOrMissed)
{
    const std::string guest = SaveGuest();
    const std::string whole = *Files::Read(Path());
    // The length that keeps the guest's id and the one character after it. Two less cuts off the
    // id's last character.
    const std::size_t afterGuest = whole.find(guest) + guest.size() + 1;

    // From an empty file to one that lacks just its last character. Lengths from afterGuest on
    // must give the guest back; shorter ones must give an empty id and report a possible loss.
    for (const std::size_t length : {std::size_t(0), std::size_t(40), afterGuest - 2, afterGuest, whole.size() - 1}) {
        Files::Write(Path(), whole.substr(0, length));
        Restart();
        EXPECT_EQ(Files::Read(Path() + ".unreadable"), whole.substr(0, length));
        // The second restart checks that the outcome lasts once the damaged file has been set
        // aside.
        Restart();
        EXPECT_EQ(BMAuth::GetID(GuestAuth), length >= afterGuest ? guest : "") << length;
        EXPECT_EQ(BMAuth::MayHaveLostGuest(), length < afterGuest) << length;
    }
    // Warnings must not reveal even the first eight characters of the guest's id.
    EXPECT_THAT(TakeWarnings(), testing::Each(Not(HasSubstr(guest.substr(0, 8)))));
}

TEST_F(Auth, EveryPlatformCanSucceedRefuseAndBeClosed)
{
    const std::pair<AuthType, Service> platforms[] = {
        {GoogleAuth, Service::GameService}, {FacebookAuth, Service::Facebook}, {SignInWithAppleAuth, Service::SignInWithApple}};
    for (const auto& [type, service] : platforms) {
        StandIn::For(service).Start();
        // Success comes last: the failures run while no id is stored, which shows that they store
        // none, and the sign-out below then has an id to clear.
        for (const auto outcome : {ServiceOutcome::Refusal, ServiceOutcome::Closed, ServiceOutcome::Success}) {
            StandIn::For(service).outcome = outcome;
            const SignInResult result = SignIn(type);
            EXPECT_EQ(result.ok, outcome == ServiceOutcome::Success) << EnumName(type) << EnumName(outcome);
            EXPECT_EQ(result.message.empty(), result.ok);
            EXPECT_EQ(BMAuth::GetPlatformID(type).empty(), !result.ok);
        }
        BMAuth::AuthSignOut(type, false);
        EXPECT_EQ(BMAuth::GetPlatformID(type), "");
    }

    BMAuth::SetSignInWithAppleUserID("revoked");
    EXPECT_TRUE(SignIn(SignInWithAppleAuth).ok);
    EXPECT_EQ(BMAuth::GetID(SignInWithAppleAuth), StandIn::For(Service::SignInWithApple).UserId()) << "it logged in anew";
}

TEST_F(Auth, AGroupIsChosenByAccountThenByRecommendationThenByLoad)
{
    // A saved group wins if it is still listed, then the first with an account, then the emptiest
    // recommended one that is not full, then the emptiest of all. Equal loads go to the earlier
    // group, as with 3 and 4 at 5 users each. An accountID of 0 means that the chosen group has no
    // account.
    const struct {
        const char* name;
        std::int32_t saved;
        std::vector<CenterserverGroupInfo> groups;
        std::int32_t chosen, accountID;
    } cases[] = {
        {"the first with an account", -1, {Group(1, 5, true), Group(2, 9, false, true), Group(3, 1, false, true)}, 2, 102},
        {"the saved one, even without", 1, {Group(1, 5), Group(2, 9, false, true)}, 1, 0},
        {"the first emptiest recommended", -1, {Group(1, 1), Group(2, 9, true), Group(3, 5, true), Group(4, 5, true)}, 3, 0},
        {"a saved one of another nation", 9, {Group(1, 7), Group(2, 3)}, 2, 0},
        {"a saved one that is gone", 9, {Group(1, 5, true), Group(2, 9, false, true)}, 2, 102},
        {"the recommended one is full", -1, {Group(1, 100000, true), Group(2, 9)}, 2, 0},
        {"all are full", -1, {Group(1, 200000), Group(2, 100000)}, 2, 0},
    };
    for (const auto& each : cases) {
        BMAuth::Unsaved().selectServerGroup = each.saved;
        BMAuth::Unsaved().serverGroupInfo[BMAuth::State().selectNationID] = each.groups;
        // This call also makes the choice and stores it, so the chosen group can be checked only
        // afterwards.
        const auto account = BMAuth::GetSelectServerGroupAccountInfo();
        EXPECT_EQ(account ? account->AccountID : 0, each.accountID) << each.name;
        EXPECT_EQ(BMAuth::State().selectServerGroup, each.chosen) << each.name;
    }
}

TEST_F(Auth, TheDirectoryNamesTheGroupsServerWithThePagesOfItsNation)
{
    BMServerInfo::centerInfo() = {{10, "global.example", 1, 0, "global notices"}, {23, "korea.example", 2, 0, "korean notices"}};
    // Nation 22 has no row in the directory, so it has neither a server nor a notice page.
    BMAuth::Unsaved().selectNationID = 22;
    EXPECT_FALSE(BMServerInfo::GetServerInfo());
    EXPECT_EQ(BMServerInfo::GetServerNoticePageInfo(), "");

    // A test server now stands in for the missing row and is listed last, after the two of the
    // directory. It brings no notices of its own, so those of nation 10 are shown.
    Settings::Current().bromserverInfo = {.isReal = false, .testServer3 = "japan.test"};
    EXPECT_EQ(BMServerInfo::GetServerInfo()->centerServerIP, "japan.test");
    EXPECT_EQ(BMServerInfo::GetServerNoticePageInfo(), "global notices");
    EXPECT_EQ(BMServerInfo::GetNationServerList().size(), 3u);
    EXPECT_EQ(BMServerInfo::GetNationServerList().back().centerServerIP, "japan.test");

    // Here the port comes from the selected group, 7000 + 4, while the notices still come from the
    // directory's row for nation 23.
    BMAuth::Unsaved().selectNationID = 23;
    BMAuth::Unsaved().serverGroupInfo[23] = {Group(4, 0)};
    BMAuth::Unsaved().selectServerGroup = 4;
    EXPECT_EQ(BMServerInfo::GetServerInfo()->serverport, 7004);
    EXPECT_EQ(BMServerInfo::GetServerNoticePageInfo(), "korean notices");
}

TEST_F(Auth, ChatUsersAreBlockedOnceAndWithinTheirNation)
{
    // Nation 10 blocks the same account twice and must list it once. It is also the last one
    // selected, so unblocking after the restart applies there and leaves the block of nation 23 in
    // place.
    for (const std::int32_t nation : {23, 10, 10}) {
        BMAuth::Unsaved().selectNationID = nation;
        BMAuth::AddChatUserBlockList({.nationID = nation, .accountID = 7}, true);
    }
    Restart();
    EXPECT_EQ(BMAuth::GetChatUserBlockList().size(), 1u);
    BMAuth::RemoveChatUserBlockList(7, false);
    EXPECT_FALSE(BMAuth::IsBlockedChatUser(7));
    BMAuth::Unsaved().selectNationID = 23;
    EXPECT_TRUE(BMAuth::IsBlockedChatUser(7));
}
