#include "engine/ui/graphics/video_player.h"
#include "framework/sound/bm_sound.h"
#include "screens/startup/resource_update_scene.h"

// Plays the intro, and starts the update when it has ended or has taken too long.
class ParticleMovieWork : public Component {
public:
    Link<VideoPlayer> player;
    Link<ResourceUpdateScene> endMovieProcess;
    float forceQuitDelay = 9; // seconds
    FIELDS_OF(Component, player, endMovieProcess, forceQuitDelay)

protected:
    void Start() override
    {
        BMSound::Instance()->StopAudioBGM(); // the intro has music of its own
        player->OnFinished().Merge(Timer(forceQuitDelay)).First().Subscribe(this, [this] {
            BMSound::Instance()->PlayAudioBGM();
            if (endMovieProcess)
                endMovieProcess->StartResourceUpdate();
            Object()->Show(false);
        });
        player->Play();
    }
};
COMPONENT(ParticleMovieWork)
