#pragma once

#include "base/type3_key.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct BRUnitInfo;
struct DecompPieceReturnInfo;
struct RemoveGradeReturnInfo;
struct RemoveLvUpReturnInfo;
struct RemoveTierReturnInfo;
struct UnitPieceSummonInfo;

// What comes back when heroes are released or their pieces are decomposed.
namespace BMUnit {

// One amount for each resource.
using ReturnMap = OrderedMap<Type3Key, Ref<BRResourceInfo>>;

Ref<const RemoveGradeReturnInfo> GetRemoveGradeReturnInfo(std::int32_t grade, std::int32_t elementID);
Ref<const RemoveTierReturnInfo> GetRemoveTierReturnInfo(std::int32_t tier, std::int32_t elementID);
Ref<const RemoveLvUpReturnInfo> GetRemoveLvUpReturnInfo(std::int32_t level);
Ref<const DecompPieceReturnInfo> GetDecompPieceReturnInfo(std::int32_t rareness);
// What the pieces of that hero summon.
Ref<const UnitPieceSummonInfo> GetUnitPieceSummonInfo(std::int32_t unitID);

std::vector<Ref<BRResourceInfo>> GetRemoveGradeReturn(std::int32_t grade, std::int32_t elementID);
std::vector<Ref<BRResourceInfo>> GetRemoveTierReturn(std::int32_t tier, std::int32_t elementID);
std::vector<Ref<BRResourceInfo>> GetRemoveLvUpReturn(std::int32_t level);

// These add to `result`. For one hero or one rareness the answer is whether its row exists; for a list, whether
// `result` holds anything afterwards.
bool GetUnitRemoveResult(const BRUnitInfo& hero, ReturnMap& result);
bool GetUnitRemoveResult(const std::vector<Ref<BRUnitInfo>>& heroes, ReturnMap& result);
bool GetDecompPieceReturn(std::int32_t rareness, std::int64_t count, ReturnMap& result);
bool GetPieceDecompostionResult(const std::vector<Ref<BRResourceInfo>>& pieces, ReturnMap& result);

} // namespace BMUnit
