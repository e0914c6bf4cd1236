/*
 * Shows a team's commander by his mark: InitCommander stores team and commander and takes the
 * button from the mark's own object, and SetPlayCommender empties the gauge.
 */
#include "base/enums/battle/unit_team.h"
#include "base/records/heroes/br_commander_info.h"
#include "battle/steps/fwd.h"

// The mark of a team's commander, with a gauge for his skill.
class PlayCommender : public Component {
public:
    Link<Image> commanderMark;
    Link<Image> commanderMarkGauge;
    Link<Label> commanderName;
    FIELDS_OF(Component, commanderMark, commanderMarkGauge, commanderName)

    void InitCommander(UnitTeam itsTeam, Ref<BRCommanderInfo> itsCommander)
    {
        team = itsTeam;
        commander = itsCommander;
        useSkillBtn = commanderMark->Object()->Get<Button>();
    }

    // The team info isn't read: the gauge is set to empty whatever it holds.
    void SetPlayCommender(const MultiPlayTeamInfo&) { commanderMarkGauge->SetFillAmount(0); }

    // The parts run from 0 to 1. Any grade but 1 to 3 gives opaque white.
    static Color GetGradeColor(std::int32_t grade)
    {
        switch (grade) {
        case 1: return {0.3176471f, 0.8470588f, 1, 1};
        case 2: return {1, 0, 0.1686275f, 1};
        case 3: return {0.5843138f, 0.4039216f, 1, 1};
        default: return {1, 1, 1, 1};
        }
    }

    Ref<BRCommanderInfo> commander;
    Link<Button> useSkillBtn;
    UnitTeam team = UnitTeam::Team1p;
};
COMPONENT(PlayCommender)
