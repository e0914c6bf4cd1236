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

// The least is the best for a newcomer.
std::pair<bool, std::int32_t> Crowding(const CenterserverGroupInfo& group)
{
    return {group.serverInfo->RecommendServer != 1, group.serverInfo->UserCount};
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

    const auto home = std::ranges::find_if(groups, [](const auto& group) { return !group.accountInfo.empty(); });
    if (State().selectServerGroup == -1 && home != groups.end())
        Choose(*home);
    if (!GetCurrentSelectServer())
        Choose(*std::ranges::min_element(groups, {}, Crowding));
    return FindBy(GetCurrentSelectServer()->accountInfo, &BRAccountInfo::ServerGroup, State().selectServerGroup);
}

std::string GetCurrentNation()
{
    const std::string code = Application::LanguageCode();
    return code.substr(0, code.find('-')) == "ko" ? "KR" : "TW";
}

} // namespace BMAuth
