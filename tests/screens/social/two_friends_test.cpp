/*
 * Two live clients, ann and bob, carry one friend request from the search to its acceptance. After
 * the search and the answer, the test waits until the other client's screen shows the result.
 */
#include "support/live_match_test.h"

namespace {

using TwoFriends = LiveMatchTest;

TEST_F(TwoFriends, EachSeesAtOnceWhatTheOtherAsksAndAnswers)
{
    const auto nameOf = [](const RemotePlayer& player) { return fmt::format("Hero#{}", player->accountID); };
    for (const char* button : {"FriendUI", "TapApplyBtn"})
        Press(bob, button);
    for (const char* button : {"FriendUI", "TapFindBtn", "SearchInputField"})
        Press(ann, button);
    ann.Type(nameOf(bob));
    Press(ann, "Search");
    // "Listed: 10" begins with "Listed: 1", so the second condition tells one hit from ten.
    PlayUntil([&] { return ann.Reads("Listed: 1") && !ann.Reads("Listed: 10"); }); // these were only suggested
    Press(ann, "FindBtn");
    PlayUntil([&] { return bob.Reads(nameOf(ann)); });

    Press(ann, "TapFriendsBtn");
    Press(bob, "AcceptYesBtn");
    PlayUntil([&] { return ann.Reads(nameOf(bob)); });
    for (const RemotePlayer* player : {&ann, &bob})
        EXPECT_THAT((*player)->errors, testing::IsEmpty());
}

} // namespace
