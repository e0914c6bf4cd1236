/*
 * Keeps an icon and its number in step with a buff that its holder may lose. SetBuff stores the
 * buff and asks for its picture, whose answer leads to the first UpdateBuff or hides the object.
 * UpdateBuff looks the buff up again through its holder before it writes the label.
 */
#include "battle/view/buff_icon_helper.h"

#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/unit_buff.h"
#include "data/rules/heroes/buffs.h"
#include "data/rules/heroes/looks/sprites.h"
#include "framework/text/bctm_pro.h"

COMPONENT(BuffIconHelper)

namespace {

constexpr Color CountColor{1, 0, 0, 1};

// Nothing for a buff that is counted in turns.
std::optional<std::int32_t> CountOf(const UnitBuff& buff)
{
    using enum BuffStateType;
    switch (buff.State()) {
    case Stigma:
    case StigmaOverlapEffect:
    case CountDebuff:
    case CountBuff: return buff.Count;
    case TickBuff: return buff.tickBuff;
    default: return std::nullopt;
    }
}

bool IsEndless(const UnitBuff& buff)
{
    return buff.State() == BuffStateType::Absolute || buff.State() == BuffStateType::AbsoluteDebuff;
}

} // namespace

void BuffIconHelper::SetBuff(Ref<const UnitBuff> value)
{
    buff = std::move(value);
    type = buff->BuffType;
    // Undoes the hiding by an earlier type that had no picture.
    Object()->Show(true);
    BMUnit::SetBuffIcon(ToInt(buff->BuffType), buffIcon).Subscribe(this, [this](const Ref<Sprite>& picture) {
        picture ? UpdateBuff() : Object()->Show(false);
    });
}

void BuffIconHelper::UpdateBuff()
{
    buff = buff && buff->TargetUnit ? GetBuffUID(*buff->TargetUnit, buff->uidBuff) : nullptr;
    if (!buff)
        return;
    const auto count = CountOf(*buff);
    // A count is seen if the rules allow it for the type, turns unless the buff is endless: a
    // Debuff with Turn 2 shows a white 2.
    turn->Object()->Show(count ? BMUnit::CheckBuffViewCount(buff->BuffType) : !IsEndless(*buff));
    turn->SetText(count.value_or(buff->Turn));
    turn->SetColor(count ? CountColor : Color::White());
}
