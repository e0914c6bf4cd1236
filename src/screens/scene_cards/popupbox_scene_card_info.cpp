#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_scene_card.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/scene_cards.h"
#include "framework/popup_args/equipment.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_arg.h"
#include "net/session/br_net_game_server.h"
#include "screens/scene_cards/scene_card_page.h"
#include "widgets/heroes/unit_detail_stat_diff_ui.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/items/item_info_popup.h"

namespace {

constexpr double LockRestSeconds = 0.1;

} // namespace

// One of the player's scene cards, and what can be done with it.
class PopupboxSceneCardInfo : public ItemInfoPopup {
public:
    Link<SceneCardPage> page;
    Link<UnitProfile> equipUnit;
    Link<UnitDetailStatDiffUI> diffUI; // optional
    FIELDS_OF(ItemInfoPopup, page, equipUnit, diffUI)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSceneCardInfo>(boxArg); }

protected:
    void Start() override
    {
        auto& session = BRNetGameServer::Instance();
        Serve(arg->unitInfo, ServedSlot(), arg->bViewMode);
        closeBtn->Object()->Show(arg->view);
        OnAction(equipBtn, [this] { Equip(); });
        OnAction(changeBtn, [this] { LeadToList(nullptr); });
        OnAction(enhanceBtn, [this] { LevelUp(); });
        OnLockAction([this, &session](std::int32_t lock) { session.proxy.SceneCardChangeLockReq(RmiContext::Reliable, arg->sceneCard->UID, lock); });
        session.OnSceneCardChangeLockAck().Debounce(LockRestSeconds).Subscribe(this, [this] {
            if (const auto current = BMUserInfo::GetSceneCardInfo(arg->sceneCard->UID); current && !arg->bViewMode)
                arg->sceneCard = current;
            UpdateUI();
        });
        UpdateUI();
    }

private:
    EItemType ServedSlot() const { return static_cast<EItemType>(std::max(arg->itemType, 0)); }

    void UpdateUI()
    {
        const BRSceneCard& card = *arg->sceneCard;
        page->Init(arg->sceneCard);
        const auto wearer = arg->bViewMode ? nullptr : BMUserInfo::GetUnitInfo(card.EquipUnitUID);
        equipUnit->Object()->Show(bool(wearer));
        equipUnit->Init(wearer);

        const bool canBePutOn = arg->unitInfo && card.EquipUnitUID == -1;
        Offer(releaseBtn, WornKey() != -1 && WornKey() == card.UID);
        Offer(equipBtn, canBePutOn);
        Offer(changeBtn, arg->unitInfo && !arg->enhanceCallBack.HasSubscribers());
        Offer(enhanceBtn, BMUnit::CheckSceneCardEnhance(card));
        OfferLock(card.LockEnable);

        if (diffUI && !arg->bViewMode && canBePutOn && WornKey() != -1) {
            diffUI->Init({.unitUID = arg->unitInfo->UID, .itemType = arg->itemType, .sceneCardInfo = arg->sceneCard});
            diffUI->Object()->Show(true);
        }
    }

    void Equip()
    {
        if (const BMError error = BMUnit::CheckSceneCardEquip(ServedSlot(), *arg->unitInfo, *arg->sceneCard); error != BMError::None)
            return BMPopupBox::ShowClientError(error);
        PutInSlot(arg->sceneCard->UID);
    }

    void LevelUp()
    {
        if (!arg->enhanceCallBack.HasSubscribers())
            return LeadToList(arg->sceneCard);
        CloseSelf();
        arg->enhanceCallBack.Publish(arg->sceneCard);
    }

    void LeadToList(const Ref<BRSceneCard>& target)
    {
        const auto list = Ref<PBSceneCardList>::Make();
        list->unitInfo = arg->unitInfo;
        list->itemType = arg->itemType;
        list->sceneCard = target;
        LeadTo(EPopupboxType::PopupboxSceneCardList, list);
    }

    Ref<PBSceneCardInfo> arg;
};
COMPONENT(PopupboxSceneCardInfo)
