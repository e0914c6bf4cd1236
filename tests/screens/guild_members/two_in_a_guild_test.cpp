/*
 * Plays two clients of one guild side by side and checks that what one of them does reaches the
 * other's screen. The constructor first removes the neighbours on the server, so that only these
 * two are left to change what is shown. In the test, presses on one screen alternate with
 * PlayUntil, which waits until the effect can be seen on the other.
 */
#include "sample/server/core/handler.h"
#include "sample/server/game/guilds.h"
#include "support/live_match_test.h"

using namespace Server;

namespace {

// Two players alone in one guild. Ann is its master.
class TwoInAGuild : public LiveMatchTest {
protected:
    TwoInAGuild()
    {
        servers.Run([this] {
            const auto guild = GuildOf(ann->accountID);
            // Walks over a copy, so that RemoveMember can change vecMember during the loop.
            for (const auto& member : std::vector(guild->vecMember))
                if (IsNeighbour(member->AccountID))
                    RemoveMember(guild, member->AccountID);
        });
    }

    // The default place is taken where PressAll is called, so Press is handed the test's own line.
    void PressAll(RemotePlayer& player, std::initializer_list<std::string_view> names,
                  std::source_location place = std::source_location::current())
    {
        for (const std::string_view name : names)
            Press(player, name, place);
    }
};

TEST_F(TwoInAGuild, WhoIsAppointedOrExpelledHearsOfItWhereverHeIs)
{
    PressAll(bob, {"GuildButton", "GuildMemberBtn"});
    PressAll(ann, {"GuildButton", "GuildMemberBtn", "SuccesBtn", "SelectSubMasterBtn", "Yes"});
    PlayUntil([&] { return bob.Sees("GuildSettingBtn"); }); // he has heard of it
    PressAll(bob, {"Close", "GuildMemberBtn", "SignUpToggle"});
    PlayUntil([&] { return bob.Sees("NobodyObj"); });

    PressAll(ann, {"SuccesBtn", "RejectMemberBtn", "Yes"});
    PressAll(bob, {"Confirm"});
    PlayUntil([&] { return bob->scene == SceneType::EMenu && !bob->isChangingScene; });

    PressAll(ann, {"SignUpToggle"});
    PlayUntil([&] { return ann.Sees("NobodyObj"); });
    PressAll(bob, {"GuildButton", "SuccessBtn"});
    PlayUntil([&] { return !ann.Sees("NobodyObj"); });
    PressAll(ann, {"SignUpObj/List/Content/Origin/CancleBtn"});
    // Both sides must have seen the rejection before he applies again.
    PlayUntil([&] { return ann.Sees("NobodyObj") && !bob.Sees("CancleBtn"); });
    PressAll(bob, {"SuccessBtn"});
    PressAll(ann, {"SignUpObj/List/Content/Origin/SuccesBtn"});
    PressAll(bob, {"Confirm"});
    PlayUntil([&] { return bob->scene == SceneType::EGuildMain; });
    for (const RemotePlayer* player : {&ann, &bob})
        EXPECT_THAT((*player)->errors, testing::IsEmpty());
}

} // namespace
