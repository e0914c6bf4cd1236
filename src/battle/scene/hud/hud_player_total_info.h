#pragma once

#include "base/enums/battle/unit_team.h"
#include "engine/scene/scene_object.h"

class BCTMPro;
class Image;
class Label;
class ResourceIconHelper;

// One player of a battle between two, and the HP that his side has left. Template: "common:HudPlayerTotalInfo".
class HudPlayerTotalInfo : public Component {
public:
    UnitTeam team = UnitTeam::Team1p;
    Link<Image> totalHPBar, totalHPBar2; // the front and the trail
    Link<ResourceIconHelper> profile;
    Link<BCTMPro> textLevel;
    Link<Label> textName;
    FIELDS_OF(Component, team, totalHPBar, totalHPBar2, profile, textLevel, textName)

    Subject<float> chageTeamInfo; // the same as UpdatePlayer

    void InitPlayer(std::string_view name, std::int32_t level, std::int32_t profileID, std::int32_t skinIndex);
    void UpdatePlayer(float ratio);

protected:
    void Created() override;
};
