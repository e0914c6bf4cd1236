/*
 * Draws one stat row of an accessory, handles its lock toggle and plays its entrance. Init and
 * InitWithUnknown both end in Draw, which shows the parts and sets texts, colours and bar. Locks
 * go out through _onLock as a slot number, unlocks as -1. In AccessoryStatRows, Show fills the
 * rows below a parent, and the list it returns is what Reveal takes to bring them in.
 */
#include "widgets/items/accessory_stat_progress_bar.h"

#include "base/records/items/br_accessory_effect_info.h"
#include "base/records/items/br_accessory_info.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/items/accessories.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tween_animation.h"
#include "engine/ui/tweens.h"

COMPONENT(AccessoryStatProgressBar)

namespace {

constexpr std::int32_t UnknownStatText = 24076;
constexpr double FillSeconds = 0.5;
constexpr double RevealSeconds = 0.7;

} // namespace

void AccessoryStatProgressBar::Start()
{
    const auto hasStat = [this] { return bool(info); };
    // Skip(1) drops the first value of the toggle, so only later changes count as a lock. A row
    // without a stat ignores its toggle.
    lockBtn->OnValue().Skip(1).Where(hasStat).Subscribe(this, [this](bool isOn) {
        SetLockOnOff(isOn);
        if (isOn)
            _onLock.Publish(info->SlotNum);
    });
    // Only the player's own press unlocks: the toggle also goes off when another row is locked.
    lockBtn->OnPress().Where(hasStat).Subscribe(this, [this](bool isOn) {
        if (!isOn)
            _onLock.Publish(-1);
    });
}

void AccessoryStatProgressBar::Init(std::int32_t grade, Ref<BRAccessoryEffectInfo> effect)
{
    info = std::move(effect);
    const auto type = static_cast<EUnitItemAbilityType>(info->StatTypeID);
    const auto range = BMUnit::GetAccessoryStatRange(grade, type);
    // Without a range for this grade and type the roll can't be measured, so the row's parts are
    // hidden.
    if (!range)
        return ShowParts(false);

    const StatText stat = BMUnit::GetFixStatDef(type, info->StatEffectValue);
    const float span = range->max - range->min;
    // In a range from 10 to 30 a value of 25 fills (25 - 10) / 20 = 0.75 of the bar. A range with
    // a single value counts as full, which also avoids a division by zero.
    Draw(stat.Key, stat.Value, colorStatValue, span > 0 ? (info->StatEffectValue - range->min) / span : 1, colorProgressBar);
}

void AccessoryStatProgressBar::InitWithUnknown()
{
    const std::string unknown = BMString::GetString(UnknownStatText);
    // One text stands for both name and value, and the bar is grey and half full, since there is
    // no roll to measure.
    Draw(unknown, unknown, colorGray, 0.5f, colorGray);
}

void AccessoryStatProgressBar::Draw(std::string_view name, std::string_view value, Color valueColor, float fill, Color barColor)
{
    ShowParts(true);
    statName->SetText(name);
    statName->SetColor(colorStatName);
    statValue->SetText(value);
    statValue->SetColor(valueColor);
    // PlayNewStatAnimation sets the alpha to 0, so a row whose entrance was cut short would
    // otherwise stay invisible.
    Object()->Get<CanvasGroup>()->SetAlpha(1);
    if (!progressBar)
        return;
    progressBar->SetFillAmount(fill);
    progressBar->SetColor(barColor);
}

void AccessoryStatProgressBar::ShowParts(bool on)
{
    ShowPart(statName, on);
    ShowPart(statValue, on);
    ShowPart(progressBar, on);
}

void AccessoryStatProgressBar::SetLockOnOff(bool on)
{
    // Swaps the two images and leaves the toggle itself alone, so the toggle's own handler can
    // call this without setting itself off again.
    lockImage->Show(on);
    unlockImage->Show(!on);
}

void AccessoryStatProgressBar::PlayNewStatAnimation()
{
    // Nothing in this method raises the alpha again; the TweenAnimations on the row's object have
    // to do it.
    Object()->Get<CanvasGroup>()->SetAlpha(0);
    for (const auto& animation : TweenAnimation::AllOn(Object()))
        animation->Restart();
    particleAccessoryStat->Play();
    // The bar grows from 0 to the amount that Draw has set, so Init has to come first.
    if (progressBar)
        Tweens::Fill(progressBar, 0, FillSeconds).From();
}

namespace AccessoryStatRows {

std::vector<Filled> Show(const SceneObject& parent, const BRAccessoryInfo& accessory, std::int32_t grade)
{
    std::vector<Filled> filled;
    const auto rows = parent.GetAllBelow<AccessoryStatProgressBar>();
    const auto& effects = accessory.vecEffectInfo;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        // Rows and entries pair up by index, and an entry with AccessoryUID -1 is empty. If entry
        // 1 of 3 is empty, row 1 is hidden while rows 0 and 2 are filled; nothing moves up.
        const bool hasStat = i < effects.size() && effects[i]->AccessoryUID != -1;
        rows[i]->Object()->Show(hasStat);
        if (!hasStat)
            continue;
        rows[i]->Init(grade, effects[i]);
        filled.push_back({rows[i], effects[i]});
    }
    return filled;
}

// The list is taken by value because the coroutine goes on after the call returns; a reference
// could dangle after the first co_await.
Sequence Reveal(std::vector<Filled> rows)
{
    for (const Filled& filled : rows)
        filled.row->Object()->Show(false);
    // Three rows come in at 0, 0.7 and 1.4 s, and the sequence ends at 2.1 s, as the wait also
    // follows the last row.
    for (const Filled& filled : rows) {
        filled.row->Object()->Show(true);
        filled.row->PlayNewStatAnimation();
        co_await Seconds(RevealSeconds);
    }
}

} // namespace AccessoryStatRows
