/*
 * Keeps the link between devices and accounts in both directions: a record for each device lists
 * its accounts, and each account's Membership lists its devices. LinkDevice and UnlinkDevice must
 * change both sides together, since AccountOf goes from the device to its accounts and then to
 * their groups.
 */
#include "sample/server/core/devices.h"

#include "sample/server/core/records.h"
#include "sample/server/core/refusal.h"

namespace Server {

namespace {

constexpr std::size_t LongestDeviceID = 256;

struct DeviceAccounts {
    std::vector<std::int32_t> accountIDs;

    FIELDS(accountIDs)
};

Key KeyOfDevice(const Device& device)
{
    // The number comes first, so the first colon always ends it, and an id may hold colons itself:
    // type 3 and "a:b" give "3:a:b".
    return fmt::format("{}:{}", device.authType, device.id);
}

} // namespace

std::vector<std::int32_t> AccountsOf(const Device& device)
{
    const auto known = Find<DeviceAccounts>(KeyOfDevice(device));
    return known ? known->accountIDs : std::vector<std::int32_t>();
}

std::optional<std::int32_t> AccountOf(const Device& device, std::int32_t group)
{
    for (const std::int32_t accountID : AccountsOf(device))
        if (Shared<Membership>(accountID)->group == group)
            return accountID;
    return std::nullopt;
}

void LinkDevice(const Device& device, std::int32_t accountID)
{
    Require(!device.id.empty() && device.id.size() <= LongestDeviceID);
    Shared<DeviceAccounts>(KeyOfDevice(device))->accountIDs.push_back(accountID);
    Shared<Membership>(accountID)->devices.push_back(device);
}

void UnlinkDevice(const Device& device, std::int32_t accountID)
{
    // Comes first, so that a device of another account is refused before the device's own record
    // is touched.
    Require(std::erase(Shared<Membership>(accountID)->devices, device) > 0, NotOwned);
    std::erase(Shared<DeviceAccounts>(KeyOfDevice(device))->accountIDs, accountID);
    if (AccountsOf(device).empty())
        Erase<DeviceAccounts>(KeyOfDevice(device));
}

} // namespace Server
