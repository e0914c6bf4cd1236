#pragma once

#include "engine/core/enum.h"
#include "engine/scene/link.h"

class Image;
struct UnitAwakenPartsInfo;

// The column `popUpBox` of a node. Every other value is a skill.
ENUM(AwakenPartsKind, Stat = 1, MaxTier = 3, Relic = 4, Premium = 5, RewardRelic = 6)

bool IsSkillParts(const UnitAwakenPartsInfo& parts);
// The symbol of what the node gives. A skill in a slot without a symbol leaves the image as it is.
void SetAwakenPartsIcon(const UnitAwakenPartsInfo& parts, Link<Image> image);
