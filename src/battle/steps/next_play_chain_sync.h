#pragma once

#include "base/enums/heroes/voice_type.h"
#include "battle/steps/play_skill_action.h"

// The step of one chain block, while it is computed.
struct NextPlayChainSync {
    std::int32_t uidAccount = 0; // -1 for an empty slot
    VoiceType unitSound = VoiceType::None;
    Ref<MultiPlayUnitChangeInfo> nextPlayChainUnit; // the acting unit before it acts
    Ref<MultiPlayUnitChangeInfo> lastPlayChainUnit; // and after
    SkillActions actionSkill;
    std::vector<MultiPlayChainInfo> actionSkillBlock; // the active bar, with this block still in it
};
