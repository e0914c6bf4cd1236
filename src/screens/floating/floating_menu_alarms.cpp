/*
 * Keeps the badges of the quick menu up to date. FollowAlarms ties server replies, new records and
 * a slow timer to the update of the badge they concern. After each of these the marks on the
 * floating button are worked out again from the badges themselves, so the badge has to be set
 * first.
 */
#include "data/player/offers/npc_requests.h"
#include "data/player/seasons.h"
#include "data/rules/hub_alarms.h"
#include "data/rules/shops/shops.h"
#include "framework/debug_x.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/idle_rewards.h"
#include "net/game_server/missions.h"
#include "net/game_server/npc_requests.h"
#include "net/game_server/purchases.h"
#include "net/game_server/scene_cards.h"
#include "net/game_server/summons.h"
#include "screens/floating/floating_menu_ui.h"

namespace {

constexpr std::int32_t RequestOfTheSummons = 1;
constexpr double RefreshSeconds = 5 * 60;
constexpr double ReplyLull = 0.1;

template<class T> Stream<> Settled(const Stream<T>& replies)
{
    return replies.AsSignal().Debounce(ReplyLull);
}

} // namespace

void FloatingMenuUI::FollowAlarms()
{
    // The log line is kept as a view, not a copy, so it must outlive the subscription, as a
    // literal does.
    const auto follow = [this](const Stream<>& cause, void (FloatingMenuUI::*update)(), std::string_view logLine = {}) {
        cause.Subscribe(this, [this, update, logLine] {
            (this->*update)();
            UpdateNaviAlarm();
            if (!logLine.empty())
                DebugX::Log(logLine);
        });
    };
    const auto isInStore = [] { return BMScene::CurrentScene() == SceneType::EStore; };
    // The first frame passes at once and fills the badges; after that one frame in 300 seconds
    // does.
    follow(Object()->OnFrame().ThrottleFirst(RefreshSeconds), &FloatingMenuUI::UpdateAlarm, "UpdateAlarm");
    follow(Settled(GameServer::OnDungeonAutoPlayRewardMainAsObservable()), &FloatingMenuUI::UpdateDungeon, "UpdateStoryAlarm");
    follow(OnNewRecords(), &FloatingMenuUI::UpdateAlarm, "UpdateAlarm");
    // The scene is asked after the lull, so what counts is where the player is then, not when the
    // reply came.
    follow(Settled(GameServer::OnGetMissionRewardAck()).Where(isInStore), &FloatingMenuUI::UpdateMenuShopAlarm);
    follow(Settled(GameServer::OnBuyShopGoodsAck()), &FloatingMenuUI::UpdateMenuShopAlarm); // free goods are gifts too
    follow(Settled(GameServer::OnGetRequestReward()), &FloatingMenuUI::UpdateRequestAlarm, "UpdateRequestAlarm");
    follow(Settled(GameServer::OnJoinDimensionGachaAck()), &FloatingMenuUI::UpdateGachaAlarm, "UpdateGachaAlarm");

    // The blacksmith has no badge of his own.
    const auto smithy = GameServer::OnSceneCardManufactureAck()
                            .Merge(GameServer::OnSceneCardSlotImmediateCommitAck())
                            .Merge(GameServer::OnSceneCardSlotRewardAck());
    follow(Settled(smithy), &FloatingMenuUI::UpdateNaviAlarm, "UpdateBlackSmith");
}

void FloatingMenuUI::UpdateAlarm()
{
    // Leaves the marks on the floating button alone; whoever calls this must run UpdateNaviAlarm
    // afterwards, as follow does.
    UpdateDungeon();
    UpdateRequestAlarm();
    UpdateGachaAlarm();
    UpdateMenuShopAlarm();
}

void FloatingMenuUI::UpdateDungeon()
{
    dungeonAlarm->Show(BMUserInfo::IsIdleRewardFull());
}

void FloatingMenuUI::UpdateRequestAlarm()
{
    // Shares the summons button with gachaNewAlarm, but follows the request and not the summons.
    gachaAlarm->Show(BMUserInfo::CheckClearRequest(RequestOfTheSummons));
}

void FloatingMenuUI::UpdateGachaAlarm()
{
    ShowPart(gachaNewAlarm, BMUserInfo::GetBRSeasonValue(SeasonType::Daily) && BMUserInfo::IsAlarmDimensionGacha());
}

void FloatingMenuUI::UpdateMenuShopAlarm()
{
    shopAlarm->Show(BMResource::HasShopGift(ShopFormDef::ShopLotation::MENU_SHOP));
}

void FloatingMenuUI::UpdateNaviAlarm()
{
    // Reads what the badges show, not the data behind them, so a badge that is out of date makes
    // this mark wrong too. The mark for something new is kept apart, and its badge may be none.
    floatingAlartAlarm->Show(gachaAlarm->IsOn() || shopAlarm->IsOn() || dungeonAlarm->IsOn());
    floatingNewAlarm->Show(gachaNewAlarm && gachaNewAlarm->IsOn());
}
