#include "framework/actions/doors.h"

#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/social/guild.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"

void Doors::ToSummons(EDimensionGachaTabItemType tab)
{
    const auto enter = [this, tab] {
        BRLocalData::Instance().dimensionGachaSceneTab = tab;
        Enter(SceneType::EDimensionGacha);
    };
    if (guard.Await(&lifetime, BRNetGameServer::Instance().OnJoinDimensionGachaAck(), enter))
        SendSummonsQuery();
}

void Doors::ToStore(std::int32_t shopType)
{
    const auto enter = [this, shopType] {
        if (shopType != -1)
            BRLocalData::Instance().menuShopSceneTab = shopType;
        Enter(SceneType::EStore);
    };
    auto& session = BRNetGameServer::Instance();
    if (guard.Await(&lifetime, session.OnGetLimitedShopInfoAck(), enter))
        session.proxy.GetLimitedShopInfoReq(RmiContext::Reliable);
}

void Doors::ToGuild(std::int32_t tab, bool stack)
{
    BRLocalData::Instance().SelectGuildTab = tab;
    if (!BMUserInfo::IsInGuild())
        return BMScene::LoadScene(SceneType::EGuildList);

    auto& session = BRNetGameServer::Instance();
    const auto enter = [this, stack] { Enter(SceneType::EGuildMain, stack, /*refresh*/ true); };
    if (guard.Await(&lifetime, session.OnGetGuildInfoAck(), enter))
        session.proxy.GetGuildInfoReq(RmiContext::Reliable);
}

void Doors::Enter(SceneType scene, bool stack, bool refresh)
{
    BMScene::LoadScene(scene, stack, refresh);
    entries.Publish();
}

void SendSummonsQuery()
{
    BRNetGameServer::Instance().proxy.JoinDimensionGachaReq(RmiContext::Reliable, /*openGachaID*/ -1, /*actionType*/ 0,
                                                            /*choiceSummonHeroID*/ -1);
}
