#include "sample/server/core/handler.h"
#include "sample/server/game/guilds.h"
#include "sample/server/local_servers.h"
#include "support/remote_player.h"
#include "support/world_test.h"

using namespace Server;

namespace {

constexpr double StepSeconds = 0.25;
constexpr double LongestWait = 60;

// Two clients in processes of their own, alone in one guild. Ann is its master.
class TwoInAGuild : public WorldTest {
protected:
    TwoInAGuild()
    {
        ann.Launch();
        bob.Launch();
        servers.Run([this] {
            const auto guild = GuildOf(ann->accountID);
            for (const auto& member : std::vector(guild->vecMember))
                if (IsNeighbour(member->AccountID))
                    RemoveMember(guild, member->AccountID);
        });
    }

    void WaitUntil(const std::function<bool()>& condition, std::source_location place = std::source_location::current())
    {
        for (double seconds = 0; !condition(); seconds += StepSeconds) {
            if (seconds > LongestWait)
                throw std::runtime_error(fmt::format("line {} waits in vain\n{}\n{}", place.line(), ann.Tell(), bob.Tell()));
            ann.Step(StepSeconds);
            bob.Step(StepSeconds);
            Frame::Step(StepSeconds);
        }
    }

    void Press(RemotePlayer& player, std::initializer_list<std::string_view> names,
               std::source_location place = std::source_location::current())
    {
        for (const std::string_view name : names) {
            int pause = 2;
            WaitUntil([&] { return --pause < 0 && !player->isChangingScene && player.Tap(name); }, place);
        }
    }

    LocalServers servers;
    std::uint16_t port = servers.Listen();
    RemotePlayer ann{port}, bob{port};
};

TEST_F(TwoInAGuild, WhoIsAppointedOrExpelledHearsOfItWhereverHeIs)
{
    Press(bob, {"GuildButton", "GuildMemberBtn"});
    Press(ann, {"GuildButton", "GuildMemberBtn", "SuccesBtn", "SelectSubMasterBtn", "Yes"});
    Press(bob, {"Close", "GuildMemberBtn", "SignUpToggle"});
    WaitUntil([&] { return bob.Sees("NobodyObj"); });

    Press(ann, {"SuccesBtn", "RejectMemberBtn", "Yes"});
    Press(bob, {"Confirm"});
    WaitUntil([&] { return bob->scene == SceneType::EMenu && !bob->isChangingScene; });

    Press(ann, {"SignUpToggle"});
    WaitUntil([&] { return ann.Sees("NobodyObj"); });
    Press(bob, {"GuildButton", "SuccessBtn"});
    WaitUntil([&] { return !ann.Sees("NobodyObj"); });
    Press(ann, {"SignUpObj/List/Content/Origin/SuccesBtn"});
    Press(bob, {"Confirm"});
    WaitUntil([&] { return bob->scene == SceneType::EGuildMain; });
    for (const RemotePlayer* player : {&ann, &bob})
        EXPECT_THAT((*player)->errors, testing::IsEmpty());
}

} // namespace
