#pragma once

#include "engine/core/ref.h"

struct BRRequestInfo;
struct BRUnitInfo;
struct RequestUnitSlot;

// Errands on which the player has sent heroes, one for each place.
namespace BMUserInfo {

void AddRequest(const Ref<BRRequestInfo>& request);
void AddRequest(const std::vector<Ref<BRRequestInfo>>& requests);
void DelRquest(const std::vector<Ref<BRRequestInfo>>& requests);

Ref<BRRequestInfo> GetRequest(std::int32_t sceneType);
bool CheckClearRequest(std::int32_t sceneType);

// The heroes that are away.
std::vector<Ref<BRUnitInfo>> GetRequestUseUnit();
// The heroes that fit a slot of a request.
std::vector<Ref<BRUnitInfo>> GetUnitListRequestSlot(const RequestUnitSlot& slot);

} // namespace BMUserInfo
