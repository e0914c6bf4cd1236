#pragma once

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "engine/core/ref.h"

// Costs and rewards of every resource type. A table's empty column (type -1 or amount 0) costs and gives nothing.
namespace Server {

// A ResourceType, or its number as tables have it.
struct Currency {
    Currency(ResourceType type) : type(ToInt(type)) {}
    Currency(std::int32_t type) : type(type) {}

    std::int32_t type;
};

// Refuses with TooPoor, and a negative amount with NotAllowed. Of diamonds (TotalCash) the free ones go first.
void Pay(Currency currency, std::int32_t id, std::int64_t amount);
void Pay(const BRResourceInfo& cost);
void Pay(const std::vector<Ref<BRResourceInfo>>& costs);

// Diamonds are free ones, and experience raises the rank. Packs and cash boxes are opened. A hero's three values are level,
// tier and grade, and one that the player has comes as pieces. Artifacts, accessories and cards that find no room come by mail.
void Grant(Currency currency, std::int32_t id, std::int64_t amount);
void Grant(const BRResourceInfo& reward);
void Grant(const std::vector<Ref<BRResourceInfo>>& rewards);

// Each kind once, with its sum.
std::vector<Ref<BRResourceInfo>> Combined(const std::vector<Ref<BRResourceInfo>>& rewards);

// Whether Grant would send nothing of it by mail.
bool HasRoomFor(const std::vector<Ref<BRResourceInfo>>& rewards);

// The stored record, made when there is none: for a resource that is a mark of progress or a tally, and so is set outright.
Ref<BRResourceInfo> Holding(Currency currency, std::int32_t id = -1, std::int32_t subID = -1);

} // namespace Server
