#pragma once

#include "base/records/heroes/br_unit_info.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "widgets/heroes/unit_detail_stat_diff_ui.h"
#include "widgets/items/item_info_popup.h"

// What the info popups of artifacts and of scene cards share: a piece that is locked, worn, and levelled up in a list.
// `shown` is the field of the argument that holds the piece.
template<class Arg, class Record, Ref<Record> Arg::* shown> class PieceInfoPopup : public ItemInfoPopup {
public:
    Link<UnitDetailStatDiffUI> diffUI; // optional
    FIELDS_OF(ItemInfoPopup, diffUI)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<Arg>(boxArg); }

protected:
    // Draws the piece, and offers what only its kind has.
    virtual void ShowPiece() = 0;
    virtual BMError CheckEquip() const = 0;
    // With a target, for its level-up; without, to choose for the slot.
    virtual void LeadToList(const Ref<Record>& target) = 0;

    const Ref<Record>& Piece() const { return (*arg).*shown; }
    EItemType ServedSlot() const { return static_cast<EItemType>(std::max(arg->itemType, 0)); }

    // In Start. `current` finds the player's present record after a lock has changed.
    void Open(const Stream<std::int64_t>& lockChanges, Ref<Record> (*current)(std::int64_t))
    {
        Serve(arg->unitInfo, ServedSlot(), arg->bViewMode);
        OnAction(equipBtn, [this] { Equip(); });
        OnAction(changeBtn, [this] { LeadToList(nullptr); });
        OnAction(enhanceBtn, [this] { LevelUp(); });
        const auto draw = [this, current] {
            if (const auto own = arg->bViewMode ? nullptr : current(Piece()->UID))
                (*arg).*shown = own;
            UpdateUI();
        };
        KeepDrawn(this, draw, lockChanges.Debounce(LockRestSeconds));
    }

    // Where the piece could replace another. `candidate` needs only its record.
    void OfferComparison(UnitDetailStatDiffUIArg candidate)
    {
        if (!diffUI || arg->bViewMode || !CanBePutOn() || WornKey() == -1)
            return;
        candidate.unitUID = arg->unitInfo->UID;
        candidate.itemType = arg->itemType;
        diffUI->Init(candidate);
        diffUI->Object()->Show(true);
    }

    Ref<Arg> arg;

private:
    static constexpr double LockRestSeconds = 0.1;

    bool CanBePutOn() const { return arg->unitInfo && Piece()->EquipUnitUID == -1; }
    bool IsOpenedFromList() const { return arg->enhanceCallBack.HasSubscribers(); }

    void UpdateUI()
    {
        Offer(releaseBtn, WornKey() != -1 && WornKey() == Piece()->UID);
        Offer(equipBtn, CanBePutOn());
        Offer(changeBtn, arg->unitInfo && !IsOpenedFromList());
        OfferLock(Piece()->LockEnable);
        ShowPiece();
    }

    void Equip()
    {
        if (const BMError error = CheckEquip(); error != BMError::None)
            return BMPopupBox::ShowClientError(error);
        PutInSlot(Piece()->UID);
    }

    void LevelUp()
    {
        if (!IsOpenedFromList())
            return LeadToList(Piece());
        CloseSelf();
        arg->enhanceCallBack.Publish(Piece());
    }
};
