/*
 * Prepares the server choice shown at sign-in. The popup's argument is empty, so the groups, the
 * selected group and the nations are written into the shared sign-in state before it is made.
 */
#include "framework/popup_args/sign_in.h"
#include "account/auth.h"
#include "account/server_info.h"
#include "base/records/account/br_account_info.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/account/br_server_group_info.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

CenterserverGroupInfo Group(std::int32_t id, std::int32_t userCount)
{
    const std::string name = std::to_string(id == 1 ? "servers.group.new"_text : "servers.group.veteran"_text);
    return {Ref<BRServerGroupInfo>::Of({.GroupID = id, .ServerName = name, .UserCount = userCount})};
}

Ref<PopupBoxArg> ServerChoice()
{
    std::vector groups{Group(1, 120), Group(2, 640)};
    // Only the veteran group gets an account, so the list shows one group with a player and one
    // without.
    groups[1].accountInfo = {Ref<BRAccountInfo>::Of({.NickName = "Rowan", .Exp = 9000, .RepresentProfile = 2, .SkinID = -1})};
    // Files the groups under the nation selected at the moment; a later change of nation would
    // miss them.
    BMAuth::Unsaved().serverGroupInfo[BMAuth::State().selectNationID] = groups;
    BMAuth::Unsaved().selectServerGroup = 2;
    // Fills in three nations only if none are known, so a list already there stays as it is.
    if (BMServerInfo::centerInfo().empty())
        BMServerInfo::centerInfo() = {{.nationID = 10, .nationName = 905001},
                                      {.nationID = 22, .nationName = 905002},
                                      {.nationID = 23, .nationName = 905003}};
    return Ref<PBSelectServer>::Make();
}

const Popups popups{
    {"PopupBoxSelectServer"_popup, ServerChoice},
};

} // namespace
} // namespace Examples
