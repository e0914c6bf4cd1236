/*
 * Draws a seasonal shop's goods with the counts already bought, the player's floor and the next
 * floor that widens the shop, and sends the player out once the season is over. The scene takes
 * goods and season end from the player's shop record and hands the goods to the scroll view, whose
 * cells look up their rows and supply the purchase request. A purchase's reply draws the goods
 * again, while the floors are drawn once at the start.
 */
#include "base/records/shops/br_ordeal_tower_shop.h"
#include "base/records/shops/br_ordeal_tower_shop_goods.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/merchants.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/tweens.h"
#include "framework/extensions/times.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/merchant.h"
#include "net/protocol/game/merchant.h"
#include "screens/merchant/exchange_goods_cell.h"
#include "widgets/timers/timer_ui.h"

namespace {

constexpr std::int32_t SeasonOverText = 12559;
constexpr double SeasonCheckSeconds = 0.1;
constexpr double ScrollSeconds = 1;

// The floor that the player has reached in the tower he came from; none before the first is cleared.
Ref<const DungeonData> ReachedFloor()
{
    // The argument is null if the scene was opened with one of another kind, or none. The search
    // then covers all groups instead of a single tower.
    const auto shown = BMScene::CurrentArg().As<SAOrdealShop>();
    const std::int32_t group = shown ? shown->group : BMUnit::AllGroups;
    const auto next = BMContents::GetDungeonData(BMContents::GetCurrentClearNextDungeon(ContentsType::OrdealTower, group));
    if (!next || BMContents::CheckDungeonClear(next->PreDungeonID()))
        return next;
    return BMContents::GetDungeonData(next->PreDungeonID());
}

} // namespace

// Joins the player's record of one offer to its table row: the row gives reward, price and limit,
// the record gives how many were bought.
class DungeonOrdealShopScrollViewItem : public ExchangeGoodsCell {
public:
    FIELDS_OF(ExchangeGoodsCell)

    void Init(const Ref<BROrdealTowerShopGoods>& goods)
    {
        // Kept because the UID is needed again when the player presses the buy button, long after
        // Init.
        info = goods;
        Show(BMResource::GetOrdealTowerShopGoodsInfo(goods->GoodsUID), goods->BuyCount);
    }

protected:
    RequestGuard::Action Purchase() const override
    {
        // Copies the UID instead of capturing this, as the action may run after the cell is gone.
        return [uid = info->GoodsUID] { GameServer::BuyOrdealTowerShopGoodsReq(uid); };
    }

private:
    Ref<BROrdealTowerShopGoods> info;
};
COMPONENT(DungeonOrdealShopScrollViewItem)

class DungeonOrdealShopScrollView : public RowScrollView<DungeonOrdealShopScrollViewItem, Ref<BROrdealTowerShopGoods>> {};
COMPONENT(DungeonOrdealShopScrollView)

// The ordeal tower's shop. It is open for a season, and higher floors bring it more goods.
class DungeonOrdealShopSceneInit : public BaseScene {
public:
    Link<BCTMPro> completeStageText, nextShopLevelStageText;
    Link<TimerUI> shopCloseTimer;
    Link<Button> backBtn;
    Link<DungeonOrdealShopScrollView> scrollView;
    FIELDS_OF(BaseScene, completeStageText, nextShopLevelStageText, shopCloseTimer, backBtn, scrollView)

protected:
    void Start() override
    {
        SetBackPressKey();
        backBtn->OnPress().Subscribe(this, BMScene::PreScene);
        // The purchase reply is passed as a reason to draw again, so the remaining counts follow
        // what was bought.
        KeepDrawn(this, [this] { ShowGoods(); }, GameServer::OnBuyOrdealTowerShopGoodsAck());
        ShowFloors();

        // Read once and copied into the check below, so the timer and the notice go by the same
        // moment even if the record is replaced while the scene is open.
        const DateTime end = BMUserInfo::GetOrdealTowerShop()->tmOpenSeasonEnd;
        shopCloseTimer->SetTime(end);
        // While a scene change is running the test fails, so the notice isn't opened over it.
        // First lets a single hit through, so the notice comes once and not ten times a second.
        const auto isOver = [end] { return BromExtentions::IsTimeOver(end) && !BMScene::isMoveScene(); };
        Interval(SeasonCheckSeconds).First(isOver).Subscribe(this, [this] {
            const auto notice = BMPopupBox::ShowMessage(BMString::GetString(SeasonOverText));
            // The player leaves on his confirmation, not at the moment the season ends.
            notice->subjectConfirm.Subscribe(this, BMScene::PreScene);
        });
    }

private:
    // The list comes back to where the player was.
    void ShowGoods()
    {
        // Read before the list is filled again, since that may move the content. Before the first
        // fill scrollRect may be unset, and the place is then the origin. The steps after
        // SetItemList use scrollRect unchecked, so it must be set by then.
        const Vec2 place = scrollView->scrollRect ? scrollView->scrollRect->ContentPosition() : Vec2{};
        scrollView->SetItemList(BMUserInfo::GetOrdealTowerShop()->vecGoodsInfo);
        // The content needs its new size before the scroll is worked out, otherwise the place
        // would be measured against the old layout.
        Layout::RebuildNow(scrollView->scrollRect->content);
        Tweens::Scroll(scrollView->scrollRect, place, ScrollSeconds);
    }

    void ShowFloors()
    {
        const auto floor = ReachedFloor();
        // -1 stands for no further stage. Without a reached floor next is -1, and both texts are
        // hidden.
        const std::int32_t next = floor ? BMResource::NextOrdealShopStageIndex(floor->Stage_index) : -1;
        completeStageText->Object()->Show(bool(floor));
        nextShopLevelStageText->Object()->Show(next != -1);
        if (floor)
            completeStageText->SetText(floor->Stage_index);
        // Also runs with -1, but the text has been hidden above in that case.
        nextShopLevelStageText->SetText(next);
    }
};
COMPONENT(DungeonOrdealShopSceneInit)
