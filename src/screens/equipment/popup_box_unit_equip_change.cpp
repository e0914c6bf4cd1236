#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/item_info.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/items.h"
#include "data/rules/items/slots.h"
#include "engine/core/sort.h"
#include "engine/scene/scene_object.h"
#include "framework/extensions/resources.h"
#include "framework/popup_args/equipment.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/story/tutorial_item.h"
#include "widgets/buttons/amber_button.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/heroes/unit_detail_stat_diff_ui.h"
#include "widgets/heroes/unit_profile_long.h"
#include "widgets/items/slot_choice_popup.h"
#include "widgets/items/unit_equip_item_info_ui.h"

namespace {

constexpr std::int32_t ChooseItemText = 1209;

// The chosen item makes room for the worn one, while its stats keep the whole width.
constexpr float ChosenAloneX = 12;
constexpr float ChosenBesideX = 116;
constexpr float StatsBesideX = -100;

} // namespace

// The held pieces for one slot of a hero, beside the one that he wears. The tutorial leads through it too.
class PopupBoxUnitEquipChange : public SlotChoicePopup {
public:
    Link<UnitEquipItemInfoUI> left, right; // the worn piece and the chosen one
    Link<SceneObject> arrow;
    Link<ResourceRewardScrollView> scrollView;
    Link<Button> changeBtn;
    Link<UnitDetailStatDiffUI> diffUI; // optional
    Link<SceneObject> wearer;          // fills the room of the stats until something is chosen
    Link<UnitProfileLong> heroCard;
    FIELDS_OF(SlotChoicePopup, wearer, heroCard, left, right, arrow, scrollView, changeBtn, diffUI)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        arg = Expect<PBUnitEquipChange>(boxArg);
        BMTutorial::OnDispatchEvent().Subscribe(this, [this](const Ref<TutorialEvent>& event) { OnTutorialEvent(*event); });
    }

protected:
    void Start() override
    {
        Follow(*scrollView);
        scrollView->OnItemSelect().Subscribe(this, [this](Link<ResourceReward> cell) { Choose(cell); });
        changeBtn->OnPress().Subscribe(this, [this] { PressChange(); });
        if (arg->isTutorialUI && arg->eventItem && arg->eventItem->eventItem)
            arg->eventItem->eventItem->Completed();
        KeepDrawn(this, [this] { ShowChoices(); });
    }

private:
    Ref<BRUnitEquipInfo> Worn() const { return BMUnit::GetWornEntry(*arg->unitInfo, arg->itemType); }

    bool IsWanted(const BRResourceInfo& item) const
    {
        const std::int32_t wantedID = arg->isTutorialUI && arg->eventItem ? arg->eventItem->equipItemID : -1;
        return wantedID == -1 || item.Type2 == wantedID;
    }

    // The best first.
    std::vector<Ref<BRResourceInfo>> Choices() const
    {
        auto held = BMUserInfo::GetResourceItemType(arg->itemType);
        std::erase_if(held, [this](const auto& item) { return !IsWanted(*item); });
        SortByDescending(held,
                         [](const auto& item) { return std::pair(BMUnit::GetItemInfo(item->Type2)->itemGrade, item->Type2); });
        return held;
    }

    bool HoldsBetter() const
    {
        const auto choices = Choices();
        const auto worn = Worn();
        const auto gradeOf = [](std::int64_t id) { return BMUnit::GetItemInfo(static_cast<std::int32_t>(id))->itemGrade; };
        return !choices.empty() && (!worn || gradeOf(choices.front()->Type2) > gradeOf(worn->ItemKey));
    }

    // An item that is still held stays chosen.
    void ShowChoices()
    {
        if (const auto own = BMUserInfo::GetUnitInfo(arg->unitInfo->UID))
            arg->unitInfo = own;
        heroCard->Init(arg->unitInfo);
        const auto chosen = std::exchange(selectResource, nullptr);
        wearer->Show(true);
        ShowPart(diffUI, false);
        UpdateUI();
        if (const auto cell = chosen ? scrollView->GetItem(*chosen) : nullptr)
            Choose(cell);
    }

    void UpdateUI()
    {
        const auto worn = Worn();
        left->Object()->Show(bool(worn));
        arrow->Show(bool(worn));
        if (worn)
            left->Init(BromExtentions::ToBRResourceInfo(*worn), arg->itemType, arg->unitInfo);

        right->Init(nullptr, arg->itemType, arg->unitInfo);
        right->descText->SetText(BMString::GetString(ChooseItemText));
        Transform& panel = right->Object()->transform;
        Transform& stats = right->descParent->transform;
        panel.SetAnchoredPosition({worn ? ChosenBesideX : ChosenAloneX, panel.AnchoredPosition().y});
        panel.SetWidth(stats.Width() + (worn ? StatsBesideX : 0));
        stats.SetAnchoredPosition({worn ? StatsBesideX : 0, stats.AnchoredPosition().y});

        scrollView->SetItemList(Choices());
        ShowReady(changeBtn, bool(selectResource));
    }

    void Choose(Link<ResourceReward> cell)
    {
        if (!IsWanted(*cell->brResourceInfo))
            return;
        selectResource = cell->brResourceInfo;
        scrollView->SetSelectItem(cell);
        wearer->Show(false);
        ShowReady(changeBtn, true);
        right->Init(selectResource, arg->itemType, arg->unitInfo);
        if (diffUI && Worn()) {
            diffUI->Object()->Show(true);
            diffUI->Init({.unitUID = arg->unitInfo->UID, .itemType = ToInt(arg->itemType), .equipItemInfo = selectResource});
        }
        CompleteStep(TutorialEventType::WaitEquipItem);
    }

    void PressChange()
    {
        if (arg->isTutorialUI)
            return CompleteStep(TutorialEventType::WaitChangeEquipItem);
        if (!selectResource)
            return BMPopupBox::ShowClientError(BMError::Error_UnitNoneSelectItem);
        Equip(*arg->unitInfo, arg->itemType, selectResource->Type2, arg->unitInfo->GetSkinIndex());
    }

    void OnTutorialEvent(const TutorialEvent& event)
    {
        using enum TutorialEventType;
        if (event.tutorialEventType == WaitEquipItem || event.tutorialEventType == WaitChangeEquipItem) {
            awaitedStep.Await(event);
            // Somebody may wear the wanted piece already, or this hero a better one.
            if (event.tutorialEventType == WaitEquipItem ? !HoldsBetter() : !selectResource)
                CompleteStep(event.tutorialEventType);
        } else if (event.tutorialEventType == ChangeEquipItem && selectResource) {
            Equip(*arg->unitInfo, arg->itemType, selectResource->Type2);
        }
    }

    void CompleteStep(TutorialEventType awaited)
    {
        if (arg->isTutorialUI)
            awaitedStep.Complete(awaited);
    }

    Ref<PBUnitEquipChange> arg;
    Ref<BRResourceInfo> selectResource;
    AwaitedStep awaitedStep;
};
COMPONENT(PopupBoxUnitEquipChange)
