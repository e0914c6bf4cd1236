#include "base/records/items/br_accessory_info.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/resources.h"
#include "data/rules/events/locks.h"
#include "data/rules/items/accessories.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tween_animation.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/accessories.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/accessories.h"
#include "net/protocol/game/accessories.h"
#include "net/session/request_guard.h"
#include "screens/accessories/accessory_fusion_scroll_view.h"
#include "screens/accessories/accessory_relay_point_ui.h"
#include "screens/accessories/accessory_stat_tooltip.h"
#include "widgets/buttons/amber_button.h"
#include "widgets/items/accessory_profile.h"

namespace {

constexpr std::int32_t NoSupport = -1;

constexpr Vec2 ListSize{640, 515};
constexpr double ListGrowSeconds = 0.3;
constexpr double RatioFadeSeconds = 0.2;
constexpr double TooltipFadeSeconds = 0.35;
constexpr double TooltipStaySeconds = 2.65;

void PlaySound(std::string_view name)
{
    BMSound::Instance()->PlayAudioClipEffectSound(name);
}

} // namespace

// Spends two accessories, and perhaps an item that helps, on the try to raise a third to the next grade.
class PopupboxAccessoryFusion : public PopupBoxBase {
public:
    Link<AccessoryProfile> profileBase, profileSlot1, profileSlot2;
    Link<AccessoryStatTooltip> tooltip1, tooltip2;
    Link<ResourceReward> accessorySupportSlot;
    Link<SceneObject> accessorySupportSlotObj;
    Link<AccessoryFusionScrollView> scrollView;
    Link<AccessoryRelayPointUI> relayPointUI;
    Link<BCTMPro> fusionRandText;
    Link<CanvasGroup> fusionRatioText;
    Link<SceneObject> fusionFailText, touchBlock;
    Link<SceneObject> noMaterials; // explains a list without accessories
    Link<ParticleSystem> fusionSuccessParticle, fusionFailParticle;
    float fusionSuccessParticleTime = 2, fusionSuccessParticleTime2 = 2, fusionFailParticleTime = 2;
    Link<Button> closeBtn, fusionBtn, autoBtn;
    FIELDS_OF(PopupBoxBase, profileBase, profileSlot1, profileSlot2, tooltip1, tooltip2, accessorySupportSlot,
              accessorySupportSlotObj, scrollView, relayPointUI, fusionRandText, fusionRatioText, fusionFailText, touchBlock,
              fusionSuccessParticle, fusionFailParticle, fusionSuccessParticleTime, fusionSuccessParticleTime2,
              fusionFailParticleTime, closeBtn, fusionBtn, autoBtn, noMaterials)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { baseUID = Expect<PBAccessoryFusion>(boxArg)->accessoryUID; }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        fusionBtn->OnPress().Subscribe(this, [this] { Fuse(); });
        autoBtn->OnPress().Subscribe(this, [this] { AutoFill(); });
        scrollView->OnItemSelect().Subscribe(this, [this](Link<ResourceReward> cell) { PressCell(*cell->brResourceInfo); });
        accessorySupportSlot->Object()->Get<Button>()->OnPress().Subscribe(this, [this] { ChooseSupport(NoSupport); });
        for (const auto& slot : Slots())
            slot->OnPress().Subscribe(this, [this, slot] { TakeOut(*slot); });
        OnNewRecords().Subscribe(this, [this] {
            if (!outcome.IsRunning())
                ChooseAgain();
        });
        UpdateUI();
        Tweens::Resize(scrollView->Object(), ListSize, ListGrowSeconds);
    }

private:
    std::array<Link<AccessoryProfile>, 2> Slots() const { return {profileSlot1, profileSlot2}; }

    // For -1, the first empty one.
    Link<AccessoryProfile> SlotWith(std::int64_t accessoryUID) const
    {
        for (const auto& slot : Slots())
            if (slot->GetUID() == accessoryUID)
                return slot;
        return nullptr;
    }

    void UpdateUI()
    {
        const auto base = BMUserInfo::GetAccessoryInfo(baseUID);
        if (!base)
            return CloseSelf();
        const bool withSupport = !BMEvent::CheckSystemFunctionOff(SystemFunction::FusionSupport);
        profileBase->Init(base, /*bDrawEquipedHero=*/false);
        for (const auto& slot : Slots())
            slot->SetEmpty();
        accessorySupportSlotObj->Show(withSupport);
        relayPointUI->Init(*base);
        scrollView->Fill(*base, withSupport);
        noMaterials->Show(scrollView->GetAccessoryList().empty());
        ShowReady(fusionBtn, false);
        ChooseSupport(NoSupport);
    }

    // A reply that was lost with the connection may have spent what is chosen. The rest stays.
    void ChooseAgain()
    {
        const std::array materials{profileSlot1->GetUID(), profileSlot2->GetUID()};
        const std::int32_t support = supportID;
        UpdateUI();
        if (!BMUserInfo::GetAccessoryInfo(baseUID))
            return;
        for (const std::int64_t offered : scrollView->GetAccessoryList())
            if (std::ranges::count(materials, offered) > 0)
                PutIn(*SlotWith(-1), offered);
        if (BMUserInfo::CompareResourceValue(1, ResourceType::AccessSupport, support))
            ChooseSupport(support);
    }

    void ChooseSupport(std::int32_t itemID)
    {
        supportID = itemID;
        accessorySupportSlot->Object()->Show(itemID != NoSupport);
        if (itemID != NoSupport)
            accessorySupportSlot->Init(Ref<BRResourceInfo>::Make(ResourceType::AccessSupport, itemID, -1, 1));
        scrollView->SelectAccessorySupport(itemID);
        const std::int32_t perMille = BMUnit::GetAccessoryFusionRatioWithAccessorySupport(profileBase->GetInfo()->ID, itemID);
        fusionRandText->SetText(static_cast<float>(std::min(perMille, 1000)) / 10);
    }

    void PressCell(const BRResourceInfo& record)
    {
        ShowRatioAgain();
        if (record.Type1 == ToInt(ResourceType::AccessSupport))
            return ChooseSupport(record.Type2 == supportID ? NoSupport : record.Type2);

        const auto material = BMUserInfo::GetAccessoryInfo(record.Value1);
        if (!material)
            return UpdateUI();
        if (material->EquipUnitUID != -1)
            return BMPopupBox::ShowClientError(BMError::Error_DontUseAccessoryByMaterial);
        if (const auto filled = SlotWith(material->UID))
            return TakeOut(*filled);
        const auto slot = SlotWith(-1);
        if (!slot)
            return BMPopupBox::ShowClientError(BMError::Error_AccessoryFusionNoHaveEmptySlot);

        PutIn(*slot, material->UID);
        if (!BMUnit::IsMaterialAccessory(material->ID))
            ShowTooltip(slot == profileSlot1 ? *tooltip1 : *tooltip2, *material);
    }

    void PutIn(AccessoryProfile& slot, std::int64_t accessoryUID)
    {
        slot.Init(accessoryUID);
        scrollView->SelectAccessory(accessoryUID);
        ShowReady(fusionBtn, !SlotWith(-1));
    }

    void TakeOut(AccessoryProfile& slot)
    {
        scrollView->DeselectAccessory(slot.GetUID());
        slot.SetEmpty();
        ShowReady(fusionBtn, false);
        HideTooltips();
    }

    void AutoFill()
    {
        HideTooltips();
        ShowRatioAgain();
        for (const std::int64_t candidate : scrollView->GetAccessoryList())
            if (const auto slot = SlotWith(-1); slot && !SlotWith(candidate))
                PutIn(*slot, candidate);
    }

    void ShowTooltip(AccessoryStatTooltip& tooltip, const BRAccessoryInfo& material)
    {
        HideTooltips();
        tooltip.Fill(material);
        const auto group = tooltip.Object()->Get<CanvasGroup>();
        tooltipSeq = TweenSequence::New(this)
                         .Append(Tweens::Fade(group, 1, TooltipFadeSeconds))
                         .AppendInterval(TooltipStaySeconds)
                         .Append(Tweens::Fade(group, 0, TooltipFadeSeconds));
    }

    void HideTooltips()
    {
        tooltipSeq.Kill();
        for (const auto& tooltip : {tooltip1, tooltip2})
            tooltip->Object()->Get<CanvasGroup>()->SetAlpha(0);
    }

    void ShowRatioAgain()
    {
        fusionRatioText->SetAlpha(1);
        fusionFailText->Show(false);
    }

    void Fuse()
    {
        HideTooltips();
        if (SlotWith(-1))
            return BMPopupBox::ShowClientError(BMError::Error_AccessoryFusionSlotIsEmpty);

        const auto answered = [this](const Ref<BRAccessoryInfo>& made) { outcome = Run(PlayOutcome(made)); };
        if (outcome.IsRunning())
            return;
        fusing.Send(
            this,
            [&] {
                SetBusy(true);
                GameServer::AccessoryComposeReq(baseUID, {profileSlot1->GetUID(), profileSlot2->GetUID()},
                                                supportID == NoSupport ? std::vector<std::int32_t>{} : std::vector{supportID});
            },
            GameServer::OnAccessoryComposeAck(), answered, [this] { SetBusy(false); });
    }

    void SetBusy(bool isBusy)
    {
        isNotClose = isBusy;
        touchBlock->Show(isBusy);
    }

    // `made` is none when the fusion has failed.
    Sequence PlayOutcome(Ref<BRAccessoryInfo> made)
    {
        PlaySound("sfx_accessory_fusion_start");
        Tweens::Fade(fusionRatioText, 0, RatioFadeSeconds);
        (made ? fusionSuccessParticle : fusionFailParticle)->Play();
        co_await Seconds(made ? fusionSuccessParticleTime + fusionSuccessParticleTime2 : fusionFailParticleTime);
        SetBusy(false);
        made ? ShowSuccess(made) : ShowFailure();
    }

    void ShowSuccess(Ref<BRAccessoryInfo> made)
    {
        const auto success = Ref<PBAccessoryFusionSccess>::Make();
        success->accessoryInfo = std::move(made);
        CloseSelf();
        BMPopupBox::ShowPopupBox(success);
    }

    void ShowFailure()
    {
        PlaySound("sfx_accessory_fusion_fail");
        UpdateUI();
        fusionFailText->Show(true);
        for (const auto& animation : TweenAnimation::AllOn(fusionFailText))
            animation->Restart();
    }

    std::int64_t baseUID = -1;
    std::int32_t supportID = NoSupport;
    Tween tooltipSeq;
    RunSlot outcome;
    AimedGuard fusing;
};
COMPONENT(PopupboxAccessoryFusion)
