#pragma once

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/units.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/tweens.h"
#include "framework/lists/empty_scroll_view_ui.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/heroes.h"
#include "widgets/items/slot_choice_popup.h"

// A list of artifacts or of scene cards with two jobs: it offers what fits a hero's slot, and later, or from the start, what
// one piece can absorb to gain levels. Templates begin with "popupbox:LevelUpListPopup".
template<class View, class Record> class LevelUpListPopup : public SlotChoicePopup {
public:
    enum class ESTATE { NONE, ENHANCE };

    Link<View> scrollView, materialScrollView;
    Link<SceneObject> listFrame, materialUI, materialEmptyObj, enhancePanel;
    Link<SceneObject> noMaterials; // explains an empty list of materials
    Link<BCTMPro> titleText, materialCount;
    Vec2 enhanceListSize;
    FIELDS_OF(SlotChoicePopup, scrollView, materialScrollView, listFrame, materialUI, materialEmptyObj, enhancePanel, noMaterials,
              titleText, materialCount, enhanceListSize)

protected:
    using Records = std::vector<Ref<Record>>;

    // Whose slot is served, in the popup's argument; may be none.
    virtual Ref<BRUnitInfo>& ServedHero() = 0;
    // What the main list shows in the present state.
    virtual Records Candidates() const = 0;
    // The player's present record; none when it is gone.
    virtual Ref<Record> Current(std::int64_t uid) const = 0;
    virtual void Touched(const Ref<Record>& record) = 0;
    // The target or the materials have changed.
    virtual void ShowPreview() = 0;

    void GearChanged() override {}

    // In Start. Without a target it offers pieces for the slot.
    void Open(const Ref<Record>& target)
    {
        Follow(*scrollView, &EmptyScrollViewUI::PlayEffect2);
        scrollView->OnItemSelect().Subscribe(
            this, [this](const decltype(scrollView->GetItem(target))& card) { Touched(card->GetInfo()); });
        materialScrollView->OnItemSelect().Subscribe(
            this, [this](const decltype(scrollView->GetItem(target))& card) { Unchoose(card->GetInfo()); });
        OnNewRecords().Merge(GameServer::OnUnitDetailUpdateObservable().AsSignal()).Subscribe(this, [this] { Refresh(); });
        target ? EnterLevelUp(target) : Refresh();
    }

    void EnterLevelUp(const Ref<Record>& target)
    {
        state = ESTATE::ENHANCE;
        enhanceCard = target;
        titleText->SetStringID("levelUp.title"_text);
        materialUI->Show(true);
        enhancePanel->Show(true);
        ResizeList(enhanceListSize);
        scrollView->ScrollToStart(); // its duplicates come first
        Refresh();
    }

    // Reads everything anew from the player's state. Materials that can still be spent stay chosen.
    void Refresh()
    {
        if (auto& hero = ServedHero())
            hero = BMUserInfo::GetUnitInfo(hero->UID);
        const bool isLevelUp = state == ESTATE::ENHANCE;
        if (isLevelUp) {
            const auto target = Current(enhanceCard->UID);
            if (!target)
                return CloseSelf();
            enhanceCard = target;
        }
        const Records chosen = std::exchange(materialList, {});
        const Records candidates = Candidates();
        scrollView->SetItemList(candidates);
        noMaterials->Show(isLevelUp && candidates.empty());
        if (!isLevelUp)
            return;
        noItems->Object()->Show(false);
        for (const auto& material : chosen)
            if (const auto spare = FindBy(candidates, &Record::UID, material->UID)) {
                scrollView->GetItem(spare)->SelectItem();
                materialList.push_back(spare);
            }
        ShowMaterials();
    }

    void ResizeList(Vec2 size)
    {
        resizing.Kill();
        resizing = Tweens::Resize(listFrame, size, ResizeSeconds);
    }

    // Neither worn, nor locked, nor the target itself.
    Records SpareOf(const Records& owned) const
    {
        return Filtered(owned, [this](const Record& piece) {
            return piece.EquipUnitUID == -1 && piece.LockEnable == 0 && piece.UID != enhanceCard->UID;
        });
    }

    bool IsChosen(const Record& piece) const { return bool(FindBy(materialList, &Record::UID, piece.UID)); }
    bool IsFull() const { return CountOf(materialList) >= MostMaterials; }

    void Choose(const Ref<Record>& piece)
    {
        const auto card = scrollView->GetItem(piece);
        if (!card || IsChosen(*piece) || IsFull())
            return;
        card->SelectItem();
        materialList.push_back(piece);
        ShowMaterials();
    }

    void Unchoose(Ref<Record> piece)
    {
        if (const auto card = scrollView->GetItem(piece))
            card->DeselectItem();
        RemoveFirst(materialList, &Record::UID, piece->UID);
        ShowMaterials();
    }

    ESTATE state = ESTATE::NONE;
    Ref<Record> enhanceCard;
    Records materialList; // in the order of choice

private:
    static constexpr std::int32_t MostMaterials = 10;
    static constexpr double ResizeSeconds = 0.3;
    static constexpr double GlideSeconds = 0.5;

    void ShowMaterials()
    {
        materialScrollView->SetItemList(materialList);
        materialEmptyObj->Show(materialList.empty());
        materialCount->SetText(CountOf(materialList), MostMaterials);
        GlideToLastMaterial();
        ShowPreview();
    }

    void GlideToLastMaterial()
    {
        const Link<ScrollArea> strip = materialScrollView->scrollRect;
        const float overhang = strip->content->transform.Width() - strip->Object()->transform.Width();
        gliding.Kill();
        gliding = Tweens::Scroll(strip, {-std::max(overhang, 0.0f), strip->ContentPosition().y}, GlideSeconds);
    }

    Tween resizing, gliding;
};
