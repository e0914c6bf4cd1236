#include "base/records/all.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_buffs.h"
#include "data/rules/guild/guild_rows.h"
#include "framework/popup_args/guild.h"
#include "net/session/br_net_game_server.h"
#include "sample/server/examples/examples.h"

namespace Examples {
namespace {

template<std::int32_t Tab> void EnterGuild()
{
    BRNetGameServer::Instance().proxy.GetGuildInfoReq();
    AwaitReplies();
    BRLocalData::Instance().SelectGuildTab = Tab;
}

Ref<PopupBoxArg> InGuild()
{
    EnterGuild<0>();
    return PopupBoxArg::empty;
}

Ref<PopupBoxArg> RequestOfOther()
{
    EnterGuild<0>();
    const auto& members = BMUserInfo::State().GuildInfo->vecMember;
    const auto arg = Ref<PBSupportGuildItem>::Make();
    arg->requestInfo = Ref<BRGuildResourceRequestInfo>::Of({.GuildUID = BMUserInfo::State().GuildInfo->UID,
                                                            .AccountID = members.front()->AccountID,
                                                            .RequestUID = 1,
                                                            .RequestItem = BMGuild::GetGuildExchangeList().front()->GetCost()});
    return arg;
}

Ref<PopupBoxArg> ShopLevel()
{
    EnterGuild<2>();
    return Ref<PBGuildShopLevelUp>::Make();
}

template<std::int32_t Kind, std::int32_t Level> Ref<PopupBoxArg> Buff()
{
    EnterGuild<1>();
    const auto arg = Ref<PBBuyGuildbuff>::Make();
    arg->buffInfo = BMGuild::GetGuildBuffLevelInfo(Kind, Level);
    return arg;
}

const Scenes scenes{{SceneType::EGuildMain, EnterGuild<0>},
                    {SceneType::EGuildMain, EnterGuild<1>, "buffs"},
                    {SceneType::EGuildMain, EnterGuild<2>, "shop"},
                    {SceneType::EGuildMain, EnterGuild<3>, "support"},
                    {SceneType::EGuildMain, EnterGuild<4>, "missions"}};

const Popups popups{{PopupBoxGuildDonation, InGuild},
                    {PopupBoxGuildLoginReward, InGuild},
                    {PopupBoxGuildShopLevelUp, ShopLevel},
                    {PopupboxBuyGuildbuff, Buff<9003, 1>},
                    {PopupboxBuyGuildbuff, Buff<1, 1>, "not owned"},
                    {PopupboxGuildBuffEnhance, Buff<9001, 2>},
                    {PopupboxRequireGuildSupportItem, InGuild},
                    {PopupboxSupportGuildItem, RequestOfOther}};

} // namespace
} // namespace Examples
