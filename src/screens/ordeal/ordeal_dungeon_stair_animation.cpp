/*
 * Slides the stairs by one floor while the climber is hidden, then lets him hop in. MoveUp and
 * MoveDown differ only in direction and time; Update ends a slide that has arrived and puts the
 * stairs back at height 0 for the next one.
 */
#include "screens/ordeal/ordeal_dungeon_stair_animation.h"

#include "engine/ui/tweens.h"

COMPONENT(OrdealDungeonStairAnimation)

namespace {

constexpr float FloorHeight = 720;
constexpr double UpSeconds = 0.4, DownSeconds = 0.3;
constexpr Vec2 ClimberEntry{-78, 89};
constexpr float HopHeight = 20;
constexpr int Hops = 4;
constexpr double HopSeconds = 1;

} // namespace

void OrdealDungeonStairAnimation::MoveUp()
{
    Slide(-FloorHeight, UpSeconds);
}

void OrdealDungeonStairAnimation::MoveDown()
{
    Slide(FloorHeight, DownSeconds);
}

// All floors look alike, so the stairs can return to their place unseen.
void OrdealDungeonStairAnimation::Update()
{
    const Vec2 place = Object()->transform.AnchoredPosition();
    if (std::abs(place.y) < FloorHeight - 1)
        return;
    // The slide is ended before the reset, or it would write its own height over the 0.
    sliding.Complete();
    Object()->transform.SetAnchoredPosition({place.x, 0});
}

void OrdealDungeonStairAnimation::Slide(float y, double seconds)
{
    // A hop left from the last move would go on shifting the hidden climber.
    Tween::KillAllOn(monster.Get());
    monster->Show(false);
    sliding.Kill();
    sliding = Tweens::MoveY(Object(), y, seconds).OnComplete([this] { HopIn(); });
}

void OrdealDungeonStairAnimation::HopIn()
{
    monster->Show(true);
    monster->transform.SetAnchoredPosition(ClimberEntry);
    Tweens::Jump(monster, {}, HopHeight, Hops, HopSeconds).SetEase(Ease::Linear);
}
