#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/item_info.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/resources.h"
#include "data/rules/costs.h"
#include "data/rules/items/discount.h"
#include "data/rules/items/items.h"
#include "data/rules/items/merge_plan.h"
#include "engine/core/numbers.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tween_animation.h"
#include "engine/ui/tweens.h"
#include "framework/extensions/resources.h"
#include "framework/popup_args/equipment.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/reward_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/items.h"
#include "net/protocol/game/items.h"
#include "net/session/reply_publisher.h"
#include "net/session/request_guard.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/items/discount_badge.h"
#include "widgets/items/unit_equip_item_info_ui.h"
#include "widgets/resources/cost_row.h"
#include "widgets/small/quick_presses.h"

namespace {

constexpr std::int32_t NoPlanText = 33808;
constexpr std::int32_t DoneText = 5089;
constexpr std::int32_t ChooseCountText = "gear.chooseCount"_text;

constexpr double SliderRestSeconds = 0.5;
constexpr double RefreshDelaySeconds = 0.5;
constexpr float SlotJumpSeconds = 0.5f;
constexpr double NextSlotSeconds = 1;

Ref<BRResourceInfo> Copies(std::int32_t itemID, std::int64_t count)
{
    return Ref<BRResourceInfo>::Make(ResourceType::Item, itemID, -1, count);
}

void RefreshInventory()
{
    ReplyPublisher::Publish(GameServer::OnItemRefreshList, 0);
}

} // namespace

// Merges held copies of a piece of equipment into its next grade. Where they don't suffice, the smith first merges lower grades,
// with one request for each.
class PopupBoxInventoryWeaponEnhance : public PopupBoxBase {
public:
    Link<UnitEquipItemInfoUI> equipInfo; // the result
    Link<ScrollArea> scrollRectBase;
    Link<ResourceReward> material1; // copied for each step of the plan
    Link<ResourceReward> material3; // gold
    Link<DiscountBadge> saleObj;
    Link<CostRow> extraCosts;
    Link<BCTMPro> noPlanText;
    Link<SceneObject> countObj;
    Link<Slider> countSlider;
    Link<Button> countDownBtn, countUpBtn, enhanceBtn, closeBtn;
    Link<BCTMPro> countText, changeCountText;
    Link<SceneObject> countBuyProgress;
    Link<BCTMPro> progressText;
    Link<ResourceReward> material5; // copied for the cell that drops on the anvil
    Link<ParticleSystem> particleEffect, particleEffect5;
    Link<TweenAnimation> blackSmithAni;
    FIELDS_OF(PopupBoxBase, equipInfo, scrollRectBase, material1, material3, saleObj, extraCosts, noPlanText, countObj,
              countSlider, countDownBtn, countUpBtn, enhanceBtn, closeBtn, countText, changeCountText, countBuyProgress,
              progressText, material5, particleEffect, particleEffect5, blackSmithAni)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        item = BMUnit::ExpectedItemInfo(Expect<PBInventoryWeaponEnhance>(boxArg)->itemInfo->Type2);
    }

    // The inventory must not go on showing what a run has spent, also when its last reply is still to come.
    void ClosePopup() override
    {
        running.Stop();
        FlushRefresh();
        if (merging.IsBusy())
            GameServer::OnItemUpGrade().First().Subscribe(&Owner::Program(), RefreshInventory);
    }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn, [this] { isNotClose = false; });
        if (!item)
            return;
        AimedPresses(*enhanceBtn).Subscribe(this, [this] { PressEnhance(); });
        count = 1;
        KeepDrawn(this, [this] {
            if (running.IsRunning()) // which ends with a fresh look of its own
                return;
            FindMaximum();
            countObj->Show(iMaxCount > 1);
            SetCount(iMaxCount > 1 ? count : 1); // without a chooser there is nothing to choose
        });
        SetUpCountChooser();
    }

private:
    void FindMaximum()
    {
        iMaxCount = BMUnit::GetMostMerges(item->itemID);
        countSlider->SetRange(0, static_cast<float>(iMaxCount));
    }

    // While the slider moves only its number follows; the plan waits until it rests.
    void SetUpCountChooser()
    {
        QuickPresses(*countDownBtn).Subscribe(this, [this] { ChooseCount(SliderCount() - 1); });
        QuickPresses(*countUpBtn).Subscribe(this, [this] { ChooseCount(SliderCount() + 1); });
        countSlider->OnValue().Subscribe(this, [this] { ShowCount(); });
        countSlider->OnValue().Debounce(SliderRestSeconds).Subscribe(this, [this] { ChooseCount(SliderCount()); });
    }

    std::int64_t SliderCount() const { return std::min(Truncate(countSlider->Value()), iMaxCount); }
    bool IsSliderAhead() const { return countSlider->Value() != static_cast<float>(count); }

    void ChooseCount(std::int64_t wanted)
    {
        if (!running.IsRunning() && (wanted != count || IsSliderAhead()))
            SetCount(wanted);
    }

    void SetCount(std::int64_t wanted)
    {
        count = std::clamp(Saturate32(wanted), 0, iMaxCount);
        countSlider->SetValue(static_cast<float>(count));
        countDownBtn->Object()->Show(count > 0);
        countUpBtn->Object()->Show(count < iMaxCount);
        UpdateUI();
    }

    void ShowCount()
    {
        ShowPart(countText, !IsSliderAhead());
        ShowPart(changeCountText, IsSliderAhead());
        countText->SetText(count);
        changeCountText->SetText(SliderCount());
    }

    void UpdateUI()
    {
        ShowCount();
        equipInfo->Init(Copies(item->result_itemID, count), item->itemType);
        const auto planned = BMUnit::PlanMerges(item->itemID, count);
        if (!planned)
            BMPopupBox::ShowToast(BMString::GetString(NoPlanText));
        plan = planned.value_or(BMUnit::MergePlan{});
        ShowMaterials();

        const auto gold = Ref<BRResourceInfo>::Make(ResourceType::Gold, -1, -1, BMUnit::GetMergeGold(plan));
        material3->Object()->Show(item->gradeUp_gold != 0);
        material3->Init(gold);
        saleObj->Mark(*material3, plan.empty() ? 0 : BMUnit::GetItemGradeUpSale());
        enhanceBtn->SetUsable(!plan.empty() && BMUserInfo::CompareResourceValue(*gold) &&
                              CanPayEach(BMUnit::GetMergeExtras(plan)));
    }

    // What leaves the bag: a grade that only passes through the smith's hands has no cell.
    void ShowMaterials()
    {
        scrollRectBase->content->DestroyChildren();
        for (const auto& step : plan) {
            const std::int64_t held = BMUserInfo::GetResourceValue(ResourceType::Item, step.item->req_itemID);
            if (held > 0)
                material1->CopyTo(scrollRectBase->content, Copies(step.item->req_itemID, std::min(held, step.Consumption())));
        }
        extraCosts->Show(BMUnit::GetMergeExtras(plan));
        ShowPart(noPlanText, plan.empty());
        noPlanText->SetStringID(iMaxCount > 0 ? ChooseCountText : NoPlanText);
    }

    // Only a plan that the player has seen is run.
    void PressEnhance()
    {
        if (IsSliderAhead())
            return ChooseCount(SliderCount());
        if (!running.IsRunning())
            running = Run(PlayEnhance());
    }

    Sequence PlayEnhance()
    {
        const bool bMulty = plan.size() > 1;
        BRLocalData::Instance().upgradeLastReward = Ref<BRResourceInfo>::Make();
        SetBusy(true);
        countBuyProgress->Show(bMulty);
        buyCount = 0;
        for (std::size_t step = 0; step < plan.size() && buyCount == step; ++step) {
            progressText->SetText(buyCount, plan.size());
            if (bMulty)
                co_await DropOnAnvil(plan[step]);
            Send(plan[step]);
            co_await Until([this] { return !merging.IsBusy(); });
        }
        const bool isMade = buyCount == plan.size();
        countBuyProgress->Show(false);
        SetBusy(false);
        if (buyCount > 0)
            Celebrate(bMulty);
        FindMaximum();
        SetCount(isMade ? 0 : bMulty ? 1 : count);
    }

    void SetBusy(bool isBusy)
    {
        isNotClose = isBusy;
        for (const Link<Control> control :
             std::initializer_list<Link<Control>>{enhanceBtn, countSlider, countDownBtn, countUpBtn})
            control->SetUsable(!isBusy);
    }

    Sequence DropOnAnvil(BMUnit::MergeStep step)
    {
        const auto drop = Copies(step.item->itemID, step.Consumption());
        const auto cell = material5->CopyTo(material5->Object()->Parent(), drop)->Object();
        Tweens::MoveY(cell, -cell->transform.Height(), SlotJumpSeconds).Relative().SetEase(Ease::OutElastic, 1, SlotJumpSeconds);
        co_await Seconds(NextSlotSeconds);
        cell->Destroy();
        blackSmithAni->Restart();
        particleEffect5->Play();
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_anvil");
    }

    void Send(const BMUnit::MergeStep& step)
    {
        if (const BMError error = BMUnit::CheckUpgradeItem(step.item->itemID, step.merges, /*equipped=*/false);
            error != BMError::None)
            return BMPopupBox::ShowClientError(error);
        const auto merged = [this] {
            ++buyCount;
            isInventoryStale = true;
        };
        merging.Send(
            this, [&] { GameServer::ItemGradeUpReq(step.item->itemID, step.merges); }, GameServer::OnItemUpGrade().NotNone(),
            merged);
    }

    void Celebrate(bool bMulty)
    {
        particleEffect->Play();
        Timer(bMulty ? 0 : RefreshDelaySeconds).Subscribe(this, [this] { FlushRefresh(); });
        if (!bMulty) {
            BMSound::Instance()->PlayAudioClipEffectSound("sfx_itemGradeUp");
            BMPopupBox::ShowToast(BMString::GetString(DoneText));
        } else if (const auto made = BRLocalData::Instance().upgradeLastReward; !BromExtentions::IsNone(*made)) {
            BMPopupBox::ShowPopupboxReward({made});
        }
    }

    void FlushRefresh()
    {
        if (std::exchange(isInventoryStale, false))
            RefreshInventory();
    }

    Ref<const ItemInfo> item;
    std::int32_t count = 0, iMaxCount = 0; // of results
    BMUnit::MergePlan plan;
    std::size_t buyCount = 0; // the steps of the run that are done
    bool isInventoryStale = false;
    RunSlot running;
    AimedGuard merging;
};
COMPONENT(PopupBoxInventoryWeaponEnhance)
