/*
 * Collects the examples that the Popups and Scenes constructors hand over, one list per kind, and
 * looks them up by type. Lookups return copies in the order of registration and fall back to a
 * do-nothing example.
 */
#include "sample/server/examples/examples.h"

#include "engine/scene/frame.h"

namespace Examples {

namespace {

template<class Example> std::vector<Example>& All()
{
    // A local static is made on first use, so namespace-level Popups and Scenes objects in other
    // source files can register in whatever order they are constructed.
    static std::vector<Example> examples;
    return examples;
}

template<class Example> std::vector<Example> AllOr(const Example& plain)
{
    std::vector<Example> found;
    std::ranges::copy_if(All<Example>(), std::back_inserter(found), [&](const Example& one) { return one.type == plain.type; });
    // The plain example stands in only when nothing matches; a type that has just named variants
    // does not get it as well.
    if (found.empty())
        found.push_back(plain);
    return found;
}

} // namespace

Popups::Popups(std::initializer_list<PopupExample> examples)
{
    std::ranges::copy(examples, std::back_inserter(All<PopupExample>()));
}

Scenes::Scenes(std::initializer_list<SceneExample> examples)
{
    std::ranges::copy(examples, std::back_inserter(All<SceneExample>()));
}

std::vector<PopupExample> Of(EPopupboxType type)
{
    return AllOr(PopupExample{type, [] { return PopupBoxArg::empty; }});
}

std::vector<SceneExample> Of(SceneType type)
{
    return AllOr(SceneExample{type, [] {}});
}

void AwaitReplies()
{
    // The count is fixed and no reply is checked for, so a caller must send its requests before
    // this wait.
    constexpr int FramesForAnExchange = 8;
    for (int frame = 0; frame < FramesForAnExchange; ++frame)
        Frame::Step(0);
}

Ref<BRResourceInfo> Amount(ResourceType type, std::int64_t amount, std::int32_t id)
{
    // The record takes the id before the amount, the reverse of this function's parameters.
    return Ref<BRResourceInfo>::Make(type, id, -1, amount);
}

std::vector<Ref<BRResourceInfo>> Materials()
{
    using enum ResourceType;
    return {Amount(Gold, 24'000), Amount(LvUpMet, 1'150), Amount(TierUpMet, 40), Amount(Item, 1, 10104),
            Amount(UnitPieces, 10, 2)};
}

} // namespace Examples
