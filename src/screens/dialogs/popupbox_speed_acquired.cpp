#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/dungeons/br_dungeon_auto_play_fast_reward.h"
#include "base/records/dungeons/br_dungeon_auto_play_info.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/idle_rewards.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/popups/purchase_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/idle_rewards.h"
#include "net/game_server/login.h"
#include "net/protocol/game/idle_rewards.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/cells/resource_reward.h"

namespace {

constexpr std::int32_t NotEnoughText = 30178;
constexpr std::int32_t AllUsedText = 34454;
constexpr std::int32_t SecondsPerMinute = 60;
constexpr double SecondsBetweenPurchases = 1;

} // namespace

// Sells hours of idle rewards at once, a few times a day and dearer each time.
class PopupboxSpeedAcquired : public PopupBoxBase {
public:
    Link<BCTMPro> descText; // purchases made, and allowed
    Link<BCTMPro> goldValue;
    Link<BCTMPro> LvMateriaValue;
    Link<BCTMPro> LvExpValue;
    Link<ResourceReward> cost;
    Link<Button> buyBtn;
    std::int32_t DUNGEON_AUTO_PLAY_REWARD_TIME = BMContents::IdleStepSeconds;
    Link<ResourceReward> userResourceCount;
    FIELDS_OF(PopupBoxBase, descText, goldValue, LvMateriaValue, LvExpValue, cost, buyBtn, DUNGEON_AUTO_PLAY_REWARD_TIME,
              userResourceCount)

protected:
    void Start() override
    {
        iMaxTime = BMContents::GetFastRewardMaxTime();
        scriptReward = BMContents::GetDungeonRewardTimeInfo(BMUserInfo::State().UserDungoenAutoPlayInfo->DungeonID);
        init();

        // The session has shown the error, or the rewards.
        GameServer::OnGetDungeonAutoPlayFastRewardAck().Subscribe(this, [this](std::int32_t error) {
            if (error != 0)
                CloseSelf();
            else
                init();
        });

        // A purchase whose reply was lost has raised the day's count, so nothing is sold until that is known again.
        GameServer::OnLogin().Subscribe(this, [this](std::int32_t error) {
            iRewarTime = -1;
            if (error == 0)
                GameServer::DungeonSceneJoinReq();
        });
        GameServer::OnDungeonSceneJoinAsObservable().Subscribe(this, [this] { init(); });
        AimedPresses(*buyBtn).ThrottleFirst(SecondsBetweenPurchases).Subscribe(this, [this] { Buy(); });
    }

private:
    // Shows the next purchase; after the last one, that one.
    void init()
    {
        iRewarTime = BMUserInfo::State().dungeonAutoPlayFastReward->FastRewardRecvCount;
        const auto offer = BMContents::GetFastRewardTime(iRewarTime < iMaxTime ? iRewarTime + 1 : iMaxTime);
        if (!offer)
            return;

        cost->Init(offer->GetCost());
        ShowYield(offer->rewardMinute);
        ShowOwnedAmount();
        descText->SetText(iRewarTime, iMaxTime);
        if (buyBtn->Target())
            buyBtn->Target()->SetMaterial(iRewarTime >= iMaxTime ? BRLocalData::grayScale() : nullptr);
    }

    void ShowYield(std::int32_t rewardMinute)
    {
        const std::int32_t units = SecondsPerMinute / std::max(DUNGEON_AUTO_PLAY_REWARD_TIME, 1);
        for (const auto& row : scriptReward) {
            const auto type = static_cast<ResourceType>(row->resource_type1);
            const std::int64_t yield = BMContents::GetFastRewardBonus(type).Raised(row->val_1, rewardMinute, units);
            switch (type) {
            case ResourceType::Gold: goldValue->SetText(yield); break;
            case ResourceType::LvUpMet: LvMateriaValue->SetText(yield); break;
            case ResourceType::CharEXP: LvExpValue->SetText(yield); break;
            default: break;
            }
        }
    }

    // The amount is aligned to the right, and its icon keeps to its left.
    void ShowOwnedAmount()
    {
        userResourceCount->Init(BMUserInfo::GetResourceInfo(*cost->brResourceInfo));
        if (!userResourceCount->iconHelper || !userResourceCount->textCount)
            return;

        Transform& icon = userResourceCount->iconHelper->Object()->transform;
        if (!iconAnchoredPositionOriginal)
            iconAnchoredPositionOriginal = icon.AnchoredPosition();
        const float textWidth = userResourceCount->textCount->RenderedSize().x;
        icon.SetAnchoredPosition({iconAnchoredPositionOriginal->x - textWidth, icon.AnchoredPosition().y});
    }

    void Buy()
    {
        if (iRewarTime < 0)
            return;
        if (iRewarTime >= iMaxTime)
            BMPopupBox::ShowToast(BMString::GetString(AllUsedText));
        else if (BMUserInfo::CompareResourceValue(*cost->brResourceInfo))
            SendPurchase();
        else if (!BMPopupBox::ShowDirectBuyGoods(*cost->brResourceInfo))
            BMPopupBox::ShowMessage(BMString::GetString(NotEnoughText));
    }

    // A second request before the reply would be paid at a price that the player hasn't seen.
    void SendPurchase()
    {
        PaymentOf(*this).Send([] { GameServer::GetDungeonAutoPlayFastRewardReq(); });
    }

    std::optional<Vec2> iconAnchoredPositionOriginal;
    std::vector<Ref<const BRDungeonRewardTimeData>> scriptReward;
    std::int32_t iRewarTime = -1; // purchases made today; -1 while that is unknown
    std::int32_t iMaxTime = -1;
};
COMPONENT(PopupboxSpeedAcquired)
