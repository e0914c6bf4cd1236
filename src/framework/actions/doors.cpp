#include "framework/actions/doors.h"

#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/social/guild.h"
#include "framework/actions/arena_doors.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"

static GameServerC2S::Proxy& Proxy()
{
    return BRNetGameServer::Instance().proxy;
}

void Doors::ToSummons(EDimensionGachaTabItemType tab)
{
    Ask(SendSummonsQuery, [this, tab] {
        BRLocalData::Instance().dimensionGachaSceneTab = tab;
        Enter(SceneType::EDimensionGacha);
    });
}

void Doors::ToStore(std::int32_t shopType)
{
    Ask([] { Proxy().GetLimitedShopInfoReq(); },
        [this, shopType] {
            if (shopType != -1)
                BRLocalData::Instance().menuShopSceneTab = shopType;
            Enter(SceneType::EStore);
        });
}

void Doors::ToGuild(std::int32_t tab, bool stack)
{
    BRLocalData::Instance().SelectGuildTab = tab;
    if (!BMUserInfo::IsInGuild())
        return BMScene::LoadScene(SceneType::EGuildList);
    Ask([] { Proxy().GetGuildInfoReq(); }, [this, stack] { Enter(SceneType::EGuildMain, stack, /*refresh*/ true); });
}

// The player may have to read of a new tier before he is admitted.
void Doors::ToArena(ArenaKind kind)
{
    if (Ask([kind] { ArenaDoors::Ask(kind); }, nullptr))
        admission = ArenaDoors::OnAdmitted(kind).First().Subscribe(&lifetime, [this, kind] { Enter(ArenaDoors::LobbyOf(kind)); });
}

void Doors::ToDimensionGap()
{
    To(SceneType::EDimentionGapStageSelect, [] { Proxy().JoinSceneDimensionGapReq(); });
}

void Doors::ToHeartHeater()
{
    To(SceneType::EHeartHeaterSelect, [] { Proxy().JoinaHeartHeaterReq(); });
}

void Doors::To(SceneType scene, const RequestGuard::Action& request)
{
    Ask(request, [this, scene] { Enter(scene); });
}

bool Doors::Ask(const RequestGuard::Action& request, RequestGuard::Action enter)
{
    if (!guard.Send(&lifetime, request, std::move(enter), [this] { admission.End(); }))
        return false;
    sceneChange = BMScene::OnLoadStart().First().Subscribe(&lifetime, [this] {
        admission.End();
        guard.Release();
    });
    return true;
}

void Doors::Enter(SceneType scene, bool stack, bool refresh)
{
    BMScene::LoadScene(scene, {.stack = stack, .refresh = refresh});
    entries.Publish();
}

void SendSummonsQuery()
{
    BRNetGameServer::Instance().proxy.JoinDimensionGachaReq(/*openGachaID*/ -1, /*actionType*/ 0,
                                                            /*choiceSummonHeroID*/ -1);
}
