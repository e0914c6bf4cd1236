#pragma once

#include "base/records/fwd.h"

// What the screens of the summon ask about a thing that a cube has given.
namespace SummonProducts {

// A hero, or pieces of one.
bool IsOfHero(const BRResourceInfo& product);
// Equipment that comes in a cube of its own.
bool IsSpecialEquipment(const BRResourceInfo& product);
// Fetches the pictures that its card and its reveal will show.
void LoadPictures(const BRResourceInfo& product);

} // namespace SummonProducts
