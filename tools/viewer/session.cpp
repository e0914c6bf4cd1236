/*
 * Turns steps into touches, keys and server events on a Device, and gathers what is found wrong.
 * Play lets the screen open, sends each step through Take, collects the witness's faults, and
 * inspects at the end unless a strip came last. In Take, the steps above LiftFinger return early
 * and leave a held finger and a pending With alone; those below it first end both.
 */
#include "tools/viewer/session.h"

#include "engine/ui/input/simulated_input.h"
#include "framework/inspector/inspector.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/calendar.h"
#include "tools/viewer/device.h"

namespace {

constexpr double SecondsToOpen = 0.5;
constexpr double SecondsToReact = 0.4; // longer than a button rests after a press
constexpr double SecondsBetweenQuickTaps = 0.2;
constexpr int DragFrames = 15;

// Steps count y from the top, the window from the bottom: at a height of 1080, y 100 becomes 980.
// The point of a named control is used as it comes.
Vec2 PointOf(const std::string& target)
{
    if (const auto point = CommandLine::ParsePoint(target))
        return {point->x, Window::Size().y - point->y};
    if (const auto point = SimulatedInput::PointOfNamed(target))
        return *point;
    throw std::runtime_error(fmt::format("\"{}\" can't be touched: it is absent, hidden or covered", target));
}

SceneType SceneNamed(const std::string& name)
{
    if (const auto scene = ParseEnum<SceneType>(name))
        return *scene;
    throw std::runtime_error(fmt::format("there is no SceneType {}", name));
}

} // namespace

void Session::Pass(double seconds)
{
    // Rounded to whole frames: 0.4 s makes 20 frames of 0.02 s but only 1 of 0.3 s, and less than
    // half a frame passes no time.
    for (auto frames = std::llround(seconds / frameSeconds); frames > 0; --frames)
        device.Step(frameSeconds);
}

void Session::AwaitOpening()
{
    Pass(SecondsToOpen);
}

void Session::Play(std::span<const CommandLine::Step> steps)
{
    AwaitOpening();
    for (const CommandLine::Step& step : steps)
        Play(step);
    if (steps.empty() || steps.back().kind != CommandLine::Step::Kind::Strip)
        Inspect();
}

void Session::Play(const CommandLine::Step& step)
{
    Take(step);
    // isTwofold outlives its press through waits and other steps that return early in Take, so
    // faults stay untold until a step gets past LiftFinger again.
    for (const std::string& fault : device.witness.TakeFaults())
        if (!isTwofold)
            Tell(fault);
}

void Session::Take(const CommandLine::Step& step)
{
    using enum CommandLine::Step::Kind;
    if (step.kind == Wait)
        return Pass(step.seconds);
    if (step.kind == Out)
        return WriteOut(step.text);
    if (step.kind == Strip)
        return WriteStrip(step);

    if (step.kind == Frames)
        return void(frameSeconds = step.seconds);
    if (step.kind == Cut)
        return device.Servers().CutLinks();
    if (step.kind == Late)
        return device.Servers().DelayReplies(step.seconds);
    if (step.kind == Refusal)
        return device.RefuseNext();
    if (step.kind == Days)
        return device.Servers().Run([&] { Server::Advance(TimeSpan::FromDays(step.count)); });
    if (step.kind == Background)
        return device.StayInBackground(step.seconds);
    if (step.kind == Missing)
        return device.LoseNextScreen();
    if (step.kind == SignIn)
        return device.SignIn();
    if (step.kind == Compare)
        return CompareStore();

    // Release has no case below, since this call is all that it needs.
    LiftFinger();
    // The text of With lasts for one step that gets here: With A, then Press B is twofold; With A,
    // then Press A is not, nor is Press B after a Go in between.
    const std::string other = std::exchange(joining, step.kind == With ? step.text : "");
    isTwofold = step.kind == Press && !other.empty() && other != step.text;
    switch (step.kind) {
    case Press:
        SimulatedInput::Aim();
        Tap(PointOf(step.text));
        break;
    case Row: TapRow(PointOf(step.text), step.count); break;
    // Returns before Pass, so that the next press falls in the same frame.
    case With: return Tap(PointOf(step.text));
    case Go: BMScene::LoadScene(SceneNamed(step.text)); break;
    case Hold:
        held = PointOf(step.text);
        device.witness.Look(*held);
        SimulatedInput::Down(*held);
        break;
    case DragBy: Drag(PointOf(step.text), {step.way.x, -step.way.y}); break;
    case Type: SimulatedInput::Type(step.text); break;
    case Back: SimulatedInput::PressKey(Key::Escape); break;
    default: break;
    }
    // Without this, the strip's first picture would come 0.4 s after the touch.
    if (!step.isBeforeStrip)
        Pass(SecondsToReact);
}

void Session::Tap(Vec2 point)
{
    device.witness.Look(point);
    SimulatedInput::Tap(point);
}

// The first one follows on the touch before, as of a hand that knows the way.
void Session::TapRow(Vec2 point, int count)
{
    for (int tap = 0; tap < count; ++tap) {
        if (tap > 0)
            Pass(SecondsBetweenQuickTaps);
        device.witness.LookAgain(point);
        SimulatedInput::Tap(point);
    }
}

void Session::Drag(Vec2 from, Vec2 way)
{
    device.witness.Look(from);
    SimulatedInput::Down(from);
    // Equal parts, one to a frame: a way of 300 moves by 20 each time, and the last move reaches
    // the end before the finger lifts.
    for (int frame = 1; frame <= DragFrames; ++frame) {
        SimulatedInput::Move(from + way * float(frame) / DragFrames);
        device.Step(frameSeconds);
    }
    SimulatedInput::Up(from + way);
}

void Session::LiftFinger()
{
    // Emptied as it is read, so that a second call lifts nothing.
    if (const auto point = std::exchange(held, std::nullopt))
        SimulatedInput::Up(*point);
}

void Session::WriteOut(const std::string& file)
{
    const std::size_t count = Inspect();
    if (sheets)
        (*sheets)[file].Add(TakePicture(), count > 0 ? fmt::format("{} ({} to mend)", name, count) : name, count > 0);
    else
        WritePicture(TakePicture(), file);
}

void Session::WriteStrip(const CommandLine::Step& step)
{
    Sheet own;
    Sheet& strip = sheets ? (*sheets)[step.text] : own;
    for (int frame = 0; frame < step.count; ++frame) {
        strip.Add(TakePicture(), fmt::format("{} {:.2f} s", name, frame * step.seconds));
        Pass(step.seconds);
    }
    // With shared sheets `own` has stayed empty, and this writes no file.
    own.Write(step.text);
}

std::size_t Session::Inspect()
{
    const auto found = Inspector::Look();
    for (const Inspector::Finding& finding : found)
        Tell("inspector: " + finding.ToString());
    // Counts findings that were told before as well, so that a picture's caption has its full
    // number.
    return found.size();
}

void Session::CompareStore()
{
    for (const std::string& difference : device.CompareStore())
        Tell("the store differs from the account: " + difference);
}

void Session::Tell(const std::string& finding)
{
    if (findings.insert(finding).second)
        fmt::print(stderr, "{}: {}\n", name, finding);
}
