/*
 * Keeps the mails in the PostInfo map of the shared player state, one entry per UID, which pairs
 * the record with the state shown for it. Adding a mail fills its entry and takes the state from
 * the record or, through GetPostState, from the local settings. The lists, the unread check and
 * SetReadPost then work on those entries and no longer ask the settings.
 */
#include "data/player/social/mail.h"

#include "base/record_lists.h"
#include "base/records/social/br_post_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_post_client_info.h"
#include "data/player/records/br_save_info.h"
#include "engine/core/sort.h"

namespace BMUserInfo {

void AddPost(const Ref<BRPostInfo>& post)
{
    auto& entry = State().PostInfo[post->UID];
    if (!entry)
        entry = Ref<BRPostClientInfo>::Make();
    entry->uid = post->UID;
    entry->post = post;
    // A claimed reward outranks whatever the settings remember. Adding a mail again works the
    // state out anew and replaces the one that the entry held.
    entry->state = post->ReceivedReward ? PostState::State_Rewarded : GetPostState(post->UID);
}

void AddPost(const std::vector<Ref<BRPostInfo>>& posts)
{
    for (const auto& post : posts)
        AddPost(post);
}

void DelPost(const Ref<BRPostInfo>& post)
{
    State().PostInfo.Remove(post->UID);
}

void DelPost(const std::vector<Ref<BRPostInfo>>& posts)
{
    for (const auto& post : posts)
        DelPost(post);
}

Ref<BRPostClientInfo> GetPost(std::int64_t uid)
{
    return State().PostInfo.Get(uid);
}

std::vector<Ref<BRPostClientInfo>> GetPostList(PostType type)
{
    auto mails = Filtered(State().PostInfo.Values(), [type](const BRPostClientInfo& mail) {
        // The tab of received mails takes claimed ones of every type; the other tabs show
        // unclaimed ones only.
        if (type == PostType::PostType_Received)
            return mail.post->ReceivedReward;
        return !mail.post->ReceivedReward && (type == PostType::PostType_All || mail.post->Type == ToInt(type));
    });
    SortBy(mails, [](const Ref<BRPostClientInfo>& mail) {
        // False sorts before true, so mails that expire come first. For the others AddHours(-1)
        // shifts every date by the same hour, which keeps them in the order of their dates.
        const bool staysForever = mail->post->RemoveHour == -1;
        return std::pair(staysForever, mail->post->RegDate.AddHours(mail->post->RemoveHour));
    });
    return mails;
}

void SetReadPost(std::int64_t uid)
{
    const auto mail = GetPost(uid);
    // Only an unread mail changes, so a rewarded one does not fall back to read.
    if (mail && mail->state == PostState::State_NotRead)
        mail->state = PostState::State_Read;
}

PostState GetPostState(std::int64_t uid)
{
    const auto& settings = State().brSaveInfo;
    const auto saved = settings ? FindBy(settings->postState, &BRPostClientInfo::uid, uid) : nullptr;
    return saved ? saved->state : PostState::State_NotRead;
}

bool CheckNewPost()
{
    return FindBy(State().PostInfo.Values(), &BRPostClientInfo::state, PostState::State_NotRead) != nullptr;
}

} // namespace BMUserInfo
