/*
 * Finds the player's server group among those listed for the chosen nation, and picks one when
 * there is no valid choice. Both the list and the choice are read from BMAuth::State() at each
 * call, so a change of nation can make the saved group invalid, and the next request for the
 * account then chooses anew.
 */
#include "account/server_groups.h"

#include "base/record_lists.h"
#include "base/records/account/br_account_info.h"
#include "base/records/account/br_server_group_info.h"
#include "engine/platform/application.h"

namespace BMAuth {

namespace {

void Choose(const CenterserverGroupInfo& group)
{
    Change([&](AuthState& options) { options.selectServerGroup = group.serverInfo->GroupID; });
}

constexpr std::int32_t FullGroup = 100'000;

// The least is the best for a newcomer.
std::tuple<bool, bool, std::int32_t> Crowding(const CenterserverGroupInfo& group)
{
    // Tuples compare from left to right, with false before true. A recommended group of 5,000
    // users beats another of 10, but at 100,000 it counts as full and loses even to one of 99,999
    // that isn't recommended.
    const std::int32_t users = group.serverInfo->UserCount;
    return {users >= FullGroup, group.serverInfo->RecommendServer != 1, users};
}

} // namespace

std::vector<CenterserverGroupInfo> GetSelectServerGroupList()
{
    return State().serverGroupInfo.Get(State().selectNationID);
}

std::optional<CenterserverGroupInfo> GetCurrentSelectServer()
{
    for (const auto& group : GetSelectServerGroupList())
        if (group.serverInfo->GroupID == State().selectServerGroup)
            return group;
    return std::nullopt;
}

Ref<BRAccountInfo> GetSelectServerGroupAccountInfo()
{
    const auto groups = GetSelectServerGroupList();
    if (groups.empty())
        return nullptr;

    // Nothing was chosen yet, or the chosen group is gone.
    if (!GetCurrentSelectServer()) {
        // A group where the player already has an account comes before any thought of crowding, so
        // that he returns to it instead of starting afresh.
        const auto home = std::ranges::find_if(groups, [](const auto& group) { return !group.accountInfo.empty(); });
        Choose(home != groups.end() ? *home : *std::ranges::min_element(groups, {}, Crowding));
    }
    // The optional is read without a test: either the choice was found above, or Choose has just
    // saved a group from this same list.
    return FindBy(GetCurrentSelectServer()->accountInfo, &BRAccountInfo::ServerGroup, State().selectServerGroup);
}

std::string GetCurrentNation()
{
    // Both "ko" and "ko-KR" give "ko", since substr takes the whole string when there is no
    // hyphen. Every other language is registered as TW.
    const std::string code = Application::LanguageCode();
    return code.substr(0, code.find('-')) == "ko" ? "KR" : "TW";
}

} // namespace BMAuth
