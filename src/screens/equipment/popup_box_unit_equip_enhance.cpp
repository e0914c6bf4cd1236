#include "base/enums/heroes/voice_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/items.h"
#include "data/rules/items/merge_plan.h"
#include "data/rules/items/slots.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/input/pointer.h"
#include "framework/element_holders.h"
#include "framework/extensions/resources.h"
#include "framework/popup_args/equipment.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/heroes.h"
#include "net/protocol/game/items.h"
#include "screens/equipment/grade_up_costs_ui.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_detail_stat_diff_ui.h"
#include "widgets/items/unit_equip_item_info_ui.h"

// Raises the grade of a piece that a hero wears, in its slot, as often as the player likes.
class PopupBoxUnitEquipEnhance : public PopupBoxBase {
public:
    Link<UnitEquipItemInfoUI> equipInfo; // the next grade
    Link<GradeUpCostsUI> costs;
    Link<SceneObject> topGradeObj;
    Link<ResourceReward> origin; // of the strip of the family's grades
    Link<ScrollArea> scrollRect;
    Link<ParticleSystem> particleEffect;
    Link<UnitDetailStatDiffUI> diffUI; // optional
    Link<Button> enhanceBtn, closeBtn;
    FIELDS_OF(PopupBoxBase, equipInfo, costs, topGradeObj, origin, scrollRect, particleEffect, diffUI, enhanceBtn, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        const auto arg = Expect<PBUnitEquipEnhance>(boxArg);
        hero = arg->unitInfo;
        worn = arg->equipInfo;
    }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        enhanceBtn->OnPress().Subscribe(this, [this] { GradeUp(); });
        KeepDrawn(this, [this] { Follow(); }, GameServer::OnUnitDetailUpdateObservable());
    }

private:
    EItemType SlotType() const { return static_cast<EItemType>(worn->ItemType); }

    void GradeUp()
    {
        if (const BMError error = BMUnit::CheckUpgradeItem(static_cast<std::int32_t>(worn->ItemKey), 1, /*equipped=*/true);
            error != BMError::None)
            return BMPopupBox::ShowClientError(error);
        PaymentOf(*this).Send(this, [&] { GameServer::EquipItemGradeUpReq(hero->UID, worn->ItemType); }, [this] { Celebrate(); });
    }

    // A reply that was lost with the connection may have raised the piece, and with it the price.
    void Follow()
    {
        if (const auto now = BMUserInfo::GetUnitInfo(hero->UID)) {
            const auto entry = BMUnit::GetWornEntry(*now, SlotType());
            if (!entry)
                return CloseSelf();
            hero = now;
            worn = entry;
        }
        UpdateUI();
    }

    void Celebrate()
    {
        particleEffect->Play();
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_itemGradeUp");
        BMSound::Instance()->PlayAudioClipVoiceByUnitID(hero->ID, VoiceType::vEquipItem, hero->GetSkinIndex());
    }

    // At the top of its family, the piece itself takes the place of the next grade.
    void UpdateUI()
    {
        const auto item = BromExtentions::ToItemInfo(*worn);
        if (!item)
            return;
        const bool rises = item->result_itemID != -1;
        const auto next = Ref<BRResourceInfo>::Make(ResourceType::Item, rises ? item->result_itemID : item->itemID, -1);
        costs->Show(*item, /*isWorn=*/true);
        if (BMUnit::GetMergeCost(*item).back() && !std::exchange(takesDiamonds, true))
            Pointer::LeadRowAstray(); // the grades before took none
        topGradeObj->Show(!rises);
        enhanceBtn->SetUsable(rises);
        ShowFamily(item->itemID, next->Type2);
        equipInfo->Init(next, SlotType(), hero);
        ShowPart(diffUI, rises);
        if (diffUI && rises)
            diffUI->Init({.unitUID = hero->UID, .itemType = worn->ItemType, .equipItemInfo = next});
    }

    void ShowFamily(std::int32_t itemID, std::int32_t markedID)
    {
        scrollRect->content->DestroyChildren();
        const auto family = BMUnit::GetItemGenealogy(itemID);
        for (const auto& grade : family) {
            const auto item = Ref<BRResourceInfo>::Make(ResourceType::Item, grade->itemID, -1);
            const auto cell = origin->CopyTo(scrollRect->content, item);
            const auto marks = cell->Object()->Get<Pair2ImageUI>();
            ShowPart(marks->image1, grade != family.back());
            ShowPart(marks->image2, grade->itemID == markedID);
        }
    }

    Ref<BRUnitInfo> hero;
    Ref<BRUnitEquipInfo> worn;
    bool takesDiamonds = false;
};
COMPONENT(PopupBoxUnitEquipEnhance)
