#pragma once

#include "base/enums/scene_type.h"
#include "engine/flow/sequence.h"

// What follows a login: the battle that the server takes the player to be in is joined again, or reported as lost.
namespace InterruptedBattle {

// Is told the scene that the player goes on in; the hub unless a battle can be joined.
using Opener = std::function<void(SceneType)>;

// Hears the game server's replies that end a resume, for as long as the owner lives.
void FollowReplies(Owner* owner, const Opener& open);
Sequence Resume(Opener open);

} // namespace InterruptedBattle
