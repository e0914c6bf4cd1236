/*
 * Keeps the rows that describe a unit's buffs, one row for each buff type. The first buff of a
 * type copies the template row and fills it; later ones only raise its count, and each removal
 * lowers it until the row is destroyed at zero. A refresh looks the buff up anew among those the
 * unit holds, but the count isn't read back from the unit, so the caller has to match every Add
 * with one Remove.
 */
#include "battle/scene/bars/ingame_buff_scroll_view_item.h"

#include "base/colors.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/unit_buff.h"
#include "data/rules/heroes/buffs.h"
#include "data/rules/heroes/looks/sprites.h"
#include "framework/text/bctm_pro.h"

COMPONENT(IngameBuffScrollViewItem)

namespace {

constexpr std::int32_t StigmaCountText = 34146;

// Its stacks, or the uses that it has left.
bool ShowsOwnCount(UnitBuffType type)
{
    using enum BuffStateType;
    const BuffStateType state = BMUnit::CheckBuffState(type);
    return (state == Stigma || state == StigmaOverlapEffect || state == CountBuff) && BMUnit::CheckBuffViewCount(type);
}

} // namespace

void IngameBuffScrollViewItem::SetBuff(Ref<const UnitBuff> shown)
{
    buff = std::move(shown);
    Object()->Show(false);
    BMUnit::SetBuffIcon(ToInt(buff->BuffType), buffIcon).NotNone().Subscribe(this, [this] { Object()->Show(true); });
    // Comes before AddCount, so that a type with its own count has set the flag by then and its
    // text isn't overwritten with 1.
    UpdateBuff();
    AddCount();
}

void IngameBuffScrollViewItem::UpdateBuff()
{
    // A stigma that has grown is a new buff, so it is looked up by its type.
    const BuffList held = buff && buff->TargetUnit ? GetBuffList(*buff->TargetUnit, buff->BuffType) : BuffList{};
    buff = held.empty() ? nullptr : held.front();
    // With none left the texts stay as they were; the row itself goes only through
    // BuffRows::Remove.
    if (!buff)
        return;

    if (BMUnit::CheckDebuffType(buff->BuffType))
        title->SetColor(BromExtentions::pale_red_br);
    title->SetStringID(BMUnit::GetBuffTitle(buff->BuffType));
    desc->SetStringID(BMUnit::GetBuffDesc(buff->BuffType));
    if (!ShowsOwnCount(buff->BuffType))
        return;
    // From now on the count goes on changing, since Remove depends on it, but is no longer written
    // to the label.
    stigma = true;
    buffCount->SetStringID(StigmaCountText, BromExtentions::pale_red_br);
    buffCount->SetText(Truncate(GetBuffCount(*buff->TargetUnit, buff->BuffType)));
}

void IngameBuffScrollViewItem::ChangeCount(std::int32_t by)
{
    count += by;
    if (!stigma)
        buffCount->SetText(count);
}

void BuffRows::Add(const Ref<const UnitBuff>& buff, const IngameBuffScrollViewItem& original, Link<SceneObject> parent)
{
    auto& row = rows[buff->BuffType];
    if (row)
        return row->AddCount();
    row = original.Object()->Copy(parent)->Get<IngameBuffScrollViewItem>();
    row->SetBuff(buff);
}

void BuffRows::Remove(UnitBuffType type)
{
    // Checked first, because indexing makes an entry for a type that isn't there.
    if (!rows.Contains(type))
        return;
    const auto row = rows[type];
    row->DelCount();
    if (row->GetCount() > 0)
        return;
    row->Object()->Destroy();
    rows.Remove(type);
}

void BuffRows::Refresh() const
{
    for (const auto& [type, row] : rows)
        row->UpdateBuff();
}
