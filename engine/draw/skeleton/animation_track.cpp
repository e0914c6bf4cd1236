/*
 * Keeps a queue of animations and moves the clock of the front one, carrying time left over into
 * the next run or entry. Callbacks may change the queue in the middle of this, so a counter of
 * replacements tells Advance when its entries are gone.
 */
#include "engine/draw/skeleton/animation_track.h"

#include "engine/core/log.h"

namespace {

// A loop without a length would complete without end in one frame.
constexpr float ShortestLoop = 1.0f / 60;

// By value: the callback may replace the entry that holds it.
void Call(std::function<void()> callback)
{
    if (callback)
        Guard("animation callback", callback);
}

} // namespace

void AnimationTrack::Play(const SkeletonData::Animation& animation, PlayOptions options)
{
    const float start = std::clamp(options.startTime, 0.0f, animation.duration);
    Replace({{&animation, std::move(options), start}});
}

void AnimationTrack::Queue(const SkeletonData::Animation& animation, PlayOptions options)
{
    const float start = std::clamp(options.startTime, 0.0f, animation.duration);
    entries.push_back({&animation, std::move(options), start});
}

void AnimationTrack::Clear()
{
    Replace({});
}

void AnimationTrack::Replace(std::deque<Entry> next)
{
    ++replacements;
    // The new entries are in place before the first onEnd runs, so a callback sees the new state.
    // Entries that were still waiting get their onEnd too.
    for (const Entry& replaced : std::exchange(entries, std::move(next)))
        Call(replaced.options.onEnd);
}

// Needs an entry. With length 1, time 0.9 and speed 2, 0.1 seconds lead to 1.1, so 0.05 seconds
// are left over.
std::optional<float> AnimationTrack::RunToEnd(float seconds)
{
    Entry& entry = entries.front();
    const float length = std::max(entry.animation->duration, entry.options.loop ? ShortestLoop : 0);
    entry.time += seconds * std::max(entry.options.speed, 0.0f);
    // A speed of zero or less holds the pose and never completes; this also keeps the division
    // below from dividing by zero.
    if (entry.time < length || entry.options.speed <= 0)
        return std::nullopt;
    const float leftOver = (entry.time - length) / entry.options.speed;
    entry.time = entry.options.loop ? 0 : length;
    return leftOver;
}

void AnimationTrack::Advance(float seconds)
{
    const unsigned before = replacements;
    while (!entries.empty() && replacements == before) {
        const std::optional<float> leftOver = RunToEnd(seconds);
        if (!leftOver)
            return;
        seconds = *leftOver;

        const bool loops = entries.front().options.loop;
        // A finished entry that stays in front gets here again on each Advance; hasCompleted keeps
        // its onComplete from repeating.
        if (!std::exchange(entries.front().hasCompleted, true) || loops)
            Call(entries.front().options.onComplete);
        // The counter is checked first, because after a replacement `loops` describes an entry
        // that is gone.
        if (replacements != before || (entries.size() == 1 && !loops))
            return;
        if (entries.size() > 1) {
            // Moved out before the pop, which destroys the entry. A loop also gives way here, at
            // the end of its run, once something waits.
            auto onEnd = std::move(entries.front().options.onEnd);
            entries.pop_front();
            Call(std::move(onEnd));
        }
    }
}
