#pragma once

#include "base/enums/modes/guild_raid_difficulty_type.h"
#include "engine/flow/stream.h"
#include "engine/scene/component.h"
#include "net/session/request_guard.h"

// The difficulty of the guild raid that the panel shows. The stages follow it.
class SelectGuildRaidInfo : public Component {
public:
    FIELDS_OF(Component)

    Stream<GuildRaidDifficultyType> OnSelectGuildRaidArea() const { return selectGuildRaidArea; }

    // Sends a request whose reply opens a popup, one at a time.
    void Ask(const RequestGuard::Action& request) { question.Send(request); }

protected:
    Reactive<GuildRaidDifficultyType> selectGuildRaidArea{GuildRaidDifficultyType::Easy};

private:
    RequestGuard question;
};
