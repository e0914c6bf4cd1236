#pragma once

#include "battle/units/fwd.h"

// The HP that units start with in the modes that keep them from battle to battle; each is a mode's CreatePlayUnit.
// A unit that has none left starts dead.
namespace StartHP {

// The heroes' from floor to floor. One that is new to the tower is stored with all of them, and with his skill switches.
void TrainingTower(BasePlayUnit& unit);
// Those of both sides.
void DimensionGap(BasePlayUnit& unit);
void HeartHeater(BasePlayUnit& unit);
// The monsters', whose maximum is the server's too.
void Alien(BasePlayUnit& unit);
void GuildDungeon(BasePlayUnit& unit);
void EventDungeon(BasePlayUnit& unit);

} // namespace StartHP
