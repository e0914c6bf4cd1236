/*
 * Plays one of two movies in place of the background music. The link to the playing movie is the
 * whole state: StartMovie does nothing while it is set, and Hide clears it. The close button, the
 * back key and the end of a movie all lead to StopMovie, which brings the music back.
 */
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/video_player.h"
#include "engine/ui/input/input.h"
#include "framework/sound/bm_sound.h"

// Two movies to watch during a large download. The first begins by itself.
class GameGuideUI2 : public Component {
public:
    Link<Button> btnStory1, btnStory2, btnClose;
    Link<VideoPlayer> mediaPlayerStory1, mediaPlayerStory2;
    FIELDS_OF(Component, btnStory1, btnStory2, btnClose, mediaPlayerStory1, mediaPlayerStory2)

    void StopMovie()
    {
        // The start-up scene calls this even if the player has already closed the movie; without
        // the test the music would be started again.
        if (!progress)
            return;
        Hide();
        btnClose->Object()->Show(false);
        BMSound::Instance()->PlayAudioBGM();
    }
    void NextMovie()
    {
        // With nothing playing, this picks the first movie.
        const auto next = progress == mediaPlayerStory1 ? mediaPlayerStory2 : mediaPlayerStory1;
        // Has to come before StartMovie, which returns at once while a movie is set.
        Hide();
        StartMovie(next);
    }
    // LoadTables calls StopMovie by this name as a string, so the two must be renamed together.
    METHODS(StopMovie, NextMovie)

protected:
    void Start() override
    {
        for (const auto& [button, movie] : {std::pair(btnStory1, mediaPlayerStory1), {btnStory2, mediaPlayerStory2}}) {
            button->OnPress().Subscribe(this, [this, movie] { StartMovie(movie); });
            movie->OnFinished().Subscribe(this, [this] { StopMovie(); });
        }
        btnClose->OnPress().Subscribe(this, [this] { StopMovie(); });
        Input::BackPresses().Where([this] { return IsShown(); }).Subscribe(this, [this] { StopMovie(); });
        StartMovie(mediaPlayerStory1);
    }

private:
    void StartMovie(Link<VideoPlayer> movie)
    {
        if (progress)
            return;
        BMSound::Instance()->StopAudioBGM();
        progress = movie;
        movie->Object()->Show(true);
        movie->Play();
        btnClose->Object()->Show(true);
    }

    void Hide()
    {
        if (const auto movie = std::exchange(progress, nullptr)) {
            movie->Stop();
            movie->Object()->Show(false);
        }
    }

    Link<VideoPlayer> progress; // the one that plays
};
COMPONENT(GameGuideUI2)
