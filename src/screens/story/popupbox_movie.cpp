/*
 * Plays a movie as a story. The movie is made from the story's value, hung below rootMovie and
 * played, and the popup closes when it finishes.
 */
#include "engine/ui/graphics/video_player.h"
#include "framework/story/scenarios.h"
#include "screens/story/story_popup.h"

class PopupboxMovie : public StoryPopup {
public:
    Link<SceneObject> rootMovie;
    FIELDS_OF(StoryPopup, rootMovie)

protected:
    void Start() override
    {
        StoryPopup::Start();
        BMScenarios::InstantiateMovie(arg->storyValue).Subscribe(this, [this](Link<SceneObject> movie) { Play(movie); });
    }

private:
    void Play(Link<SceneObject> movie)
    {
        // No movie and a movie without a player inside end the same way.
        const auto movieBox = movie ? movie->GetBelow<VideoPlayer>() : nullptr;
        if (!movieBox)
            return PassOver("it is missing");
        movie->SetParent(rootMovie);
        movie->MoveToFirst();
        movie->Show(true);
        // Both subscriptions stand before Play, so that an early failure or end is heard.
        movieBox->OnError().Subscribe(this, [this](const std::string& reason) { PassOver(reason); });
        movieBox->OnFinished().Subscribe(this, [this] { CloseSelf(); });
        movieBox->Play();
    }
};
COMPONENT(PopupboxMovie)
