#pragma once

#include "base/enums/modes/guild_raid_difficulty_type.h"
#include "engine/flow/stream.h"
#include "engine/scene/component.h"

// The difficulty of the guild raid that the panel shows. The stages follow it.
class SelectGuildRaidInfo : public Component {
public:
    FIELDS_OF(Component)

    Stream<GuildRaidDifficultyType> OnSelectGuildRaidArea() const { return selectGuildRaidArea; }

protected:
    Reactive<GuildRaidDifficultyType> selectGuildRaidArea{GuildRaidDifficultyType::Easy};
};
