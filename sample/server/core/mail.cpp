/*
 * Keeps a bounded mailbox in the account that State() names. A new mail first makes room, then is
 * built with its own copy of the gifts and handed to the player's data. Pieces sent one by one
 * gather in a mail of the same moment, and late rewards are summed by kind before they go out.
 */
#include "sample/server/core/mail.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/records/br_post_client_info.h"
#include "data/player/social/mail.h"
#include "engine/core/text_id.h"
#include "sample/server/core/accounts.h"
#include "sample/server/core/calendar.h"
#include "sample/server/core/field_walks.h"
#include "sample/server/core/purse.h"
#include "sample/server/core/records.h"

namespace Server {

namespace {

constexpr std::int32_t MostMails = 150;
constexpr std::int32_t HoursKept = 30 * 24;
constexpr std::size_t MostTogether = 10; // a mail is claimed only as a whole
constexpr const char* Sender = "Aldervane";

// The later of two that say the same takes the gifts of both.
bool JoinTwo(const std::vector<Ref<BRPostClientInfo>>& mails)
{
    // The first pair that matches ends the search. Lists of 6 and 4 gifts join into 10, while 6
    // and 5 stay apart, as a mail must remain claimable as a whole.
    for (auto older = mails.begin(); older != mails.end(); ++older)
        for (auto newer = std::next(older); newer != mails.end(); ++newer) {
            const BRPostInfo& from = *(*older)->post;
            BRPostInfo& to = *(*newer)->post;
            if (from.Subjects != to.Subjects || from.Contents != to.Contents ||
                from.vecRewardInfo.size() + to.vecRewardInfo.size() > MostTogether)
                continue;
            to.vecRewardInfo.insert(to.vecRewardInfo.end(), from.vecRewardInfo.begin(), from.vecRewardInfo.end());
            State().PostInfo.Remove((*older)->uid);
            return true;
        }
    return false;
}

// Frees one place at most, so it has to run before each mail that is added.
void MakeRoom()
{
    const auto mails = State().PostInfo.Values();
    if (CountOf(mails) < MostMails)
        return;
    // A claimed mail is looked for first, and JoinTwo runs only if there is none. The front of the
    // list goes when no two could be joined.
    const auto claimed = FindFirst(mails, [](const BRPostClientInfo& mail) { return mail.post->ReceivedReward; });
    if (claimed || !JoinTwo(mails))
        State().PostInfo.Remove((claimed ? claimed : mails.front())->uid);
}

} // namespace

Ref<BRPostInfo> SendMail(std::int32_t title, std::int32_t text, std::vector<Ref<BRResourceInfo>> gifts, PostType type)
{
    MakeRoom();
    // The gifts are copied deeply because JoinTwo and SendKept later change the mail's list, and
    // the sender's records must not be shared with it.
    const auto mail = Ref<BRPostInfo>::Of({.UID = NewUid(),
                                           .Type = ToInt(type),
                                           .FromNickname = Sender,
                                           .Subjects = fmt::format("StringID {}", title),
                                           .Contents = fmt::format("StringID {}", text),
                                           .RegDate = Now(),
                                           .RemoveHour = HoursKept,
                                           .vecRewardInfo = DeepCopy(gifts)});
    BMUserInfo::AddPost(mail);
    return mail;
}

void SendKept(std::int32_t title, std::int32_t text, Ref<BRResourceInfo> piece)
{
    const std::string subjects = fmt::format("StringID {}", title);
    // An open mail takes pieces until it holds ten; the eleventh finds no match and starts another
    // through SendMail.
    const auto mail = FindFirst(State().PostInfo.Values(), [&](const BRPostClientInfo& entry) {
        const BRPostInfo& post = *entry.post;
        return !post.ReceivedReward && post.RegDate == Now() && post.Subjects == subjects &&
               post.vecRewardInfo.size() < MostTogether;
    });
    if (mail)
        mail->post->vecRewardInfo.push_back(std::move(piece));
    else
        SendMail(title, text, {std::move(piece)});
}

// Combined turns several rewards of one kind into a single entry, which keeps the mail short.
void SendLateRewards(const std::vector<Ref<BRResourceInfo>>& rewards)
{
    if (!rewards.empty())
        SendMail("servers.lateRewards"_text, "servers.lateRewards.text"_text, Combined(rewards));
}

} // namespace Server
