#include "framework/popup_args/guild.h"
#include "net/session/br_net_game_server.h"
#include "sample/server/examples/examples.h"

namespace Examples {
namespace {

// The guild's scene has asked for it.
Ref<PopupBoxArg> InTheGuild()
{
    BRNetGameServer::Instance().proxy.GetGuildInfoReq();
    AwaitReplies();
    return PopupBoxArg::empty;
}

Ref<PopupBoxArg> Notice()
{
    InTheGuild();
    const auto arg = Ref<PBGuildChangeText>::Make();
    arg->guildmasterComment = true;
    return arg;
}

const Popups popups{
    {PopupBoxManageGuildMember, InTheGuild},
    {PopupBoxGuildSetting, InTheGuild},
    {PopupboxGuildChangeText, Notice},
    {PopupboxGuildChangeText, []() -> Ref<PopupBoxArg> { return Ref<PBGuildChangeText>::Make(); }, "word"},
};

} // namespace
} // namespace Examples
