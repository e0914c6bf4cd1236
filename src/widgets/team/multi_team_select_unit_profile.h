#pragma once

#include "widgets/team/position_card.h"

class MultiTeamSelectInfoDependency;
class UnitProfile;

// A position of a screen with several parties. A tap takes its hero out. Template: "common:MultiTeamSelectUnitProfile".
class MultiTeamSelectUnitProfile : public PositionCard {
public:
    std::int32_t teamIndex = 0;
    Link<MultiTeamSelectInfoDependency> partyInfoDefendencyScript; // none: the screen above
    Link<UnitProfile> profile;
    FIELDS_OF(PositionCard, teamIndex, partyInfoDefendencyScript, profile)

protected:
    void Start() override;
    void Draw(const Ref<BRUnitInfo>& hero) override;
};
