#pragma once

#include "engine/core/ref.h"

struct BRPartyInfo;
struct BRUnitInfo;
struct BRUnitInfoAndItem;

// The team that the tutorial lends to the player. Every call makes new records; a hero's id is also its uid.
namespace BMContents {

std::vector<Ref<BRUnitInfo>> GetTutorialDungeonFakeUnits();
std::vector<Ref<BRPartyInfo>> GetTutorialDungeonFakeParties();
std::vector<Ref<BRUnitInfoAndItem>> GetTutorialDungeonFakeUnitInfoAndItems();

} // namespace BMContents
