/*
 * Lets a simulated world live and passes when LetWorldLive has nothing to report.
 */
#include "support/world_test.h"
#include "tools/bots/lived_world.h"

using testing::IsEmpty;

namespace {

using LivedWorldTest = WorldTest;

TEST_F(LivedWorldTest, NobodyIsLockedOutHoweverItHasLived)
{
    EXPECT_THAT(LetWorldLive(1, 8), IsEmpty());
}

} // namespace
