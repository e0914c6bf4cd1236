#include "screens/world/world_map_scene.h"

#include "base/records/shops/br_packman.h"
#include "data/player/offers/merchants.h"
#include "engine/ui/tweens.h"
#include "net/game_server/merchant.h"
#include "net/protocol/game/merchant.h"

namespace {

constexpr float HiddenMapHeight = 100;
constexpr double SlideSeconds = 0.5;

} // namespace

void WorldMapScene::Start()
{
    ShowMerchantTime();
    GameServer::OnGetPackmanNowInfoAck().Subscribe(this, [this] { ShowMerchantTime(); });
    GameServer::GetPackmanNowInfoReq();
    Watch([this] { return shopTimer->IsTimeOver(); }).Skip(1).Where(std::identity()).Subscribe(this, [] {
        GameServer::GetPackmanNowInfoReq();
    });
    move.Subscribe(this, [this](bool hidden) { SetMapHidden(hidden); });
}

void WorldMapScene::ShowMerchantTime()
{
    const DateTime reset = BMUserInfo::GetPackman()->tmReset;
    shopTimer->Object()->Show(reset.IsSet());
    if (reset.IsSet())
        shopTimer->SetTime(reset);
}

void WorldMapScene::SetMapHidden(bool hidden)
{
    Tweens::MoveY(background, hidden ? HiddenMapHeight : 0, SlideSeconds);
    Tweens::Fade(blurCanvas, hidden ? 0 : 1, moveAniDuration);
    if (const auto group = background->Get<CanvasGroup>()) {
        group->SetBlocksTouches(!hidden);
        Tweens::Fade(group, hidden ? 0 : 1, moveAniDuration);
    }
}
