/*
 * Drives a unit's bar from the unit's own signals: Follow subscribes to its SP, HP and buff
 * changes and then draws the present state once. HP goes through ShowHP to the virtual
 * SetHPBarText, so a subclass can show it in another form. A buff gets an icon and, where the
 * panel exists, is counted in the row of its type; UpdateBuff drops both together. SetUseSP has to
 * make the pips before SetSP has anything to switch.
 */
#include "battle/scene/bars/unit_info_ui.h"

#include "battle/scene/bars/bar_parts.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/unit_buff.h"
#include "battle/view/buff_icon_helper.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"

COMPONENT(UnitInfoUISP)
COMPONENT(UnitTargetUI)
COMPONENT(UnitInfoUI)

namespace {

constexpr Vec2 FirstPip{10, -12};
constexpr float PipPitch = 15;

} // namespace

void UnitInfoTeamImage::ShowOnly(const std::vector<UnitInfoTeamImage>& markers, UnitTeam team)
{
    for (const UnitInfoTeamImage& marker : markers)
        ShowPart(marker.img, marker.team == team);
}

void UnitInfoUI::Start()
{
    if (buffInfoBtn)
        ShowPart(buffInfoCanvasGroup, false);
    for (const auto& button : {buffInfoBtn, buffInfoBtn2})
        if (button)
            button->OnPress().Subscribe(this, [panel = buffInfoCanvasGroup->Object()] { panel->Show(!panel->IsOn()); });
}

void UnitInfoUI::Follow(Link<const BasePlayUnit> followed)
{
    unit = followed;
    unit->OnChangeSP.Subscribe(this, [this](std::int32_t sp) { SetSP(sp); });
    unit->OnChangeHP.AsSignal().Merge(unit->OnChangeHud.AsSignal()).Subscribe(this, [this] { ShowHP(); });

    // The computing client's unit may already hold buffs that a later hit is to show, so only the delta's are added.
    unit->OnChange.Subscribe(this, [this](const Ref<const MultiPlayUnitChangeInfo>& delta) { newestDelta = delta; });
    unit->OnChangeBuff.Subscribe(this, [this] {
        // Taking the delta out makes it count once: a buff change without a new OnChange before it
        // only refreshes. A packet whose buff the unit doesn't hold is passed over.
        if (const auto delta = std::exchange(newestDelta, nullptr))
            for (const UnitBuffPacket& packet : delta->changeBuff)
                if (const auto buff = GetBuffUID(*unit, packet.uidBuff))
                    BuffAdd(buff);
        UpdateBuff();
    });
    ShowUnit();
}

void UnitInfoUI::ShowUnit()
{
    ShowHP();
    SetSP(unit->currentSKP);
    for (const auto& buff : unit->currentBuff)
        BuffAdd(buff);
    // Needed even for a unit without buffs, since this is what hides the button and folds the
    // panel in.
    UpdateBuff();
}

void UnitInfoUI::ShowHP()
{
    // The exchange returns the HP shown last and stores the new one, so equal HP isn't drawn
    // again. Starting at -1 lets a unit with 0 HP be drawn the first time.
    if (std::exchange(shownHP, unit->currentHP) != unit->currentHP)
        SetHPBarText(std::max(unit->currentHP, 0.0), unit->GetMaxHP());
    if (unit->currentHP <= 0)
        ShowPart(buffInfoCanvasGroup, false);
}

void UnitInfoUI::SetHPBar(float hpPer)
{
    BarParts::Fill(unitHpBar, unitHpBarBack, hpPer);
}

void UnitInfoUI::SetHPBarText(double hp, double hpMax)
{
    // A maximum of 0 gives an empty bar instead of a division by zero; 30 of 120 gives 0.25.
    SetHPBar(hpMax > 0 ? static_cast<float>(hp / hpMax) : 0);
}

void UnitInfoUI::SetUseSP(std::int32_t maxSp)
{
    const auto original = unitSp->Object();
    original->Show(maxSp >= 1);
    for (std::int32_t index = 0; index < maxSp; ++index) {
        // The template itself becomes the last pip. With 3 points, two copies stand at x 10 and 25
        // and the original at 40. Each call adds to spList, so one call per bar is enough.
        const auto pip = index == maxSp - 1 ? original : original->Copy(original->Parent());
        pip->transform.SetAnchoredPosition({FirstPip.x + float(index) * PipPitch, FirstPip.y});
        spList.emplace_back(pip->Get<UnitInfoUISP>())->spValue = index;
    }
}

void UnitInfoUI::SetSP(std::int32_t sp)
{
    for (const auto& pip : spList)
        pip->SetSP(sp);
}

void UnitInfoUI::SetLevel(std::int32_t level, ElementType elementType)
{
    unitLevel->SetText(std::to_string(level));
    if (const auto color = BarParts::LevelColor(elementType))
        unitLevel->SetColor(*color);
}

void UnitInfoUI::BuffAdd(const Ref<UnitBuff>& buff)
{
    // A buff met again, as when ShowUnit runs a second time, must not raise its row's count,
    // because only one removal will follow for its icon.
    if (CheckBuff(buff->uidBuff))
        return UpdateBuff();
    buffIconList.emplace_back(BuffIcon->Object()->Copy(buffParent)->Get<BuffIconHelper>())->SetBuff(buff);
    if (buffInfoParent)
        buffInfoList.Add(buff, *BuffInfo, buffInfoParent);
}

void UnitInfoUI::UpdateBuff()
{
    for (const auto& icon : buffIconList) {
        icon->UpdateBuff();
        if (icon->buff)
            continue;
        // The icon's own type is used, as its buff is already empty here.
        buffInfoList.Remove(icon->type);
        icon->Object()->Destroy();
    }
    // Done after the loop, which must not lose elements while it runs. The link to a destroyed
    // icon compares equal to null.
    std::erase(buffIconList, nullptr);

    buffInfoList.Refresh();
    ShowPart(buffInfoBtn, !buffInfoList.IsEmpty());
    // The button has just been hidden, so an open panel with nothing to describe is folded in too.
    if (buffInfoParent && buffInfoList.IsEmpty())
        ShowPart(buffInfoCanvasGroup, false);
}

bool UnitInfoUI::CheckBuff(std::int32_t uidBuff) const
{
    return std::ranges::any_of(buffIconList,
                               [uidBuff](const auto& icon) { return icon->buff && icon->buff->uidBuff == uidBuff; });
}
