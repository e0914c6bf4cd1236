#pragma once

#include "base/enums/bm_error.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct ItemInfo;
struct RuneGradeUpTable;

namespace BMUnit {

Ref<const RuneGradeUpTable> GetRuneGradeUpInfo(std::int32_t gradeUpTableID);
Ref<const RuneGradeUpTable> GetRuneChangeInfo(std::int32_t changeTableID);
// Gold and rune material, or the diamonds for a sure result.
std::vector<Ref<BRResourceInfo>> GetRuneCost(const RuneGradeUpTable& price, bool isFix = false);

// Whether the player can pay for a grade-up by chance, for one with a sure result, and for a change into another rune.
BMError CheckRuneGradeUp(const ItemInfo& rune);
BMError CheckRuneFixGradeUp(const ItemInfo& rune);
BMError CheckRuneChange(const ItemInfo& rune);

} // namespace BMUnit
