/*
 * Covers how a player comes into a guild, runs it and leaves it, on the list of guilds and in the
 * popups for members, texts and settings. The player starts as master of a guild, so tests about
 * founding, applying or being invited first withdraw and go to the list. Other people act through
 * jobs on the server that change a record and, where the test wants the client to know, send the
 * notice as well. Results are read from the client's Guild() and Own() records, and many tests end
 * by comparing the store with the server's account.
 */
#include "base/enums/modes/join_type.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/social/guild.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/guild_members.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guilds.h"
#include "screens/guild_members/guild_list_create_guild_ui.h"
#include "screens/guild_members/guild_member_rows.h"
#include "server/notices.h"
#include "support/game_test.h"
#include "support/remote_player.h"

using namespace Server;
using testing::Contains, testing::Each, testing::ElementsAre, testing::IsEmpty, testing::Not, testing::SizeIs;
using enum GuildRank;

namespace {

// A veteran, who is master of a guild of neighbours.
class GuildMembers : public GameTest {
protected:
    static const BRGuild& Guild() { return *BMUserInfo::State().GuildInfo; }
    // Kept apart from the guild's list of members. Its GuildUID is also set by a mere application,
    // and is -1 when there is neither guild nor application.
    static const BRGuildMember& Own() { return *BMUserInfo::State().GuildMember; }
    // Replaces the whole text, so an empty one clears the field.
    static void Type(std::string_view field, std::string_view text) { Named(field)->Get<InputField>()->SetText(text); }

    // Also lets the screen see that the player has come into a guild, or has left it.
    void Look()
    {
        Pass(0.6);
        Settle();
    }

    void Open(EPopupboxType popup, const Ref<PopupBoxArg>& arg = PopupBoxArg::empty)
    {
        // The guild's record is fetched and has arrived before the popup is built, so that its
        // rows show the server's present members and applicants.
        GameServer::GetGuildInfoReq();
        Settle();
        BMPopupBox::ShowPopupBoxAs(popup, arg);
        Settle();
    }

    // The guild loses its master, and the player looks for another.
    void LeaveForTheList()
    {
        GameServer::WithdrawGuildReq();
        // The reply is awaited before the scene changes, so that the list opens for a player who
        // has no guild any more.
        Settle();
        Go(SceneType::EGuildList);
    }

    // A guild of another player, who answers only when the test does it for him.
    std::int64_t OthersGuild(JoinType type)
    {
        std::int64_t uid = -1;
        servers.Run([&] {
            const auto guild = FoundGuild({.Name = "Quiet Ones", .JoinType = ToInt(type)});
            // The master is a fresh account that no client plays. Each call founds another guild
            // of the same name, so two calls give two hits for one search.
            AddMember(guild, CreateAccount(PlayerKind::New), GUILD_MASTER);
            uid = guild->UID;
        });
        return uid;
    }

    template<class Row> static Link<SceneObject> RowOf(std::string_view name)
    {
        // Row may be any kind of item whose info has a NickName. Without a match the link is
        // empty, which tests use to see that somebody is gone; PressIn needs a row that exists.
        for (const auto& row : Scene::Root().GetAllBelow<Row>(SceneObject::Search::ShownOnly))
            if (row->info->NickName == name)
                return row->Object();
        return nullptr;
    }

    // An option of the list that unfolds.
    void Choose(std::size_t option)
    {
        // Takes the first dropdown shown and opens it before reaching for its options. They count
        // from 0, so Choose(1) takes the second, and the index isn't checked.
        const auto dropdown = Scene::Root().GetBelow<Dropdown>(SceneObject::Search::ShownOnly);
        dropdown->Open();
        dropdown->Object()->FindBelow("Content")->ChildList()[option]->Get<Toggle>()->Press();
        Settle();
    }

    // Presses a button of that member's row.
    void PressIn(const Link<SceneObject>& row, std::string_view button)
    {
        // Many rows have buttons of the same name. Searching below the row finds the right one,
        // and the button is pressed directly, not by a tap at a point on the screen.
        row->FindBelow(button)->Get<Button>()->Press();
        Settle();
    }

    static std::string FirstWith(GuildRank rank)
    {
        // Needs at least one member of that rank. The name is handed out as a copy, so it stays
        // good when the list of members is replaced.
        return FindBy(Guild().vecMember, &BRGuildMember::MemberState, ToInt(rank))->NickName;
    }
};

TEST_F(GuildMembers, AGuildIsFoundedOnceAndOpensItsHall)
{
    LeaveForTheList();
    const std::int64_t gold = BMUserInfo::GetResourceValue(ResourceType::Gold);
    Press("CreateGuildToggle");
    // Empties the list of requests, so that the check after the loop sees only what the three
    // names sent. A space, a hyphen and an underscore must each be stopped on the client, before
    // the server is asked.
    TakeRequests();
    for (const std::string_view name : {"Night Owls", "Night-Owls", "Night_Owls"}) {
        Type("GuildNameInputField", name);
        Press("CreateBtn");
        Pass(2); // the notice goes
    }
    EXPECT_THAT(TakeRequests(), IsEmpty());

    Type("GuildNameInputField", "NightOwls");
    Press("GuildTypeCloseToggle");
    Press("GuildMarkColorObj");
    const auto form = Scene::Root().GetBelow<GuildListCreateGuildUI>();
    form->guildColorIndex.Set(5);
    form->SelectGuildMark(3); // counts while the carousel is still on its way
    Press("CreateBtn");
    // Gives the screen time to see that the player is in a guild now and to ask for the Confirm
    // pressed next.
    Look();
    Press("Confirm");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EGuildMain);
    EXPECT_EQ(Guild().Name, "NightOwls");
    // Mark 3 and colour 5 as set on the form, and 1 for the closed guild chosen by the toggle.
    EXPECT_EQ(std::tuple(Guild().MarkFlag, Guild().MarkColorIndex, Guild().JoinType), std::tuple(3, 5, 1));
    EXPECT_TRUE(Own().IsGuildMaster());
    EXPECT_EQ(BMUserInfo::GetResourceValue(ResourceType::Gold), gold - 20'000);
    ExpectStoreMatchesAccount();

    // Sent directly by a player who has a guild by now. The server must refuse it and take no
    // second 20,000.
    GameServer::CreateGuildReq(BMUserInfo::State().GuildInfo);
    Settle();
    EXPECT_NE(TakeRefusal(), 0);
    EXPECT_EQ(BMUserInfo::GetResourceValue(ResourceType::Gold), gold - 20'000);
}

TEST_F(GuildMembers, AnApplicationCanBeWithdrawnEndsAfterADayAndIsAnsweredWhileThePlayerWaits)
{
    const std::int64_t uid = OthersGuild(JoinType::guildOpenTypeClose);
    LeaveForTheList();
    // Part of the name in small letters is enough: "quiet" finds "Quiet Ones".
    const auto search = [this] {
        Type("FindGuildNameInput", "quiet");
        Press("FindBtn");
        Pass(3);
    };
    search();
    ASSERT_THAT(BMUserInfo::State().FindGuild, SizeIs(1));
    Press("SuccessBtn");
    // The guild is closed, so this is only an application, but GuildUID names the guild already.
    // Withdrawing it sets -1 again.
    EXPECT_EQ(Own().GuildUID, uid);
    ExpectStoreMatchesAccount();
    Press("CancleBtn");
    EXPECT_EQ(Own().GuildUID, -1);
    Press("SuccessBtn");
    // One hour more than the day an application lasts.
    Advance(TimeSpan::FromHours(25));
    EXPECT_EQ(Own().GuildUID, -1);

    search();
    Press("SuccessBtn");
    // The master's part is played here: the applicant's record becomes a member's, and the notice
    // reaches the player while he still looks at the list.
    OnServer([&] {
        const auto member = MemberOf(*Find<BRGuild>(uid), AccountID());
        member->MemberState = ToInt(GUILD_MEMBER);
        Tell(AccountID()).GuildMemberInfoUpdateNot(member);
    });
    Look();
    // The first fetch of the guild's record fails. The way into the hall must not be lost with it,
    // so the screen offers Confirm a second time.
    RefuseNext("GetGuildInfoReq");
    Press("Confirm");
    Look();
    Press("Confirm");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EGuildMain);
    ExpectStoreMatchesAccount();
}

TEST_F(GuildMembers, WhoAppliesElsewhereWithdrawsNothingMeanwhile)
{
    // Two guilds are needed so that a second one can still be applied to while the first
    // application stands.
    for (int guild = 0; guild < 2; ++guild)
        OthersGuild(JoinType::guildOpenTypeClose);
    LeaveForTheList();
    Type("FindGuildNameInput", "quiet");
    Press("FindBtn");
    Pass(3);
    Press("SuccessBtn");
    servers.DelayReplies(1);
    // The first row has its application already, so this press goes to the other guild, and its
    // reply is a second away. If the withdrawal pressed next were sent too, it would arrive after
    // the new application and leave the player with none, a GuildUID of -1.
    Press("SuccessBtn");
    Press("CancleBtn");
    Pass(1);
    Settle();
    EXPECT_NE(Own().GuildUID, -1);
}

TEST_F(GuildMembers, TheSettingsStayOpenUntilTheyAreStored)
{
    Open("PopupBoxGuildSetting"_popup);
    // Holds the reply back for a second, so that the tap and the back key below fall between
    // sending the settings and storing them.
    servers.DelayReplies(1);
    Press("GuildTypeCloseToggle");
    Press("ChangeGuildSettingBtn");
    EXPECT_FALSE(SimulatedInput::TapNamed("GuildTypeOpenToggle")) << "what is changed now would be lost";
    PressBack();
    EXPECT_TRUE(IsOpen("PopupBoxGuildSetting"_popup)) << "opened again, it would undo this change with the next";
    Pass(1);
    Settle();
    EXPECT_FALSE(IsOpen("PopupBoxGuildSetting"_popup));
    EXPECT_EQ(Guild().JoinType, ToInt(JoinType::guildOpenTypeClose));
}

TEST_F(GuildMembers, WhoIsLetInWhileHeIsElsewhereOrAwayLearnsOfHisGuild)
{
    const std::int64_t uid = OthersGuild(JoinType::guildOpenTypeClose);
    Go(SceneType::EMenu);
    // The chat stays open through both rounds, so its guild toggle has to follow each change
    // without being built anew by the test.
    Press("OpenChat");
    for (const bool isAway : {false, true}) {
        // The first round leaves the player's own guild, the second the one that let him in during
        // the first.
        GameServer::WithdrawGuildReq();
        Settle();
        EXPECT_FALSE(Named("GuildChatBtn")->Get<Toggle>()->IsUsable());
        OnServer([&] {
            const auto own = AddMember(Find<BRGuild>(uid), AccountID(), GUILD_MEMBER);
            // One who is there gets the notice. One who is away gets none, and learns of his guild
            // from the records of the new login.
            if (!isAway)
                Tell(AccountID()).GuildMemberInfoUpdateNot(own);
        });
        if (isAway)
            Session().LogInAnew();
        Settle();
        EXPECT_EQ(Guild().Name, "Quiet Ones");
        EXPECT_TRUE(Named("GuildChatBtn")->Get<Toggle>()->IsUsable());
    }
}

TEST_F(GuildMembers, GuildsAreFoundByNameAndByALongNumber)
{
    // A hidden guild: a search by name must not give it away, while its number finds it.
    const std::int64_t hidden = OthersGuild(JoinType::guildOpenTypeHide);
    LeaveForTheList();
    const auto found = [this](const char* field, const std::string& text) {
        Type(field, text);
        Press("FindBtn");
        Pass(3);
        return BMUserInfo::State().FindGuild.size();
    };
    // These three are listed before any search, so the 0 after the first one shows that a result
    // replaces them.
    EXPECT_EQ(BMUserInfo::State().FindGuild.size(), 3u);
    EXPECT_EQ(found("FindGuildNameInput", "quiet"), 0u);
    EXPECT_TRUE(Named("NothingFoundObj")->IsShown());
    Press("ResetBtn");
    EXPECT_FALSE(Named("NothingFoundObj")->IsShown());
    // Turns the search from names to numbers, which has an input field of its own.
    Choose(1);
    EXPECT_EQ(found("FindGuildGuidInput", "no number"), 0u);
    // The number has 64 bits and has to come through whole from the text field to the server. Text
    // that is no number just finds nothing.
    EXPECT_EQ(found("FindGuildGuidInput", std::to_string(hidden)), 1u);
}

TEST_F(GuildMembers, InvitationsAreDeclinedAndAccepted)
{
    LeaveForTheList();
    Press("InviteGuildToggle");
    ASSERT_THAT(BMUserInfo::State().InviteGuild, SizeIs(2));
    Press("CancleBtn");
    ASSERT_THAT(BMUserInfo::State().InviteGuild, SizeIs(1));
    // Read before the press, because accepting may change the list of invitations.
    const std::int64_t uid = BMUserInfo::State().InviteGuild.front()->UID;
    Press("SuccessBtn");
    EXPECT_EQ(Own().GuildUID, uid);
    EXPECT_EQ(Own().MemberState, ToInt(GUILD_MEMBER));
    ExpectStoreMatchesAccount();
}

TEST_F(GuildMembers, AnInvitationFromADissolvedGuildGoesWhenItIsAccepted)
{
    LeaveForTheList();
    Press("InviteGuildToggle");
    const std::int64_t uid = BMUserInfo::State().InviteGuild.front()->UID;
    // The guild is erased without a notice, so the invitation is still on the screen when it is
    // pressed. Of the two invitations only this one may go.
    servers.Run([uid] { Erase<BRGuild>(uid); });
    Press("SuccessBtn");
    EXPECT_THAT(ShownTexts(), Contains("This guild has been disbanded."));
    EXPECT_THAT(BMUserInfo::State().InviteGuild, SizeIs(1));
}

TEST_F(GuildMembers, AMemberWhoLeavesGoesFromTheListThatIsOpen)
{
    Open("PopupBoxManageGuildMember"_popup);
    const std::string name = FirstWith(GUILD_MEMBER);
    // Selects the member, so that the panel with the actions is open on somebody who is about to
    // leave.
    PressIn(RowOf<GuildMemberScrollViewItem>(name), "SuccesBtn");
    OnServer([&] {
        const auto guild = OwnGuild();
        const std::int32_t id = FindBy(guild->vecMember, &BRGuildMember::NickName, name)->AccountID;
        const auto left = RemoveMember(guild, id);
        // Two notices, as one tells who has left and the other brings the guild's new record. The
        // row has to go, and so does the panel, which would otherwise act on a person who isn't
        // there.
        Tell(AccountID()).GuildMemberInfoDelNot(left);
        Tell(AccountID()).GuildInfoUpdateNot(PublicRecord(*guild));
    });
    Settle();
    EXPECT_FALSE(RowOf<GuildMemberScrollViewItem>(name));
    EXPECT_FALSE(IsShown("ManageObj"));
}

TEST_F(GuildMembers, TheMasterAppointsDismissesExpelsAndHandsOver)
{
    Open("PopupBoxManageGuildMember"_popup);
    // Selects the member's row, picks the action, confirms it and gives back the state the client
    // then holds for that name. The lookup needs the name to be in the list still. That is true
    // even after an expulsion: the entry stays with GUILD_LEAVE, while the count and the rows
    // leave it out.
    const auto act = [this](const std::string& name, std::string_view action) {
        PressIn(RowOf<GuildMemberScrollViewItem>(name), "SuccesBtn");
        PressIn(Named("ManageObj"), action);
        Press("Yes");
        Pass(2);
        return FindBy(Guild().vecMember, &BRGuildMember::NickName, name)->MemberState;
    };
    const std::string member = FirstWith(GUILD_MEMBER);
    EXPECT_EQ(act(member, "SelectSubMasterBtn"), ToInt(GUILD_SUBMASTER));
    EXPECT_EQ(act(member, "UnselectSubMasterBtn"), ToInt(GUILD_MEMBER));
    const std::int32_t before = Guild().MemberCount;
    EXPECT_EQ(act(member, "RejectMemberBtn"), ToInt(GUILD_LEAVE));
    EXPECT_EQ(Guild().MemberCount, before - 1);
    EXPECT_FALSE(RowOf<GuildMemberScrollViewItem>(member));

    const std::string next = FirstWith(GUILD_MEMBER);
    EXPECT_EQ(act(next, "ChangeGuildMasterBtn"), ToInt(GUILD_MASTER));
    // Handing over makes the player a plain member in the same step, and the popup closes because
    // he has nothing to manage any more.
    EXPECT_EQ(Own().MemberState, ToInt(GUILD_MEMBER));
    EXPECT_FALSE(BMPopupBox::CheckPopupBox("PopupBoxManageGuildMember"_popup));
    ExpectStoreMatchesAccount();

    for (const auto rank : {GUILD_MASTER, GUILD_LEAVE}) {
        // Sent directly, since the popup is closed. The target is the new master, and neither
        // naming him master again nor expelling him may be allowed to a plain member.
        GameServer::ChangeGuildMemberStateReq(Guild().GetGuildMaster()->AccountID, ToInt(rank));
        Settle();
        EXPECT_NE(TakeRefusal(), 0) << "a plain member rules over the master";
    }
}

TEST_F(GuildMembers, ApplicantsAreTakenInOrTurnedAwayAndAPlayerIsInvited)
{
    Open("PopupBoxManageGuildMember"_popup);
    Press("SignUpToggle");
    const std::int32_t before = Guild().MemberCount;
    // Looked up anew each time, because an answer takes its row away and the next applicant
    // becomes the first one. The link is empty when nobody is waiting.
    const auto applicant = [] { return Scene::Root().GetBelow<GuildSignupUserScrollViewItem>(SceneObject::Search::ShownOnly); };
    PressIn(applicant()->Object(), "SuccesBtn");
    EXPECT_EQ(Guild().MemberCount, before + 1);
    PressIn(applicant()->Object(), "CancleBtn");
    EXPECT_FALSE(applicant());
    EXPECT_TRUE(Named("NobodyObj")->IsShown());

    Press("InviteToggle");
    std::string free;
    OnServer([&] {
        // Finds a neighbour who belongs to no guild; the last one found is kept. One who had a
        // guild couldn't be invited into this one.
        for (const std::int32_t id : NeighbourIDs())
            if (!GuildOf(id))
                free = Find<Card>(id)->NickName;
    });
    Type("NickInputField", free);
    Press("InviteBtn");
    // One is the applicant taken in, the other the neighbour, who joins as soon as he is invited.
    // The applicant turned away adds nothing.
    EXPECT_EQ(Guild().MemberCount, before + 2);
    Pass(2); // the notice goes
    Type("NickInputField", "");
    Press("InviteBtn");
    EXPECT_NE(TakeRefusal(), 0);
    Press("Confirm");
    Press("MemberToggle");
    EXPECT_TRUE(FindBy(Guild().vecMember, &BRGuildMember::NickName, free));
    ExpectStoreMatchesAccount();
}

TEST_F(GuildMembers, NewsUnderTheFingerLoseNoAnswerToAnApplicant)
{
    Open("PopupBoxManageGuildMember"_popup);
    Press("SignUpToggle");
    const std::int32_t before = Guild().MemberCount;
    // The point is noted before the finger goes down, so that the release comes at the same place
    // even if the list is built anew in between.
    const auto accept = SimulatedInput::PointOfNamed("SuccesBtn");
    ASSERT_TRUE(accept);
    SimulatedInput::Down(*accept);
    // A fresh record arrives between touch and release. The applicant must still be taken in, and
    // only once.
    GameServer::GetGuildInfoReq();
    Settle();
    SimulatedInput::Up(*accept);
    Settle();
    EXPECT_EQ(Guild().MemberCount, before + 1);
}

TEST_F(GuildMembers, MembersStandInTheChosenOrderAndEqualsByOffice)
{
    Open("PopupBoxManageGuildMember"_popup);
    const auto list = Scene::Root().GetBelow<GuildMemberScrollView>();
    const auto isInOrder = [&](auto worth) {
        // Compares pairs. The worth is negated so that the highest comes first, and between equals
        // the smaller MemberState goes ahead. With 7 and 7 the office decides, with 7 and 5 it
        // doesn't matter.
        return std::ranges::is_sorted(list->item, {},
                                      [&](const auto& row) { return std::pair(-worth(*row->info), row->info->MemberState); });
    };
    // A worth of 0 for all leaves only the office to sort by, which is the order before anything
    // is chosen.
    EXPECT_TRUE(isInOrder([](const auto&) { return 0; }));
    Choose(1);
    EXPECT_TRUE(isInOrder([](const auto& member) { return member.UserRank; }));
    for (const auto& member : Guild().vecMember)
        member->Contribution = member->UserRank % 2;
    Choose(2);
    EXPECT_TRUE(isInOrder([](const auto& member) { return member.Contribution; }));
    Choose(3);
    EXPECT_TRUE(isInOrder([](const auto& member) { return member.tmLastLogIn.Ticks(); }));
}

TEST_F(GuildMembers, TextsAndSettingsAreSentAsShown)
{
    const auto notice = Ref<PBGuildChangeText>::Make();
    // Chooses the guild's text. The argument without it, used further down, edits the player's own
    // comment.
    notice->guildmasterComment = true;
    Open("PopupboxGuildChangeText"_popup, notice);
    const std::string before = Guild().Comment;
    Press("SendBtn");
    EXPECT_EQ(Guild().Comment, before) << "an untouched text stays";

    Open("PopupboxGuildChangeText"_popup, Ref<PBGuildChangeText>::Make());
    Type("InputFiled", "<b>Hello</b>");
    Press("SendBtn");
    // What looks like markup has to arrive just as it was typed.
    EXPECT_EQ(Own().Comment, "<b>Hello</b>");

    const auto terms = [] {
        return std::tuple(Guild().MarkFlag, Guild().MarkColorIndex, Guild().JoinType, Guild().JoinRank, Guild().Name);
    };
    const auto kept = terms();
    Open("PopupBoxGuildSetting"_popup);
    // Sends the settings untouched. A popup that filled in its own defaults would change one of
    // the terms here.
    Press("ChangeGuildSettingBtn");
    EXPECT_EQ(terms(), kept);
    Open("PopupBoxGuildSetting"_popup);
    Pass(1);
    // Only the introduction is changed, so the mark, the colour, the ways to join and the name
    // must go back to the server as they were.
    Type("GuildDescInputField", "Come in.");
    Press("ChangeGuildSettingBtn");
    EXPECT_EQ(terms(), kept);
    EXPECT_EQ(Guild().Introduction, "Come in.");
    ExpectStoreMatchesAccount();
}

TEST_F(GuildMembers, WhoLeavesHandsOnHisOfficeAndTheLastOneEndsTheGuild)
{
    Open("PopupBoxManageGuildMember"_popup);
    Press("LeaveToggle");
    Press("LeaveFirstBtn");
    // Backs out of the first attempt: the button that really leaves is gone, and the question has
    // to be opened again.
    Press("ConfirmBtn");
    EXPECT_FALSE(Named("LeaveBtn")->IsShown());
    Press("LeaveFirstBtn");
    const std::int64_t uid = Guild().UID;
    // Buffs must be there beforehand, or finding none after leaving would prove nothing.
    ASSERT_THAT(BMUserInfo::GetBuyGuildBuffList(), Not(IsEmpty()));
    Press("LeaveBtn");
    EXPECT_EQ(Own().GuildUID, -1);
    // The guild's record is emptied along with the membership, which is why its UID was noted
    // before.
    EXPECT_EQ(Guild().UID, -1);
    EXPECT_THAT(BMUserInfo::GetBuyGuildBuffList(), IsEmpty());
    ExpectStoreMatchesAccount();
    servers.Run([&] {
        const auto guild = Find<BRGuild>(uid);
        // On the server the guild lives on with another master, and its stored count agrees with
        // the members it really has.
        ASSERT_TRUE(guild->GetGuildMaster());
        EXPECT_EQ(guild->MemberCount, CountOf(MembersOf(*guild)));
    });

    const std::int64_t lonely = OthersGuild(JoinType::guildOpenTypeOpen);
    OnServer([&] {
        const auto guild = Find<BRGuild>(lonely);
        // Puts the player in the only member's place, so that he is master and alone. When he
        // withdraws, nobody is left to take the office and the guild must be gone from the server.
        RemoveMember(guild, guild->GetGuildMaster()->AccountID);
        AddMember(guild, AccountID(), GUILD_MASTER);
    });
    GameServer::WithdrawGuildReq();
    Settle();
    servers.Run([&] { EXPECT_FALSE(Find<BRGuild>(lonely)); });
}

} // namespace
