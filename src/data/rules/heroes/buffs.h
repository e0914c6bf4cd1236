#pragma once

#include "base/enums/battle/buff_state_type.h"
#include "base/enums/battle/unit_buff_type.h"
#include "engine/core/ref.h"

struct BuffDefInfo;

// How buffs are named, capped and classified.
namespace BMUnit {

Ref<const BuffDefInfo> GetBuffDefInfo(UnitBuffType type);
// String ids; 0 without a row.
std::int32_t GetBuffTitle(UnitBuffType type);
std::int32_t GetBuffDesc(UnitBuffType type);
// Whether the icon shows a count.
bool CheckBuffViewCount(UnitBuffType type);
// Lowers the count to the buff's cap; true when it was above.
bool CheckBuffMaxCount(UnitBuffType type, std::int32_t& count);

BuffStateType CheckBuffState(UnitBuffType type);
// Whether it helps, whether it harms, and whether it runs out. Those of the state Stigma do none of the three.
bool CheckBuffType(UnitBuffType type);
bool CheckDebuffType(UnitBuffType type);
bool CheckTurnOrCountEndBuff(UnitBuffType type);
// The name of the class that gives the buff its behaviour in a battle.
std::string BuffClass(UnitBuffType type);

} // namespace BMUnit
