/*
 * Keeps the program's work in one list and runs a phase's share of it when Step gets there,
 * between the engine's own calls. Start hooks run before the updates and again after the late
 * updates, so that objects shown during the frame are set before layout and drawing.
 */
#include "engine/scene/frame.h"

#include "engine/core/hand_over.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/flow/animation.h"
#include "engine/scene/lifecycle.h"
#include "engine/scene/scene.h"

#include <list>

namespace Frame {

namespace {

struct Work {
    Phase phase;
    std::function<void()> action;
};
Managed<std::list<Work>> works;

void Run(Phase phase)
{
    constexpr std::string_view places[] = {"the frame's input", "the frame's sessions", "the frame's popups", "layout",
                                           "drawing"};
    // A list keeps its places when an action adds work, and what is added to the running phase
    // still runs in this pass.
    for (const auto& work : *works)
        if (work.phase == phase)
            Guard(places[ToInt(phase)], work.action);
}

} // namespace

void Add(Phase phase, std::function<void()> action)
{
    works->push_back({phase, std::move(action)});
}

void Step(double realSeconds)
{
    Scene::ReplaceIfAsked();
    Scheduler::BeginFrame(std::max<Micros>(0, ToMicros(realSeconds)));

    Run(Phase::Input);
    HandOver::RunPosted();
    Run(Phase::Sessions);
    Run(Phase::Popups);

    Lifecycle::RunStarts();
    Lifecycle::RunUpdates();
    PublishEveryFrame();

    Scheduler::RunDue(&Animation::StartWaiting);
    Animation::AdvanceAll();
    Lifecycle::RunLateUpdates();

    // What has just been shown is not drawn before it is set.
    Lifecycle::RunStarts();
    Run(Phase::Layout);
    Scheduler::EndFrame();
    Run(Phase::Layout);

    Lifecycle::FreeBuried();
    Run(Phase::Draw);
}

void ShutDown()
{
    // Destroy hooks may create new children, so this repeats until none are left.
    while (!Scene::Root().ChildList().empty())
        Scene::Root().DestroyChildren();
    Owner::Program().EndAll();
    Lifecycle::FreeBuried();
    ResetManagers();
    HandOver::DropPosted();
}

} // namespace Frame
