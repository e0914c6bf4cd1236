/*
 * Shows one accessory and offers the actions that three things permit together: the opener's flag
 * bits, the kind of accessory and who wears it. InitPopupbox stores the argument, and Start binds
 * the buttons to the slot and to the requests. A reply to a lock change runs Draw again, which
 * fetches the player's current record before it sets the stats and buttons. Fusion, stat change
 * and the list of other accessories are opened through LeadTo with an argument of their own.
 */
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_accessory_info.h"
#include "data/player/possessions/accessories.h"
#include "data/rules/items/accessories.h"
#include "data/rules/items/slots.h"
#include "engine/scene/scene_object.h"
#include "framework/popup_args/accessories.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/accessories.h"
#include "net/game_server/heroes.h"
#include "net/protocol/game/accessories.h"
#include "widgets/heroes/unit_detail_stat_diff_ui.h"
#include "widgets/items/accessory_stat_ui.h"
#include "widgets/items/item_info_popup.h"

// An accessory, with the actions that its opener allows.
class PopupboxAccessoryInfo : public ItemInfoPopup {
public:
    Link<AccessoryStatUI> statUI;
    Link<Button> fusionBtn, statChangeBtn; // optional
    Link<SceneObject> accessoryObj, materialAccessoryObj;
    Link<UnitDetailStatDiffUI> diffUI; // optional
    bool bPopupFusion = false;         // any change of a hero leads on to the fusion
    FIELDS_OF(ItemInfoPopup, statUI, fusionBtn, statChangeBtn, accessoryObj, materialAccessoryObj, diffUI, bPopupFusion)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        arg = Expect<PBAccessoryInfo>(boxArg);
        accessory = arg->accessoryInfo;
    }

protected:
    void Start() override
    {
        // The lookup is made with Accessory1, but the slot served is the one in the entry found,
        // if that entry holds this very accessory. In other cases, and without a hero, the slot
        // falls back to Accessory1.
        const auto worn = arg->unitInfo ? BMUnit::GetWornEntry(*arg->unitInfo, EItemType::Accessory1) : nullptr;
        const bool isWorn = worn && worn->ItemKey == accessory->UID;
        Serve(arg->unitInfo, isWorn ? static_cast<EItemType>(worn->ItemType) : EItemType::Accessory1, arg->bViewMode);
        // The callbacks read the accessory member when pressed instead of capturing the record
        // now, because Draw may have replaced it by then.
        OnAction(equipBtn, [this] { PutInSlot(accessory->UID); });
        OnAction(changeBtn, [this] { OpenList(); });
        OnAction(fusionBtn, [this] { IfUnlocked(&PopupboxAccessoryInfo::OpenFusion); });
        OnAction(statChangeBtn, [this] { IfUnlocked(&PopupboxAccessoryInfo::OpenStatChange); });
        OnLockAction([this](std::int32_t lockEnable) { GameServer::AccessoryChangeLockReq(accessory->UID, lockEnable); });
        KeepDrawn(this, [this] { Draw(); }, GameServer::OnAccessoryChangeLockAck());
        if (bPopupFusion && !arg->bViewMode)
            GameServer::OnUnitDetailUpdateObservable().Subscribe(this, [this] { OpenFusion(); });
    }

private:
    void Draw()
    {
        // In view mode the record passed in stays, as it need not be the player's. Otherwise the
        // player's own record takes its place, so that a changed lock shows; if none is found, the
        // previous one is kept and the member never becomes null here.
        if (const auto own = arg->bViewMode ? nullptr : BMUserInfo::GetAccessoryInfo(accessory->UID))
            accessory = own;
        statUI->Init(accessory, arg->bViewMode);
        UpdateButton();
    }

    // Tests one bit of the opener's mask. The accessory list passes LOCK and EQUIP, so these two
    // are allowed from there while FUSION is not.
    bool Allows(PBAccessoryInfoButtonFlag action) const { return arg->flag & ToInt(action); }

    // A material has no stats, and nobody wears it. Few can be fused.
    void UpdateButton()
    {
        using enum PBAccessoryInfoButtonFlag;
        const bool isMaterial = BMUnit::IsMaterialAccessory(accessory->ID);
        materialAccessoryObj->Show(isMaterial);
        accessoryObj->Show(!isMaterial);

        const bool dresses = Allows(EQUIP) && arg->unitInfo && !isMaterial;
        // An EquipUnitUID of -1 means that no hero wears it. Release and change need this hero to
        // wear it, and equip needs it free, so an accessory on another hero gets none of the
        // three.
        const bool isFree = accessory->EquipUnitUID == -1;
        Offer(releaseBtn, dresses && WornKey() == accessory->UID);
        Offer(changeBtn, dresses && WornKey() == accessory->UID);
        Offer(equipBtn, dresses && isFree);
        Offer(fusionBtn, Allows(FUSION) && BMUnit::CheckAccessoryFusion(accessory->ID));
        Offer(statChangeBtn, Allows(STAT_CHANEG) && !isMaterial);
        if (Allows(LOCK))
            OfferLock(accessory->LockEnable);

        // A comparison needs something to compare with: WornKey is -1 when the hero wears nothing
        // there, and then the panel is not filled.
        if (diffUI && dresses && isFree && WornKey() != -1 && !arg->bViewMode) {
            diffUI->Object()->Show(true);
            diffUI->Init({.unitUID = arg->unitInfo->UID, .itemType = ToInt(EItemType::Accessory1), .accessoryInfo = accessory});
        }
    }

    // Takes the opening method as a member pointer, so that fusion and stat change share one lock
    // check. A LockEnable of 1 ends in the error popup and the method is not called.
    void IfUnlocked(void (PopupboxAccessoryInfo::*open)())
    {
        if (accessory->LockEnable == 1)
            return BMPopupBox::ShowClientError(BMError::Error_AccessroyLock);
        (this->*open)();
    }

    void OpenList()
    {
        const auto list = Ref<PBAccessoryList>::Make();
        list->unitInfo = arg->unitInfo;
        // Both kinds are asked for, whichever slot this popup serves.
        list->flag = ToInt(AccessoryListType::Accessory1) | ToInt(AccessoryListType::Accessory2);
        LeadTo(list);
    }

    void OpenFusion()
    {
        const auto fusion = Ref<PBAccessoryFusion>::Make();
        fusion->unitInfo = arg->unitInfo;
        fusion->accessoryUID = accessory->UID;
        LeadTo(fusion);
    }

    void OpenStatChange()
    {
        const auto roll = Ref<PBAccessoryStatChange>::Make();
        roll->accessoryInfo = accessory;
        LeadTo(roll);
    }

    Ref<PBAccessoryInfo> arg;
    Ref<BRAccessoryInfo> accessory;
};
COMPONENT(PopupboxAccessoryInfo)
