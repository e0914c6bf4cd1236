#pragma once

#include "base/enums/rewards/post_type.h"
#include "base/records/fwd.h"
#include "engine/core/ref.h"

namespace Server {

// Puts a mail into State(), for 30 days. Title and text are ids of texts, so that the client shows them in its own language.
// In a full box a claimed mail makes way, or two that say the same become one; only then is the oldest lost. The mail may be
// changed further.
Ref<BRPostInfo> SendMail(std::int32_t title, std::int32_t text, std::vector<Ref<BRResourceInfo>> gifts = {},
                         PostType type = PostType::PostType_System);

// For what finds no room in his bags. What comes at the same moment comes together: a mail for each piece would push all others
// out.
void SendKept(std::int32_t title, std::int32_t text, Ref<BRResourceInfo> piece);

// What the player had reached, but not claimed, when its time was over. Nothing sends no mail.
void SendLateRewards(const std::vector<Ref<BRResourceInfo>>& rewards);

} // namespace Server
