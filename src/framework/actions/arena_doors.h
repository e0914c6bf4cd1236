#pragma once

#include "base/enums/scene_type.h"
#include "data/rules/arenas/arena_kinds.h"
#include "engine/flow/stream.h"

// The way into an arena: its state is asked for, and its lobby opened when that has come.
namespace ArenaDoors {

void Ask(ArenaKind kind);
// The state has come, and the player has seen a new tier.
Stream<> OnAdmitted(ArenaKind kind);
SceneType LobbyOf(ArenaKind kind);
// At the next admission, unless the owner has ended by then.
void OpenLobbyWhenAdmitted(Owner* owner, ArenaKind kind);

} // namespace ArenaDoors
