#pragma once

#include "engine/scene/component.h"

class Battle;
class HudPlayerTotalInfo;
struct BRArenaInfo;
struct GuildWarsInfo;

// The two players of a battle, each with the HP that his side has left. Template: "common:ArenaHud".
class ArenaHud : public Component {
public:
    Link<HudPlayerTotalInfo> controlTeam, enermyTeam;
    FIELDS_OF(Component, controlTeam, enermyTeam)

    // Call one of them when the units stand. The first two show the player himself on the allies' side.
    void Init(Link<Battle> battle, const BRArenaInfo& opponent);
    void Init(Link<Battle> battle, const GuildWarsInfo& war);
    void Init(Link<Battle> battle, const BRArenaInfo& ally, const BRArenaInfo& opponent);

private:
    void ShowSelf();
    void FollowHP(Link<Battle> battle);
};
