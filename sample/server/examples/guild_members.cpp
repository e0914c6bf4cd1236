/*
 * Prepares the popups for managing members, settings and guild texts. Most need only the fetched
 * guild and take the empty argument.
 */
#include "framework/popup_args/guild.h"
#include "net/protocol/game/guild.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// The guild's scene has asked for it.
Ref<PopupBoxArg> InTheGuild()
{
    GameServer::GetGuildInfoReq();
    AwaitReplies();
    return PopupBoxArg::empty;
}

Ref<PopupBoxArg> Notice()
{
    // Called for the fetch alone; the empty argument it returns is dropped in favour of the one
    // built below.
    InTheGuild();
    const auto arg = Ref<PBGuildChangeText>::Make();
    arg->guildmasterComment = true;
    return arg;
}

// The "word" variant fetches nothing and leaves guildmasterComment at its default.
const Popups popups{
    {"PopupBoxManageGuildMember"_popup, InTheGuild},
    {"PopupBoxGuildSetting"_popup, InTheGuild},
    {"PopupboxGuildChangeText"_popup, Notice},
    {"PopupboxGuildChangeText"_popup, []() -> Ref<PopupBoxArg> { return Ref<PBGuildChangeText>::Make(); }, "word"},
};

} // namespace
} // namespace Examples
