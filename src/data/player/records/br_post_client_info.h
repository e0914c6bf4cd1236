#pragma once

#include "base/enums/rewards/post_state.h"
#include "base/records/social/br_post_info.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

// A mail with what the player has done with it.
struct BRPostClientInfo {
    PostState state = PostState::State_NotRead;
    Ref<BRPostInfo> post;
    std::int64_t uid = 0;

    FIELDS(state, post, uid)
};
