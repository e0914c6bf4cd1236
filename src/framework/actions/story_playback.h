#pragma once

#include "engine/core/ref.h"
#include "engine/flow/stream.h"

struct StoryInfo;
struct StorySetInfo;

// Plays stories in their popups, one after another.
namespace BMContents {

// Plays a whole set, or a story and those that follow it in its set, and then calls `done`; at once if there is nothing to play.
void StartStory(const Ref<const StorySetInfo>& set, std::function<void()> done);
void StartStory(const Ref<const StoryInfo>& story, std::function<void()> done);

// How the webtoon and the scenario player are told to go on: 0 comes from an action, 1 from the player itself.
Subject<std::int32_t>& nextWebtoonAction();
Subject<std::int32_t>& nextScenarioAction();

} // namespace BMContents
