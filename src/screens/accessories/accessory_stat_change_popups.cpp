#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_accessory_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/accessories.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/accessories.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/accessories.h"
#include "net/game_server/purchases.h"
#include "net/protocol/game/accessories.h"
#include "screens/accessories/accessory_stat_change_ui.h"
#include "widgets/resources/cost_row.h"

namespace {

constexpr double RollRestSeconds = 1;

// The SelectType of AccessoryStatChangeFixReq.
enum class Decision { Discard = 0, Keep = 1 };

} // namespace

// What the popups before and after a re-roll share: the stats, the price, and the request for a roll.
class AccessoryRollPopup : public PopupBoxBase {
public:
    Link<AccessoryStatChangeUI> statUI;
    Link<CostRow> changeCost;
    FIELDS_OF(PopupBoxBase, statUI, changeCost)

protected:
    void Start() override
    {
        KeepDrawn(this, [this] { UpdateChangeCost(); }, GameServer::OnBuyShopGoodsAck());
    }

    void UpdateChangeCost() { changeCost->Show(Costs()); }

    // What is lacking is offered for sale.
    bool Affords() const
    {
        return std::ranges::all_of(Costs(), [](const auto& cost) {
            return BMPopupBox::HasOrOffer(*cost, BMError::Error_NotEnoughAccessoryStatChangeTicket, {.countControllAble = true});
        });
    }

    void Roll(Handler<Ref<BRAccessoryInfo>> rolled, std::function<void()> failed = nullptr)
    {
        PaymentOf(*this).Send(
            this,
            [&] {
                GameServer::AccessoryStatChangeReq(accessory->UID, statChangeLockSlot == -1 ? std::vector<std::int32_t>{}
                                                                                            : std::vector{statChangeLockSlot});
            },
            GameServer::OnAccessoryStatChangeAck(), std::move(rolled), std::move(failed));
    }

    void LeadTo(Ref<PopupBoxArg> next)
    {
        BMPopupBox::ShowPopupBox(std::move(next));
        CloseSelf();
    }

    Ref<BRAccessoryInfo> accessory;
    std::int32_t statChangeLockSlot = -1;

private:
    CostRow::Costs Costs() const { return BMUnit::GetAccessoryStatChangeCost(accessory->ID, statChangeLockSlot != -1); }
};

// Before the roll: the player may lock a stat.
class PopupboxAccessoryStatChange : public AccessoryRollPopup {
public:
    Link<Button> changeBtn, closeBtn;
    FIELDS_OF(AccessoryRollPopup, changeBtn, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { accessory = Expect<PBAccessoryStatChange>(boxArg)->accessoryInfo; }

protected:
    void Start() override
    {
        AccessoryRollPopup::Start();
        CloseOnPress(closeBtn);
        AimedPresses(*changeBtn).ThrottleFirst(RollRestSeconds).Subscribe(this, [this] { PressChange(); });
        statUI->OnChangeLockSlot().Subscribe(this, [this](std::int32_t slot) {
            statChangeLockSlot = slot;
            statUI->InitWithQuestionMark(accessory, slot);
            UpdateChangeCost();
        });
        OnNewRecords().StartWith().Subscribe(this, [this] { AskAboutPendingRoll(); });
    }

private:
    void PressChange()
    {
        if (Affords())
            Roll([this, lockedSlot = statChangeLockSlot](const Ref<BRAccessoryInfo>& rolled) {
                OpenDecision(rolled, lockedSlot);
            });
    }

    // A roll that is paid for, perhaps of another accessory, would be lost with the next. It also comes with a new login, when
    // the connection has swallowed the reply.
    void AskAboutPendingRoll()
    {
        if (!BMUserInfo::CheckAccessoryStatChangeFix())
            return;
        const auto& pending = BMUserInfo::State().lastAccessoryResult;
        const std::int32_t lockedSlot = pending->UID == accessory->UID ? statChangeLockSlot : -1;
        accessory = BMUserInfo::GetAccessoryInfo(pending->UID);
        OpenDecision(pending.Clone(), lockedSlot);
    }

    void OpenDecision(Ref<BRAccessoryInfo> rolled, std::int32_t lockedSlot)
    {
        const auto decision = Ref<PBAccessoryStatChangeFix>::Make();
        decision->beforeAccessoryInfo = accessory;
        decision->afterAccessoryInfo = std::move(rolled);
        decision->statChangeLockSlot = lockedSlot;
        decision->bVisibleStatChangeButton = true;
        LeadTo(decision);
    }
};
COMPONENT(PopupboxAccessoryStatChange)

// After the roll, which waits on the server until the player keeps it, discards it, or discards it and rolls again.
class PopupboxAccessoryStatChangeFix : public AccessoryRollPopup {
public:
    Link<Button> cancelBtn, fixBtn, statChangeBtn;
    FIELDS_OF(AccessoryRollPopup, cancelBtn, fixBtn, statChangeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        arg = Expect<PBAccessoryStatChangeFix>(boxArg);
        accessory = arg->beforeAccessoryInfo;
        statChangeLockSlot = arg->statChangeLockSlot;
    }

protected:
    void Start() override
    {
        AccessoryRollPopup::Start();
        statChangeBtn->Object()->Show(arg->bVisibleStatChangeButton);
        changeCost->Object()->Show(arg->bVisibleStatChangeButton);
        cancelBtn->OnPress().Subscribe(this, [this] { Decide(Decision::Discard, [this] { OpenStatChange(); }); });
        fixBtn->OnPress().Subscribe(this, [this] { Decide(Decision::Keep, [this] { OpenInfo(); }); });
        statChangeBtn->OnPress().Subscribe(this, [this] {
            if (Affords())
                Decide(Decision::Discard, [this] { RollAgain(); });
        });
        statUI->OnEndedNewStatAnimation().Subscribe(this, [this] { SetButtonsUsable(true); });

        // Nothing else closes this popup, and a decision may have arrived although its reply has not.
        OnNewRecords().Subscribe(this, [this] {
            if (!BMUserInfo::CheckAccessoryStatChangeFix())
                CloseSelf();
        });
        Reveal(*arg->afterAccessoryInfo);
    }

private:
    void Reveal(const BRAccessoryInfo& rolled)
    {
        UpdateChangeCost();
        SetButtonsUsable(false);
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_smithyForge");
        statUI->InitBeforeAfter(accessory, rolled, statChangeLockSlot);
    }

    void SetButtonsUsable(bool on)
    {
        for (const auto& button : {cancelBtn, fixBtn, statChangeBtn})
            button->SetUsable(on);
    }

    void Decide(Decision decision, std::function<void()> then)
    {
        PaymentOf(*this).Send(
            this,
            [&] {
                SetButtonsUsable(false);
                GameServer::AccessoryStatChangeFixReq(accessory->UID, ToInt(decision));
            },
            GameServer::OnAccessoryStatChangeFixAck(), std::move(then), [this] { SetButtonsUsable(true); });
    }

    // The old roll is gone by now: without a new one there is nothing left to decide.
    void RollAgain()
    {
        Roll([this](const Ref<BRAccessoryInfo>& rolled) { Reveal(*rolled); }, [this] { OpenStatChange(); });
    }

    Ref<BRAccessoryInfo> Held() const
    {
        const auto held = BMUserInfo::GetAccessoryInfo(accessory->UID);
        return held ? held : accessory;
    }

    void OpenStatChange()
    {
        const auto roll = Ref<PBAccessoryStatChange>::Make();
        roll->accessoryInfo = Held();
        LeadTo(roll);
    }

    void OpenInfo()
    {
        using enum PBAccessoryInfoButtonFlag;
        const auto info = Ref<PBAccessoryInfo>::Make();
        info->accessoryInfo = Held();
        info->unitInfo = BMUserInfo::GetUnitInfo(info->accessoryInfo->EquipUnitUID);
        info->flag = ToInt(LOCK) | ToInt(FUSION) | ToInt(STAT_CHANEG);
        LeadTo(info);
    }

    Ref<PBAccessoryStatChangeFix> arg;
};
COMPONENT(PopupboxAccessoryStatChangeFix)
