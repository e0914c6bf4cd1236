#pragma once

#include "base/enums/battle/team_type.h"
#include "battle/view/unit_figure.h"

struct BRUnitInfoAndItem;

// A battle unit with its figure, where there is no battle: it shows its skills, and nothing can hurt it.
// It lies on its figure's object, and the unit ends with that.
class DungeonSearchUnit : public Component {
public:
    // At its place of the selected dungeon's layout. Nothing is seen of it before the figure's SetUnitObject.
    static Link<DungeonSearchUnit> Create(Ref<BRUnitInfoAndItem> hero, UnitTeam team, EUnitPosition position, TeamType teamType,
                                          Link<SceneObject> field);
    DungeonSearchUnit();
    ~DungeonSearchUnit() override;

    BasePlayUnit& Unit() const { return *unit; }
    UnitFigure& Figure() const { return *figure; }
    std::int32_t unitID() const;

    // Plays the skill on those of the units that it would pick, and ends when it stands at its place again.
    // For an empty slot that is at once.
    Sequence PlaySkill(SkillSlot slot, std::vector<Link<DungeonSearchUnit>> units);

    // Turns the figure only when the value changes, so that it keeps its side's facing until it first walks the other way.
    void SetMoveFlipX(bool on);

private:
    std::unique_ptr<BasePlayUnit> unit;
    Link<UnitFigure> figure;
    bool moveFlipX = false;
};
