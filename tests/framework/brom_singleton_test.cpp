/*
 * Checks that a second thread, started while the first goes on, gets the same BromSingleton
 * instance as its caller.
 */
#include "framework/brom_singleton.h"

#include <gtest/gtest.h>

#include <future>

namespace {

class Only : public Brom::Tools::BromSingleton<Only> {
    friend BromSingleton;
    Only() = default;
};

TEST(Singletons, EveryThreadGetsTheSameInstance)
{
    auto fromThread = std::async(std::launch::async, [] { return &Only::instance(); });
    const Only* own = &Only::instance();
    EXPECT_EQ(fromThread.get(), own);
}

} // namespace
