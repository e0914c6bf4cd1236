#pragma once

#include "base/enums/rewards/post_state.h"
#include "base/enums/rewards/post_type.h"
#include "engine/core/ref.h"

struct BRPostClientInfo;
struct BRPostInfo;

namespace BMUserInfo {

// A mail that is already there keeps its entry, which then holds the new record.
void AddPost(const Ref<BRPostInfo>& post);
void AddPost(const std::vector<Ref<BRPostInfo>>& posts);
void DelPost(const Ref<BRPostInfo>& post);
void DelPost(const std::vector<Ref<BRPostInfo>>& posts);

Ref<BRPostClientInfo> GetPost(std::int64_t uid);

// The mails of one tab: those that expire first, soonest on top, then the others, oldest on top.
std::vector<Ref<BRPostClientInfo>> GetPostList(PostType type);

void SetReadPost(std::int64_t uid);
// The state that the local settings remember of a mail.
PostState GetPostState(std::int64_t uid);
// Whether some mail is unread.
bool CheckNewPost();

} // namespace BMUserInfo
