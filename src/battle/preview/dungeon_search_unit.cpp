/*
 * Builds a unit that belongs to no battle, gives it a figure and plays its skills one at a time.
 * Create sets up the unit's info, skills and abilities before the figure is made from it, then
 * moves the unit into the component on the figure's object. PlaySkill hands the figure plain
 * pointers to the other units and waits for the skill or a change of scene.
 */
#include "battle/preview/dungeon_search_unit.h"

#include "battle/units/base_play_unit.h"
#include "battle/units/held_skills.h"
#include "battle/units/unit_setup.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "framework/scenes/bm_scene.h"

DungeonSearchUnit::DungeonSearchUnit() = default;
DungeonSearchUnit::~DungeonSearchUnit() = default;

Link<DungeonSearchUnit> DungeonSearchUnit::Create(Ref<BRUnitInfoAndItem> hero, UnitTeam team, EUnitPosition position,
                                                  TeamType teamType, Link<SceneObject> field)
{
    auto unit = std::make_unique<BasePlayUnit>();
    SetUnitInfo(*unit, nullptr, hero, team, position, teamType);
    SetSkillSlot(*unit);
    SetUnitAbility(*unit, nullptr);
    InitUnitAbility(*unit);
    unit->isTestUnit = true;

    const auto figure = UnitFigure::Create(unit.get(), field);
    const auto made = figure->Object()->Add<DungeonSearchUnit>();
    // The figure was made with a plain pointer to the unit. Moving the unique_ptr does not change
    // that address, and from here the component keeps the unit alive.
    made->unit = std::move(unit);
    made->figure = figure;
    return made;
}

std::int32_t DungeonSearchUnit::unitID() const
{
    return unit->unitInfo->ID;
}

Sequence DungeonSearchUnit::PlaySkill(SkillSlot slot, std::vector<Link<DungeonSearchUnit>> units)
{
    if (!GetSkillInfo(*unit, slot))
        co_return;
    UnitList present;
    // A link may have gone empty since the caller stored it, so only the units that still exist
    // are passed on.
    for (const auto& other : units)
        if (other)
            present.push_back(other->unit.get());

    // A change of scene kills the motion, also one that then fails.
    figure->UnitActionPartNotIngame(slot, *unit, present);
    co_await Next(figure->OnSkillObservable().Merge(BMScene::OnLoadScene().AsSignal()));
    figure->SetBasePosition();
    figure->WaitAni();
}

void DungeonSearchUnit::SetMoveFlipX(bool on)
{
    if (std::exchange(moveFlipX, on) != on)
        figure->SetFlipX(on);
}
