/*
 * Runs the two ways of raising an exclusive look, by materials with a chance and by fusing copies,
 * and shows the outcome of the first. The base popup holds the look and its wearer, draws the
 * result and sends the request; the subclasses supply the way, the price, the check and the
 * reaction to the answer. InitPopupbox has to fill look and wearer through Take before Start.
 * Without a wearer the look lies in the inventory, which changes the request, the reply awaited
 * and the count of copies.
 */
#include "base/enums/heroes/exclusive_look_grade_up.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/item_info.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/items.h"
#include "data/rules/items/slots.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/exclusive_looks.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/items.h"
#include "net/protocol/game/items.h"
#include "screens/equipment/grade_up_costs_ui.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_detail_stat_diff_ui.h"
#include "widgets/items/exclusive_look_item_info_ui.h"

namespace {

constexpr std::int32_t FusedText = 26981;

std::int32_t PercentOf(const ItemInfo& look)
{
    // Whole-number division drops the rest: 255 gives 25, and 9 gives 0.
    return look.SuccessRatio / 10;
}

} // namespace

// What the two ways to raise an exclusive look share: the result beside its price, and the request.
class ExclusiveLookGradeUpPopup : public PopupBoxBase {
public:
    Link<ExclusiveLookItemInfoUI> ui;
    Link<SceneObject> enhanceInfoObj;
    Link<UnitDetailStatDiffUI> diffUI; // optional
    Link<Button> enhanceBtn, closeBtn;
    FIELDS_OF(PopupBoxBase, ui, enhanceInfoObj, diffUI, enhanceBtn, closeBtn)

protected:
    virtual ExclusiveLookGradeUp Way() const = 0;
    virtual void ShowPrice() = 0;
    virtual BMError Check() const = 0;
    virtual void Answered(bool bSuccess) = 0;

    template<class Arg> void Take(const Ref<PopupBoxArg>& boxArg)
    {
        const auto arg = Expect<Arg>(boxArg);
        wearer = arg->unitInfo;
        // This can come back empty; Start then closes the popup before anything reads look.
        look = BMUnit::ExpectedItemInfo(arg->itemInfo->Type2);
    }

    void Start() override
    {
        if (!look)
            return CloseSelf();
        CloseOnPress(closeBtn);
        enhanceBtn->OnPress().Subscribe(this, [this] { Send(); });
        KeepDrawn(this, [this] { CatchUp(); });
    }

    void UpdateUI()
    {
        ShowPrice();
        // An ID of -1 marks a look that has no higher grade: the result and the stat comparison
        // are hidden and ui is initialised empty. The price is drawn all the same.
        const bool rises = look->result_itemID != -1;
        enhanceInfoObj->Show(rises);
        ShowPart(diffUI, rises && wearer);
        if (!rises)
            return ui->Init();

        const auto result = Ref<BRResourceInfo>::Make(ResourceType::Item, look->result_itemID, -1);
        ui->Init(result, wearer && BMUnit::IsActiveExclusiveLookItemSpeicalEffect(look->result_itemID, wearer->ID));
        if (diffUI && wearer)
            diffUI->Init({.unitUID = wearer->UID, .itemType = ToInt(look->itemType), .equipItemInfo = result});
    }

    Ref<BRUnitInfo> wearer; // none for a look of the inventory
    Ref<const ItemInfo> look;

private:
    // A reply that was lost with the connection may have spent materials, or raised the worn look.
    void CatchUp()
    {
        const auto now = wearer ? BMUserInfo::GetUnitInfo(wearer->UID) : nullptr;
        // The && binds first: close if the hero was found and wears another look, otherwise
        // redraw. In the first case this popup's look is out of date. An inventory look has no
        // hero to compare, so only its display is refreshed.
        now&& BMUnit::GetWornKey(*now, EItemType::ExclusiveLook) != look->itemID ? CloseSelf() : UpdateUI();
    }

    void Send()
    {
        // A failed check shows its error and sends nothing.
        if (const BMError error = Check(); error != BMError::None)
            return BMPopupBox::ShowClientError(error);

        // The reply for a worn look carries a hero, and a hero that is present means success.
        // Select turns it into the bool that the inventory reply already gives, so one handler
        // serves both.
        const auto outcome =
            wearer ? GameServer::OnEquipExclusiveLookItemGradeUpAck().Select([](const auto& hero) { return bool(hero); })
                   : GameServer::OnExclusiveLookItemGradeUpAck();
        PaymentOf(*this).Send(
            this,
            [&] {
                // A worn look is named by its hero's UID, one in the inventory by its item ID.
                if (wearer)
                    GameServer::EquipExclusiveLookItemGradeUpReq(wearer->UID, ToInt(Way()));
                else
                    GameServer::ExclusiveLookItemGradeUpReq(ToInt(Way()), look->itemID);
            },
            outcome, [this](bool bSuccess) { Answered(bSuccess); });
    }
};

// For materials, by chance.
class PopupboxExclusiveLookItemEnhance : public ExclusiveLookGradeUpPopup {
public:
    Link<GradeUpCostsUI> costs;
    Link<BCTMPro> percentText;
    FIELDS_OF(ExclusiveLookGradeUpPopup, costs, percentText)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { Take<PBExclusiveLookItemEnhance>(boxArg); }

protected:
    ExclusiveLookGradeUp Way() const override { return ExclusiveLookGradeUp::Normal; }
    BMError Check() const override { return BMUnit::CheckUpgradeItem(look->itemID, 1, bool(wearer)); }

    void ShowPrice() override
    {
        costs->Show(*look, bool(wearer));
        percentText->SetText(PercentOf(*look));
    }

    void Answered(bool bSuccess) override
    {
        const auto result = Ref<PBExclusiveLookItemEnhanceResult>::Make();
        result->itemID = look->itemID;
        result->bSuccess = bSuccess;
        BMPopupBox::ShowPopupBox(result);
        // After a success the look has become another item, so the popup closes. After a failure
        // it stays open for another try, with the price drawn anew.
        bSuccess ? CloseSelf() : UpdateUI();
    }
};
COMPONENT(PopupboxExclusiveLookItemEnhance)

// For copies of the look, and surely.
class PopupboxExclusiveLookItemFusion : public ExclusiveLookGradeUpPopup {
public:
    Link<ResourceReward> material;
    FIELDS_OF(ExclusiveLookGradeUpPopup, material)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { Take<PBExclusiveLookItemFusion>(boxArg); }

protected:
    ExclusiveLookGradeUp Way() const override { return ExclusiveLookGradeUp::Fix; }
    BMError Check() const override
    {
        // With a FusionCount of 3, a hero who wears one copy needs two more in the inventory.
        return Copies() < look->FusionCount ? BMError::Error_ExclusiveLookItemNotEnoughMaterial : BMError::None;
    }

    void ShowPrice() override
    {
        // FusionCount is the amount asked for; Copies is handed over separately as the amount the
        // player has.
        material->brResourceInfo = Ref<BRResourceInfo>::Make(ResourceType::Item, look->itemID, -1, look->FusionCount);
        material->InitCustomValue(Copies());
    }

    void Answered(bool) override
    {
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_itemGradeUp");
        BMPopupBox::ShowToast(BMString::GetString(FusedText));
        CloseSelf();
    }

private:
    std::int64_t Copies() const
    {
        // The worn copy counts as one more. The value is widened to 64 bits before the addition,
        // so adding 1 can't overflow a 32-bit count.
        return std::int64_t{BMUserInfo::GetResourceIntValue(ResourceType::Item, look->itemID)} + (wearer ? 1 : 0);
    }
};
COMPONENT(PopupboxExclusiveLookItemFusion)

// How the try has ended.
class PopupboxExclusiveLookItemEnhanceResult : public PopupBoxBase {
public:
    Link<SceneObject> successObj, failObj;
    Link<BCTMPro> successText;
    Link<ResourceReward> itemCell; // what the player has now
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, successObj, failObj, successText, itemCell, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBExclusiveLookItemEnhanceResult>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        successObj->Show(arg->bSuccess);
        failObj->Show(!arg->bSuccess);
        BMSound::Instance()->PlayAudioClipEffectSound(arg->bSuccess ? "sfx_itemGradeUp" : "sfx_accessory_fusion_fail");
        // The outcome is already on display here; without item data only the chance and the cell
        // are left unset.
        const auto look = BMUnit::ExpectedItemInfo(arg->itemID);
        if (!look)
            return;
        // The chance is that of the look that was tried, after a success too.
        successText->SetText(PercentOf(*look));
        // A success shows the raised look, a failure the unchanged one.
        itemCell->Init(Ref<BRResourceInfo>::Make(ResourceType::Item, arg->bSuccess ? look->result_itemID : look->itemID, -1));
    }

private:
    Ref<PBExclusiveLookItemEnhanceResult> arg;
};
COMPONENT(PopupboxExclusiveLookItemEnhanceResult)
