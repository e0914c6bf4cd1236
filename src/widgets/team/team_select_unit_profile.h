#pragma once

#include "widgets/team/position_card.h"

class Image;
class Label;
class TeamSelectInfoDependency;
class UnitProfileLong;

// A position of a screen with one party. A tap takes its hero out. Template: "common:TeamSelectUnitProfile".
class TeamSelectUnitProfile : public PositionCard {
public:
    Link<TeamSelectInfoDependency> partyInfoDefendencyScript; // none: the screen above
    Link<UnitProfileLong> profile;
    Link<Label> limitText; // optional: whom the dungeon takes at this position. Its parent is shown only where there is a limit
    Link<Image> limitIcon; // optional: the sign of the group that alone is taken
    FIELDS_OF(PositionCard, partyInfoDefendencyScript, profile, limitText, limitIcon)

protected:
    void Start() override;
    void Draw(const Ref<BRUnitInfo>& hero) override;
    virtual void Tapped();
    virtual void FollowParty();

private:
    void LoadEffect(std::string_view name, Link<SceneObject>& effect);
    void ShowLimit();

    Link<SceneObject> setEffect, resetEffect;
};

// The same in the tutorial: it shows the heroes that are lent, and takes no tap.
class TutorialTeamSelectUnitProfile : public TeamSelectUnitProfile {
public:
    FIELDS_OF(TeamSelectUnitProfile)

protected:
    void Show(const BRPartyInfo& slot) override;
    void Tapped() override {}
};
