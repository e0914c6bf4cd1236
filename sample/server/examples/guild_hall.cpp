/*
 * Opens the guild's scene and popups with guild data fetched from the server. Each example goes
 * through EnterGuild itself, so none relies on another having run first. Popups that need more
 * than the player's state then get an argument built from the fetched guild or from the guild
 * rules.
 */
#include "base/records/all.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_buffs.h"
#include "data/rules/guild/guild_rows.h"
#include "framework/popup_args/guild.h"
#include "framework/scene_args/tabs.h"
#include "net/protocol/game/guild.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

void EnterGuild()
{
    GameServer::GetGuildInfoReq();
    // Without this wait the code that follows could read State().GuildInfo before the reply has
    // filled it.
    AwaitReplies();
}

Ref<PopupBoxArg> InGuild()
{
    EnterGuild();
    return PopupBoxArg::empty;
}

Ref<PopupBoxArg> RequestOfOther()
{
    EnterGuild();
    // Read after EnterGuild, as the members come with the guild. The first member is the one who
    // asks, so the list must not be empty.
    const auto& members = BMUserInfo::State().GuildInfo->vecMember;
    const auto arg = Ref<PBSupportGuildItem>::Make();
    arg->requestInfo = Ref<BRGuildResourceRequestInfo>::Of({.GuildUID = BMUserInfo::State().GuildInfo->UID,
                                                            .AccountID = members.at(0)->AccountID,
                                                            .RequestUID = 1,
                                                            .RequestItem = BMGuild::GetGuildExchangeList().front()->GetCost()});
    return arg;
}

Ref<PopupBoxArg> ShopLevel()
{
    EnterGuild();
    return Ref<PBGuildShopLevelUp>::Make();
}

// Kind and level are template arguments because an example holds a plain function pointer, which
// can't carry values of its own.
template<std::int32_t Kind, std::int32_t Level> Ref<PopupBoxArg> Buff()
{
    EnterGuild();
    const auto arg = Ref<PBBuyGuildbuff>::Make();
    arg->buffInfo = BMGuild::GetGuildBuffLevelInfo(Kind, Level);
    return arg;
}

// The first entry names no tab and leaves the scene argument unset; the others prepare the same
// state and differ only in the tab they show.
const Scenes scenes{{SceneType::EGuildMain, EnterGuild},
                    {SceneType::EGuildMain, EnterGuild, "buffs", Shown<SAGuildMain, GuildTab::Buffs>},
                    {SceneType::EGuildMain, EnterGuild, "shop", Shown<SAGuildMain, GuildTab::Shop>},
                    {SceneType::EGuildMain, EnterGuild, "support", Shown<SAGuildMain, GuildTab::Support>},
                    {SceneType::EGuildMain, EnterGuild, "missions", Shown<SAGuildMain, GuildTab::Missions>}};

// The enhance popup takes the same argument type as the buying one, here with level 2 of kind
// 9001.
const Popups popups{{"PopupBoxGuildDonation"_popup, InGuild},
                    {"PopupBoxGuildLoginReward"_popup, InGuild},
                    {"PopupBoxGuildShopLevelUp"_popup, ShopLevel},
                    {"PopupboxBuyGuildbuff"_popup, Buff<9003, 1>},
                    {"PopupboxBuyGuildbuff"_popup, Buff<1, 1>, "not owned"},
                    {"PopupboxGuildBuffEnhance"_popup, Buff<9001, 2>},
                    {"PopupboxRequireGuildSupportItem"_popup, InGuild},
                    {"PopupboxSupportGuildItem"_popup, RequestOfOther}};

} // namespace
} // namespace Examples
