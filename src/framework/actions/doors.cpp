/*
 * Leads from a button to a scene by way of a server request. Each way first checks what the client
 * already knows, such as an event lock, then hands its request to Ask, which lets it through only
 * if the guard is free. The reply leads to Enter, which loads the scene and tells the followers of
 * OnEntered. Arenas differ: their entry waits in the admission slot, outside the guard's own
 * action.
 */
#include "framework/actions/doors.h"

#include "content/texts/bm_string.h"
#include "data/player/social/guild.h"
#include "data/rules/events/locks.h"
#include "framework/actions/arena_doors.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/shop.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/dimension_gap.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/heart_heater.h"
#include "net/protocol/game/shops.h"
#include "net/protocol/game/summons.h"

namespace {

constexpr std::int32_t ClosedText = 7631;

// Tells the player, if an event has closed the feature.
bool TellIfClosed(bool isClosed)
{
    if (isClosed)
        BMPopupBox::ShowToast(BMString::GetString(ClosedText));
    return isClosed;
}

} // namespace

void Doors::ToSummons(EDimensionGachaTabItemType tab)
{
    Ask(SendSummonsQuery, [this, tab] { Enter(Ref<SASummons>::Make(tab)); });
}

void Doors::ToStore(std::int32_t shopType)
{
    Ask([] { GameServer::GetLimitedShopInfoReq(); }, [=, this] { Enter(Ref<SAShop>::Make(SceneType::EStore, shopType)); });
}

void Doors::ToGuild(GuildTab tab, bool stack)
{
    if (TellIfClosed(BMEvent::CheckGuildLockEvent()))
        return;
    // This goes straight to the list: nothing is asked, the guard is not consulted, and OnEntered
    // does not fire.
    if (!BMUserInfo::IsInGuild())
        return BMScene::LoadScene(SceneType::EGuildList);
    Ask([] { GameServer::GetGuildInfoReq(); },
        [=, this] { Enter(Ref<SAGuildMain>::Make(tab), {.stack = stack, .refresh = true}); });
}

// The player may have to read of a new tier before he is admitted.
void Doors::ToArena(ArenaKind kind)
{
    // Indexed by the kind's number, so the order must be that of ArenaKind.
    constexpr ContentsType Contents[] = {ContentsType::ArenaAttack, ContentsType::TagArenaAttack, ContentsType::WorldArena};
    if (TellIfClosed(BMEvent::CheckArenaLockEvent(Contents[ToInt(kind)])))
        return;
    // The guard gets no action to run, since the reply alone does not yet admit the player. The
    // entry hangs on OnAdmitted instead, and only if the request went out; otherwise a press while
    // the guard is busy would replace the admission already waited for.
    if (Ask([kind] { ArenaDoors::Ask(kind); }, nullptr))
        admission = ArenaDoors::OnAdmitted(kind).First().Subscribe(&lifetime, [this, kind] { Enter(ArenaDoors::LobbyOf(kind)); });
}

void Doors::ToDimensionGap()
{
    To(SceneType::EDimentionGapStageSelect, [] { GameServer::JoinSceneDimensionGapReq(); });
}

void Doors::ToHeartHeater()
{
    if (TellIfClosed(BMEvent::CheckHeartHeaterLockEvent()))
        return;
    To(SceneType::EHeartHeaterSelect, [] { GameServer::JoinaHeartHeaterReq(); });
}

void Doors::To(SceneType scene, const RequestGuard::Action& request)
{
    Ask(request, [this, scene] { Enter(scene); });
}

void Doors::To(Ref<SceneArg> shown, const RequestGuard::Action& request)
{
    Ask(request, [this, shown] { Enter(shown); });
}

bool Doors::Ask(const RequestGuard::Action& request, RequestGuard::Action enter)
{
    // The last callback ends a waiting admission, so that a refused arena request leaves nothing
    // behind that could open the lobby later.
    if (!guard.Send(&lifetime, request, std::move(enter), [this] { admission.End(); }))
        return false;
    // Tutorials announce their loading on a stream of their own, so both are followed. Whichever
    // comes first drops the admission and frees the guard, and a late reply can't pull the player
    // out of the new scene.
    const auto changes = BMScene::OnLoadStart().AsSignal().Merge(BMScene::OnTutorialLoadStart().AsSignal());
    sceneChange = changes.First().Subscribe(&lifetime, [this] {
        admission.End();
        guard.Release();
    });
    return true;
}

void Doors::Enter(SceneType scene)
{
    // The scene is asked for before entries is published, so whoever follows OnEntered finds the
    // change already requested. Both overloads keep this order.
    BMScene::LoadScene(scene);
    entries.Publish();
}

void Doors::Enter(Ref<SceneArg> shown, BMScene::ChangeOptions options)
{
    BMScene::LoadScene(std::move(shown), options);
    entries.Publish();
}

void SendSummonsQuery()
{
    GameServer::JoinDimensionGachaReq(/*openGachaID=*/-1, /*actionType=*/0,
                                      /*choiceSummonHeroID=*/-1);
}
