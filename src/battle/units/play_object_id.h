#pragma once

// Buffs and passives share one series of ids in a battle.
std::int32_t TakePlayObjectID();
// Keeps an id that a step has brought from being taken again.
void ReservePlayObjectID(std::int32_t id);
