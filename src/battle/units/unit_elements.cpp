/*
 * Works out which elements a unit counts as and how it fares against another, by a fixed table of
 * winning pairs. A skin's main element stands in for the hero's own, and a skin's second element
 * or BlackOath can add to it. CheckCounterElimental turns this into 1, 0 or -1, and DrawAdvantage
 * puts a passive's chance on top for attacks.
 */
#include "battle/units/unit_elements.h"

#include "battle/units/chance.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/play_log.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/lookups.h"

namespace {

bool Beats(ElementType element, ElementType other)
{
    using enum ElementType;
    constexpr std::pair<ElementType, ElementType> Wins[] = {
        {Fire, Tree}, {Tree, Water}, {Water, Fire}, {Light, Dark}, {Dark, Light}};
    return std::ranges::find(Wins, std::pair(element, other)) != std::end(Wins);
}

// Winning is tested first, which matters for Light and Dark: each beats the other, so both sides
// get 1. Fire against Water gives -1, and Fire against Light gives 0.
std::int32_t Advantage(ElementType element, ElementType other)
{
    return Beats(element, other) ? 1 : Beats(other, element) ? -1 : 0;
}

} // namespace

ElementType GetElimentalType(const BasePlayUnit& unit)
{
    const std::int32_t ofSkin = unit.unitInfo->GetSkinMainElement();
    return ofSkin >= 1 ? static_cast<ElementType>(ofSkin) : BMUnit::GetElementType(unit.unitInfo->ID);
}

bool CheckGetMainElimentalType(const BasePlayUnit& unit, ElementType element)
{
    return element == GetElimentalType(unit) || (element == ElementType::Dark && ContainsBuff(unit, UnitBuffType::BlackOath));
}

bool CheckGetElimentalType(const BasePlayUnit& unit, ElementType element)
{
    const std::int32_t sub = unit.unitInfo->GetSkinSubElement();
    return CheckGetMainElimentalType(unit, element) || (sub >= 0 && sub == ToInt(element));
}

bool ShowsElement(const BasePlayUnit& unit, ElementType element, const BasePlayUnit* onlooker)
{
    const bool isOpposed = onlooker && !onlooker->IsAllyOf(unit);
    return isOpposed ? CheckGetMainElimentalType(unit, element) : CheckGetElimentalType(unit, element);
}

std::int32_t CheckCounterElimental(const BasePlayUnit& unit, const BasePlayUnit& target)
{
    const ElementType opposed = GetElimentalType(target);
    std::int32_t byMain = Advantage(GetElimentalType(unit), opposed);

    // A second element can only help.
    std::int32_t bySub = -1;
    if (const std::int32_t sub = unit.unitInfo->GetSkinSubElement(); sub > 0) {
        if (Beats(static_cast<ElementType>(sub), opposed))
            bySub = 1;
        PlayLog::QaLine(unit, "Elimental main : {}, Elimental Sub : {}", byMain, bySub);
    }
    if (opposed == ElementType::Light && ContainsBuff(unit, UnitBuffType::BlackOath)) {
        byMain = 1;
        PlayLog::QaLine(unit, "BlackOath : {}", byMain);
    }
    // With a main Fire and a second Tree against Water, byMain is -1 and bySub is 1, so the result
    // is 1. Without a winning second element bySub stays -1 and byMain decides.
    return std::max(byMain, bySub);
}

std::int32_t DrawAdvantage(const BasePlayUnit& unit, const BasePlayUnit& target)
{
    const std::int32_t advantage = CheckCounterElimental(unit, target);
    const float chance =
        GetPassivePer(unit, PassiveEffectType::Effect_Elimental, &target, UnitPassiveCheckTime::Passive_AttackDamage);
    // A passed chance turns even a -1 into 1, while one equal to the draw changes nothing.
    return chance > DrawFineChance() ? 1 : advantage;
}
