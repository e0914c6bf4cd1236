#pragma once

#include "engine/draw/skeleton/skeleton_data.h"

#include <deque>
#include <functional>
#include <optional>

struct PlayOptions {
    bool loop = false;
    float startTime = 0;
    float speed = 1;
    std::function<void()> onComplete{}; // each time it has run through
    std::function<void()> onEnd{};      // once, when it is replaced or cleared
};

// The animation that a figure plays, and those that wait behind it. Its callbacks may do anything to it.
class AnimationTrack {
public:
    // Replaces all that plays and waits.
    void Play(const SkeletonData::Animation& animation, PlayOptions options);
    // Follows as soon as the one before has run through.
    void Queue(const SkeletonData::Animation& animation, PlayOptions options);
    void Clear();
    void Advance(float seconds);

    // Null when nothing plays. One that doesn't loop stays, on its last pose.
    const SkeletonData::Animation* Current() const { return entries.empty() ? nullptr : entries.front().animation; }
    float Time() const { return entries.empty() ? 0 : entries.front().time; }

private:
    struct Entry {
        const SkeletonData::Animation* animation;
        PlayOptions options;
        float time = 0;
        bool hasCompleted = false;
    };

    // Moves the present animation on, at most to the end of its run, and answers the seconds that are left over.
    std::optional<float> RunToEnd(float seconds);
    void Replace(std::deque<Entry> next);

    std::deque<Entry> entries; // the first plays
    unsigned replacements = 0;
};
