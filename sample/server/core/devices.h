#pragma once

#include "engine/core/fields.h"

// Which platform id leads to which account. An id has at most one account in each server group.
namespace Server {

struct Device {
    std::string id;
    std::int32_t authType = 0;

    FIELDS(id, authType)

    bool operator==(const Device&) const = default;
};

// Of an account.
struct Membership {
    std::int32_t group = 0;
    std::vector<Device> devices;

    FIELDS(group, devices)
};

std::vector<std::int32_t> AccountsOf(const Device& device);
std::optional<std::int32_t> AccountOf(const Device& device, std::int32_t group);

// Refuses an id that is empty or longer than any platform's.
void LinkDevice(const Device& device, std::int32_t accountID);
// Refuses one that is not the account's.
void UnlinkDevice(const Device& device, std::int32_t accountID);

} // namespace Server
