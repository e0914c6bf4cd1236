#include "data/player/player_state.h"
#include "data/rules/heroes/game_speed.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/video_player.h"
#include "framework/menu/floating_objects.h"

// Plays the movie on its object, at normal speed and without the floating menu, and then hides the object.
class ParticleMovie : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override
    {
        if (BMUserInfo::State().tagArenaSkipAni)
            return Remove();

        isPlaying = true;
        Clock::SetTimeScale(1);
        FloatingObjects::SetVisible(false);

        const auto player = Object()->Get<VideoPlayer>();
        player->OnFinished().Subscribe(this, [this] { Object()->Show(false); });
        player->Play();
    }

    // Every way to end comes through here: the last picture, an error, being hidden or being destroyed.
    void Hidden() override
    {
        if (!std::exchange(isPlaying, false))
            return;
        FloatingObjects::SetVisible(true);

        // When the battle itself goes, the next screen must not inherit its speed.
        if (!Scene::IsChanging())
            BMUnit::SetPlayGameAniSpeed(BMUnit::GetAniSpeed());
    }

private:
    bool isPlaying = false;
};
COMPONENT(ParticleMovie)
