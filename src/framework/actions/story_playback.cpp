/*
 * Plays a chain of stories as popups and then brings back the screen's music. StartStory notes
 * that music and its own number in the shared state, PlayFrom shows one story and calls itself for
 * the next when the popup ends, and the last step runs the caller's callback. The two subjects are
 * only kept here for others to use.
 */
#include "framework/actions/story_playback.h"

#include "content/rows/content_rows.h"
#include "data/rules/dungeons/stories.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/draw/video/movie.h"
#include "engine/flow/stream.h"
#include "framework/popup_args/story.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"

namespace BMContents {

namespace {

// The storyType of a row.
enum StoryType : std::int32_t { Scenario = 1, Webtoon = 2, Movie = 3 };

// Forgets the noted music as soon as another scene or tutorial starts to load, so the music of a
// screen that was left doesn't come back.
struct State {
    State()
    {
        BMScene::OnLoadStart().Subscribe(&lifetime, [this] { screenMusic.clear(); });
        BMScene::OnTutorialLoadStart().Subscribe(&lifetime, [this] { screenMusic.clear(); });
    }

    Subject<std::int32_t> nextWebtoonAction;
    Subject<std::int32_t> nextScenarioAction;
    // The number of the latest start, by which an ending chain sees whether another has begun
    // since.
    std::int32_t started = 0;
    std::string screenMusic; // from before the stories, until its screen is left
    Owner lifetime;
};
Managed<State> state;

// An unknown type gives no popup, and PlayFrom then goes on to the next story, so a bad row
// doesn't stop the chain.
std::optional<EPopupboxType> PopupOf(const StoryInfo& story)
{
    switch (story.storyType) {
    case Scenario: return "PopupboxScenario"_popup;
    case Webtoon: return "PopupboxWebtoon"_popup;
    case Movie: return "PopupboxMovie"_popup;
    default: return std::nullopt;
    }
}

// Plays the story and those that follow it in its set.
void PlayFrom(const Ref<const StoryInfo>& story, const std::function<void()>& done)
{
    if (!story)
        return done();

    // After index 2 comes index 3 of the same set. The chain ends when the lookup finds no story,
    // and then done runs.
    const auto goOn = [story, done] { PlayFrom(GetStory(story->storySetID, story->storyIndex + 1), done); };
    const auto popup = PopupOf(*story);
    if (!popup) {
        Log::Warning("story {} has the unknown type {} and is left out", story->storyID, story->storyType);
        goOn();
        return;
    }

    // A movie brings its own sound.
    if (story->storyType == Movie)
        BMSound::Instance()->StopAudioBGM();
    else
        BMSound::Instance()->PlayAudioClipBackground(fmt::format("main{}", story->soundID));

    const auto box = Ref<PBStory>::Make(*popup);
    box->storyValue = story->storyValue;
    // Only the first end signal counts, or a repeated one would start the next story twice.
    box->subjectEnd.First().Subscribe(&Owner::Program(), goOn);
    BMPopupBox::ShowPopupBox(box);
}

} // namespace

void StartStory(const Ref<const StorySetInfo>& set, std::function<void()> done)
{
    // A set begins at index 1. Without a set there is no story, and done runs at once.
    StartStory(set ? GetStory(set->storySetID, 1) : nullptr, std::move(done));
}

void StartStory(const Ref<const StoryInfo>& story, std::function<void()> done)
{
    // Music noted earlier is kept, because a story started during another would otherwise note the
    // story's music as the screen's.
    if (state->screenMusic.empty())
        state->screenMusic = BMSound::Instance()->LastBackground();
    // The callback runs before the numbers are compared, as it may start another story itself. If
    // start 1 ends after start 2 has begun, 1 differs from 2 and the noted music stays for the end
    // of 2.
    PlayFrom(story, [number = ++state->started, done = std::move(done)] {
        if (done)
            done();
        // The stories bring their own music. The screen's goes on if it stays, and no other story has followed.
        const bool isLast = number == state->started;
        if (const std::string music = isLast ? std::exchange(state->screenMusic, {}) : ""; !music.empty())
            BMSound::Instance()->PlayAudioClipBackground(music);
    });
}

Subject<std::int32_t>& nextWebtoonAction()
{
    return state->nextWebtoonAction;
}

Subject<std::int32_t>& nextScenarioAction()
{
    return state->nextScenarioAction;
}

} // namespace BMContents
