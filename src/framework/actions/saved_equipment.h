#pragma once

#include "engine/flow/owner.h"

// Each of these asks first, and acts on the hero of that uid as he is at the yes, as long as `asker` lives. `done` runs
// when it has been sent. A set that the server doesn't take is not kept here either.
void AskToLoadEquipSet(std::int64_t unitUID, std::int32_t saveIndex, Owner* asker, std::function<void()> done = [] {});
void AskToSaveEquipSet(std::int64_t unitUID, std::int32_t saveIndex, Owner* asker, std::function<void()> done);
void AskToEmptyEquipment(std::int64_t unitUID, Owner* asker);
