/*
 * Moves values over time, singly or as steps on a shared line of time. The handles set options on
 * an animation or steer it; the Animation base drives it and calls back into Begin, Run, Show and
 * Release here. A value animation reads its start when it begins and writes a blend of start and
 * end at each Show. A sequence passes its own time on to its steps, less the moment at which each
 * was inserted. Value animations with a target also meet in one shared table, through which a
 * beginning one silences older ones on the same property, and through which KillAllOn finds them.
 */
#include "engine/flow/tween.h"

#include "engine/core/managed.h"
#include "engine/flow/animation.h"

#include <unordered_map>

namespace {

class ValueAnimation;

// The living tweens of each target. Tweens that outlast a reset share it, so that they can still sign off.
using ByTarget = std::unordered_multimap<const Owner*, ValueAnimation*>;
struct State {
    Ref<ByTarget> byTarget = Ref<ByTarget>::Make();
};
Managed<State> state;

// After the swap a is the shorter name. "position" matches "position.x" because the character
// after the prefix is a dot; "pos" does not match "position", nor "position.x" "position.y". An
// empty name matches nothing, not even another empty one.
bool IsSameProperty(std::string_view a, std::string_view b)
{
    if (a.size() > b.size())
        std::swap(a, b);
    return !a.empty() && b.starts_with(a) && (a.size() == b.size() || b[a.size()] == '.');
}

TweenValue Sum(const TweenValue& a, const TweenValue& b)
{
    auto sum = a;
    for (std::size_t i = 0; i < sum.parts.size(); ++i)
        sum.parts[i] += b.parts[i];
    return sum;
}

// Writing needs a setter, a start value, a living target and a property that no newer tween has
// taken over. If one of these is lacking, Show does nothing, while time and callbacks go on in the
// base class.
class ValueAnimation final : public Animation {
public:
    ValueAnimation(Owner* target, std::string_view property, double seconds)
        : target(target), property(property), length(std::max<Micros>(0, ToMicros(seconds)))
    {
        if (target)
            byTarget->emplace(target, this);
    }
    // The table holds plain pointers, so the entry must be gone before the object is.
    ~ValueAnimation() override { Release(); }

    // Inside a sequence only the writing stops, since the sequence's callbacks must go on.
    void End() override
    {
        if (isInSequence)
            Release();
        else
            Kill();
    }

    // With a present value of 5 and a given one of 3, the tween runs from 5 to 3; relative, from 5
    // to 8; with swapped ends too, from 8 to 5.
    void ReadStart(bool swapEnds)
    {
        if (!get || !HasTarget())
            return;
        start = get();
        // Cleared on use, so that a second reading does not add the start to the end again.
        if (std::exchange(isRelative, false))
            end = Sum(start, end);
        if (swapEnds)
            std::swap(start, end);
        hasStart = true;
    }

    // Writes again, also after a newer tween has taken its property over.
    void Reset() override
    {
        Animation::Reset();
        isTakenOver = false;
    }

    // The new end is absolute, even if the tween was made relative. Before the beginning it is
    // enough to store it; a running tween drops its start value, so that Begin reads the present
    // one.
    void Retarget(TweenValue newEnd)
    {
        end = newEnd;
        isRelative = false;
        if (!hasBegun || isInSequence)
            return;
        hasStart = false;
        Begin();
        RunAgain();
    }

    void Show(Micros within) override
    {
        if (!set || !hasStart || isTakenOver || !HasTarget())
            return;
        // A length of zero would divide by zero, so such a tween stands at 0 before it has begun
        // and at 1 afterwards. Otherwise 0.5 s within a loop of 2 s gives 0.25.
        const auto time = length > 0 ? static_cast<float>(double(within) / double(length)) : float(hasBegun);
        const auto share = curve ? curve->Evaluate(time) : EaseAt(ease, time, amplitude, period);
        auto value = path ? path(start, end, share) : start;
        for (std::size_t i = 0; i < value.parts.size(); ++i) {
            if (!path)
                value.parts[i] = std::lerp(start.parts[i], end.parts[i], double(share));
            if (snaps)
                value.parts[i] = std::round(value.parts[i]);
        }
        set(value);
    }

    std::function<TweenValue()> get;
    std::function<void(const TweenValue&)> set;
    TweenValue end;
    Tween::Path path;
    Ease ease = Ease::Default;
    float amplitude = 0;
    float period = 0;
    std::optional<Curve> curve;
    bool isRelative = false;
    bool snaps = false;

private:
    Micros LoopLength() const override { return length; }
    // When a tree is destroyed, the end of one tween may drive another whose own end is still to come.
    bool HasTarget() const { return !isReleased && !(target && target->IsClosed()); }

    void Begin() override
    {
        if (isReleased)
            return;
        // Only tweens that have begun and are not complete are silenced; one still waiting will
        // take the property over itself when it begins.
        for (auto [other, last] = byTarget->equal_range(target); other != last; ++other)
            if (other->second->hasBegun && !other->second->isComplete && IsSameProperty(other->second->property, property))
                other->second->isTakenOver = true;
        // Must follow the loop: on a retarget hasBegun is already set, so the loop has marked this
        // tween as well.
        isTakenOver = false;
        // After From the start is already known. Reading it again would give the value that From
        // has just written.
        if (!hasStart)
            ReadStart(false);
    }

    void Release() override
    {
        if (std::exchange(isReleased, true))
            return;
        // A target may have several entries, so the pair is looked up and only this tween's own
        // entry is erased.
        const auto [first, last] = byTarget->equal_range(target);
        if (const auto own = std::find(first, last, ByTarget::value_type(target, this)); own != last)
            byTarget->erase(own);
    }

    Ref<ByTarget> byTarget = state->byTarget;
    Owner* target;
    std::string property;
    Micros length;
    TweenValue start;
    bool hasStart = false;
    bool isTakenOver = false;
    bool isReleased = false;
};

class SequenceAnimation final : public Animation {
public:
    // Takes the animation out of its own running and makes it a step. The length grows only if the
    // step ends later: with a length of 300, a step of 400 at 200 makes it 600.
    void Insert(Micros at, Ref<Animation> animation)
    {
        animation->isInSequence = true;
        // An endless step would have no end that the sequence's length could take in.
        if (animation->loops <= 0)
            animation->loops = 1;
        length = std::max(length, at + animation->TotalLength());
        // The upper bound puts a step behind those with the same moment, so equal steps run in the
        // order of their insertion.
        const auto place = std::ranges::upper_bound(steps, at, {}, &Step::at);
        steps.insert(place, {at, std::move(animation)});
        Schedule();
    }

    Micros length = 0;
    // Where Join places its tween; moved by Append only, not by Insert.
    Micros lastAppendedAt = 0;

private:
    struct Step {
        Micros at;
        Ref<Animation> animation;
        bool IsOpen() const { return !animation->isComplete && !animation->isKilled; }
        // A step still in its delay counts as ahead: inserted at 100 with a delay of 50, it lies
        // ahead at 120 but not at 150.
        bool LiesAhead(Micros time) const { return at + animation->delay > time; }
    };

    Micros LoopLength() const override { return length; }
    bool HasContent() const override { return !steps.empty(); }

    // By index, since a callback may add steps.
    void Run(Micros within) override
    {
        // The conditions are tested anew before each step, so a callback that kills the sequence
        // stops the run there. The copy of the step keeps its animation alive even if that
        // callback empties the list.
        for (std::size_t i = 0; i < steps.size() && steps[i].at <= within && hasBegun && !isKilled; ++i)
            if (const auto step = steps[i]; step.IsOpen())
                step.animation->Seek(within - step.at);
    }

    // Steps that lie ahead go back to their start, the latest first; then those that have begun have the last word.
    void Show(Micros within) override
    {
        const auto shown = steps; // what a step writes may end the sequence
        // Take three begun steps of 1 s each, 0 to 10, 10 to 20 and 20 to 30, on one property. At
        // 0.5 s the third writes 20, the second 10, and the first then has the last word.
        for (auto step = shown.rbegin(); step != shown.rend(); ++step)
            if (step->LiesAhead(within))
                step->animation->ShowAt(0);
        for (const auto& step : shown)
            if (!step.LiesAhead(within))
                step.animation->ShowAt(within - step.at);
    }

    // The earliest moment of the open steps, in the sequence's time; Never if none is open.
    Micros NextMomentWithin() const override
    {
        auto next = Never;
        for (const auto& step : steps)
            if (step.IsOpen())
                next = std::min(next, step.at + step.animation->NextMoment());
        return next;
    }

    void ResetLoop() override
    {
        for (const auto& step : steps)
            step.animation->Reset();
    }

    void Release() override
    {
        // The list is emptied before the first kill, so that callbacks of the killed steps find no
        // steps here, and a second release has nothing to do.
        for (const auto& step : std::exchange(steps, {}))
            step.animation->Kill();
    }

    std::vector<Step> steps; // by their beginning
};

// The animation must be a single tween, so the options that pass through here are not for a
// sequence.
ValueAnimation& ValueOf(const Ref<Animation>& animation)
{
    return *animation.As<ValueAnimation>();
}
SequenceAnimation& StepsOf(const Ref<Animation>& animation)
{
    return *animation.As<SequenceAnimation>();
}

} // namespace

Tween Tween::Make(Owner* target, std::string_view property, std::function<TweenValue()> get,
                  std::function<void(const TweenValue&)> set, TweenValue end, double seconds)
{
    const auto made = Ref<ValueAnimation>::Make(target, property, seconds);
    made->get = std::move(get);
    made->set = std::move(set);
    made->end = end;
    made->Launch(target);
    return Tween(made);
}

// Without getter and setter it never reads or writes, and its empty property takes over nothing.
Tween Tween::Idle(Owner* target, double seconds)
{
    return Make(target, {}, nullptr, nullptr, {}, seconds);
}

Tween Tween::SetEase(Ease ease, float amplitude, float period) const
{
    auto& value = ValueOf(animation);
    value.ease = ease;
    value.amplitude = amplitude;
    value.period = period;
    // Show prefers a curve to an ease, so an earlier curve would otherwise hide the new ease.
    value.curve.reset();
    return *this;
}

Tween Tween::From() const
{
    // The start must be read before anything is written, since the present value becomes the end.
    ValueOf(animation).ReadStart(true);
    ValueOf(animation).Show(0);
    return *this;
}

Tween Tween::SetLoops(int count, LoopType type) const
{
    // Zero counts as one loop; negative counts such as Endless are kept.
    animation->loops = count == 0 ? 1 : count;
    animation->loopType = type;
    return *this;
}

Tween Tween::SetEase(Curve curve) const
{
    ValueOf(animation).curve = std::move(curve);
    return *this;
}

Tween Tween::SetPath(Path path) const
{
    ValueOf(animation).path = std::move(path);
    return *this;
}

Tween Tween::Relative() const
{
    ValueOf(animation).isRelative = true;
    return *this;
}

Tween Tween::SnapToWhole() const
{
    ValueOf(animation).snaps = true;
    return *this;
}

Tween Tween::SetDelay(double seconds) const
{
    animation->delay = std::max<Micros>(0, ToMicros(seconds));
    return *this;
}

Tween Tween::InRealTime(bool on) const
{
    animation->isRealTime = on;
    return *this;
}

Tween Tween::Keep() const
{
    animation->isKept = true;
    return *this;
}

Tween Tween::OnBegin(std::function<void()> callback) const
{
    animation->onBegin = std::move(callback);
    return *this;
}

Tween Tween::OnUpdate(Handler<float> callback) const
{
    animation->onUpdate.emplace(std::move(callback));
    return *this;
}

Tween Tween::OnComplete(std::function<void()> callback) const
{
    animation->onComplete = std::move(callback);
    return *this;
}

Tween Tween::OnKilled(std::function<void()> callback) const
{
    animation->onKilled = std::move(callback);
    return *this;
}

void Tween::Play() const
{
    if (IsAlive())
        animation->Play();
}

void Tween::Pause() const
{
    if (IsAlive())
        animation->Pause();
}

void Tween::Restart() const
{
    // Rewind leaves the tween paused, hence the Play after it.
    Rewind();
    Play();
}

void Tween::Rewind() const
{
    if (IsAlive())
        animation->Rewind();
}

void Tween::JumpTo(double seconds) const
{
    // Callers count from the end of the delay, the animation from its beginning: with a delay of
    // 0.5 s, a jump to 1 s goes to 1.5 s.
    if (IsAlive())
        animation->Jump(animation->delay + ToMicros(seconds));
}

// An endless tween has no end to jump to.
void Tween::Complete() const
{
    if (IsAlive() && animation->TotalLength() < Animation::Never)
        animation->Jump(animation->TotalLength());
}

void Tween::Kill() const
{
    if (animation)
        animation->Kill();
}

void Tween::Retarget(TweenValue end) const
{
    if (IsAlive())
        ValueOf(animation).Retarget(end);
}

void Tween::KillAllOn(const Owner* target)
{
    // Collected first, because ending a tween erases its entry and would upset the walk through
    // the table. The references also keep each one alive until its turn.
    std::vector<Ref<Animation>> all;
    for (auto [entry, last] = state->byTarget->equal_range(target); entry != last; ++entry)
        all.push_back(Ref<Animation>::From(entry->second));
    for (const auto& animation : all)
        animation->End();
}

bool Tween::IsAlive() const
{
    return animation && !animation->isKilled;
}
bool Tween::IsPlaying() const
{
    return IsAlive() && !animation->isPaused && !animation->isComplete;
}
double Tween::Duration() const
{
    return animation ? ToSeconds(animation->TotalLength() - animation->delay) : 0;
}
double Tween::Elapsed() const
{
    return animation ? ToSeconds(std::max<Micros>(0, animation->Reached() - animation->delay)) : 0;
}

Tween::operator Wait() const
{
    return {[tween = *this](Resume resume, Owner* waits) {
                // A kept tween stays alive after its end, so completion is tested too; otherwise
                // the wait would miss an end that has already passed.
                if (!tween.IsAlive() || tween.animation->isComplete)
                    return resume();
                tween.animation->ended.Subscribe(waits, [resume] { resume(); }, resume);
            },
            true};
}

TweenSequence TweenSequence::New(Owner* owner)
{
    const auto made = Ref<SequenceAnimation>::Make();
    made->Launch(owner);
    return TweenSequence(made);
}

TweenSequence TweenSequence::Append(const Tween& tween) const
{
    // Must come before Join, which lets the length grow. With a length of 1 s, a tween of 0.5 s
    // goes to 1 s, and a Join after it also begins at 1 s, not at 1.5 s.
    StepsOf(animation).lastAppendedAt = StepsOf(animation).length;
    return Join(tween);
}

TweenSequence TweenSequence::AppendInterval(double seconds) const
{
    // The pause needs a living owner, or it would end at once; the sequence kills it with its
    // other steps.
    return Append(Idle(&Owner::Program(), seconds));
}

TweenSequence TweenSequence::AppendCallback(std::function<void()> callback) const
{
    // A tween without length completes as soon as it is reached, and its completion is the
    // callback.
    return Append(Idle(&Owner::Program(), 0).OnComplete(std::move(callback)));
}

TweenSequence TweenSequence::Join(const Tween& tween) const
{
    return Insert(ToSeconds(StepsOf(animation).lastAppendedAt), tween);
}

TweenSequence TweenSequence::Insert(double seconds, const Tween& tween) const
{
    // A tween given to an ended sequence is killed, since it would otherwise start by itself. An
    // ended tween is ignored, and negative times count as zero.
    if (!IsAlive())
        tween.Kill();
    else if (tween.IsAlive())
        StepsOf(animation).Insert(std::max<Micros>(0, ToMicros(seconds)), tween.animation);
    return *this;
}

TweenSequence TweenSequence::InsertCallback(double seconds, std::function<void()> callback) const
{
    return Insert(seconds, Idle(&Owner::Program(), 0).OnComplete(std::move(callback)));
}
