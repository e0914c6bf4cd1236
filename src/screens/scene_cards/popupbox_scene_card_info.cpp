/*
 * Ties the lock, level-up and equip actions of PieceInfoPopup to scene cards. Start gives the base
 * class the lock reply and the lookup by uid, and ShowPiece draws from whatever Piece() returns at
 * that moment.
 */
#include "base/records/items/br_scene_card.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/scene_cards.h"
#include "framework/popup_args/scene_cards.h"
#include "net/game_server/scene_cards.h"
#include "net/protocol/game/scene_cards.h"
#include "screens/scene_cards/scene_card_page.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/items/piece_info_popup.h"

// One of the player's scene cards, and what can be done with it.
class PopupboxSceneCardInfo : public PieceInfoPopup<PBSceneCardInfo, BRSceneCard, &PBSceneCardInfo::sceneCard> {
public:
    Link<SceneCardPage> page;
    Link<UnitProfile> equipUnit;
    FIELDS_OF(PieceInfoPopup, page, equipUnit)

protected:
    void Start() override
    {
        Open(GameServer::OnSceneCardChangeLockAck(), BMUserInfo::GetSceneCardInfo);
        OnLockAction([this](std::int32_t lock) { GameServer::SceneCardChangeLockReq(Piece()->UID, lock); });
        closeBtn->Object()->Show(arg->view);
    }

    void ShowPiece() override
    {
        page->Init(Piece());
        // View mode withholds the wearer, so the portrait is hidden just as it is for a card that
        // no hero wears.
        const auto wearer = arg->bViewMode ? nullptr : BMUserInfo::GetUnitInfo(Piece()->EquipUnitUID);
        equipUnit->Object()->Show(bool(wearer));
        equipUnit->Init(wearer);
        Offer(enhanceBtn, BMUnit::CheckSceneCardEnhance(*Piece()));
        OfferComparison({.sceneCardInfo = Piece()});
    }

    // Dereferences unitInfo, so it may be asked only when the popup was opened for a hero.
    BMError CheckEquip() const override { return BMUnit::CheckSceneCardEquip(ServedSlot(), *arg->unitInfo, *Piece()); }

    // Hero and slot go along unchanged, so the list can still serve the same slot; target is the
    // card it opens with.
    void LeadToList(const Ref<BRSceneCard>& target) override
    {
        const auto list = Ref<PBSceneCardList>::Make();
        list->unitInfo = arg->unitInfo;
        list->itemType = arg->itemType;
        list->sceneCard = target;
        LeadTo(list);
    }
};
COMPONENT(PopupboxSceneCardInfo)
