#include "screens/heroes/unit_detail_weapon_info.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/equipment.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/story/tutorial_event.h"
#include "widgets/heroes/select_equip_set.h"
#include "widgets/heroes/unit_info_dependecy.h"
#include "widgets/small/quick_presses.h"

COMPONENT(UnitDetailWeaponInfo)

namespace {

constexpr double FoldShare = 0.75; // of the animation's time
constexpr Vec3 EdgeOn{0, 90, 0};

Link<CanvasGroup> GroupOf(const HeroSlotUI& view)
{
    return view.Object()->Get<CanvasGroup>();
}

} // namespace

void UnitDetailWeaponInfo::Start()
{
    HeroSlotsUI::Start();
    dependencyScript->OnSelectUnitAsObservable().NotNone().Subscribe(this, [this](const Ref<BRUnitInfo>& hero) { Show(hero); });
    if (isTutorialUI)
        return;
    SetUIBtnEvent();
    dependencyScript->OnSelectUnitAsObservable().Subscribe(this, [this] { equipSet->MarkSaved(); });
    for (const auto& view : Slots())
        slotPositions.push_back(view->Object()->transform.AnchoredPosition());
    Unfold();
}

void UnitDetailWeaponInfo::SetUIBtnEvent()
{
    autoBtn->OnPress().Subscribe(this, [this] {
        if (!unitInfo)
            return;
        const auto arg = Ref<PBAutoEquipSetSelect>::Make();
        arg->unitInfo = unitInfo;
        BMPopupBox::ShowPopupBox(arg);
    });
    loadSetBtn->OnPress().Subscribe(this, [this] { equipSet->SetOn(SelectEquipSetType::Load); });
    saveSetBtn->OnPress().Subscribe(this, [this] { equipSet->SetOn(SelectEquipSetType::Save); });
    QuickPresses(*slotOnBtn).Subscribe(this, [this] { Fold(); });
    QuickPresses(*slotOffBtn).Subscribe(this, [this] { Unfold(); });
}

void UnitDetailWeaponInfo::ShowEquipPopupbox(EItemType itemType, bool isTutorial, Ref<TutorialEvent> eventItem)
{
    const auto arg = Ref<PBUnitEquipChange>::Make();
    arg->unitInfo = unitInfo;
    arg->itemType = itemType;
    arg->isTutorialUI = isTutorial;
    arg->eventItem = std::move(eventItem);
    BMPopupBox::ShowPopupBox(arg, {.hasOverlay = false});
}

// One after another, the slots fly from the toggle to their places.
void UnitDetailWeaponInfo::Unfold()
{
    fanning.Kill();
    const auto slots = Slots();
    const double interval = slotAnimationTime / double(slots.size());
    const auto steps = TweenSequence::New(this);
    for (std::size_t i = 0; i < slots.size(); ++i) {
        const auto object = slots[i]->Object();
        const auto group = GroupOf(*slots[i]);
        group->SetAlpha(0);
        group->SetUsable(true);
        group->SetBlocksTouches(false);
        object->transform.SetAnchoredPosition(slotOnBtn->Object()->transform.AnchoredPosition());
        steps.Insert(double(i) * interval, Tweens::Fade(group, 1, 2 * interval))
            .Insert(double(i) * interval, Tweens::MoveAnchored(object, slotPositions[i], 2 * interval))
            .InsertCallback(double(i + 1) * interval, [group] { group->SetBlocksTouches(true); });
    }
    fanning = steps;
    Flip(slotOffBtn->Object(), slotOnBtn->Object());
    autoBtn->Object()->Show(true);
}

void UnitDetailWeaponInfo::Fold()
{
    fanning.Kill();
    const double seconds = FoldShare * slotAnimationTime;
    const auto steps = TweenSequence::New(this);
    for (const auto& view : Slots()) {
        const auto group = GroupOf(*view);
        group->SetBlocksTouches(false);
        steps.Insert(0, Tweens::Fade(group, 0, seconds)).InsertCallback(seconds, [group] { group->SetUsable(false); });
    }
    fanning = steps;
    Flip(slotOnBtn->Object(), slotOffBtn->Object());
    autoBtn->Object()->Show(false);
}

// Like a card that is turned over.
void UnitDetailWeaponInfo::Flip(Link<SceneObject> from, Link<SceneObject> to)
{
    slotOnOffAni.Kill();
    from->Show(true);
    to->Show(false);
    to->transform.SetLocalRotation(EdgeOn);
    slotOnOffAni = TweenSequence::New(this)
                       .Append(Tweens::Rotate(from, EdgeOn * -1.0f, slotAnimationTime / 2))
                       .AppendCallback([from, to] {
                           from->Show(false);
                           to->Show(true);
                       })
                       .Append(Tweens::Rotate(to, {}, slotAnimationTime / 2));
}
