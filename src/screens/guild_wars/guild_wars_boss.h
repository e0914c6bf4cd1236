#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class UnitDetailSkeletonHelper;

// The boss whom both guilds fight in the running war.
class GuildWarsBoss : public Component {
public:
    Link<BCTMPro> bossName, bossLevel;
    Link<UnitDetailSkeletonHelper> figure, shadow; // the shadow is optional
    FIELDS_OF(Component, bossName, bossLevel, figure, shadow)

    static constexpr std::int32_t NoDungeon = -1; // while the guild is in no war
    static std::int32_t DungeonID();

protected:
    void Start() override;
};
