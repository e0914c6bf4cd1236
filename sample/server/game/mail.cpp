/*
 * Keeps the player's mail box and pays for watched videos. A mail is claimed once its expiry and
 * the room for its rewards have been checked; it then stays in the box, marked as received, until
 * the player deletes it or its time runs out. Expired mail is passed over or refused in claims,
 * and removed when time passes.
 */
#include "data/player/social/mail.h"
#include "base/enums/rewards/advertising_type.h"
#include "base/records/account/br_advertising_reward.h"
#include "base/records/social/br_post_info.h"
#include "content/rows/shop_rows.h"
#include "content/tables/constants.h"
#include "data/player/offers/advertising.h"
#include "data/player/records/br_post_client_info.h"
#include "data/rules/resources.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/mail.h"
#include "sample/server/game/equipment_summons.h"
#include "server/calls/game/events.h"
#include "server/calls/game/social.h"

namespace Server {

namespace {

constexpr std::int32_t Expired = -9102;

// Of what the client sends, only the uid is believed.
Ref<BRPostInfo> OwnMail(const BRPostInfo& named)
{
    return Require(BMUserInfo::GetPost(named.UID), NotOwned)->post;
}

bool HasExpired(const BRPostInfo& mail)
{
    // A RemoveHour of -1 means that the mail stays for good. Otherwise a mail of 10:00 with 9
    // hours can still be claimed at 19:00 sharp, and not after.
    return mail.RemoveHour != -1 && mail.RegDate.AddHours(mail.RemoveHour) < Now();
}

// Checks nothing itself: the callers must have asked about expiry and room before.
void Claim(BRPostInfo& mail)
{
    mail.ReceivedReward = true;
    Grant(mail.vecRewardInfo);
}

Ref<BRResourceInfo> Gift(ResourceType type, std::int64_t amount)
{
    return Ref<BRResourceInfo>::Of({type, -1, -1, amount});
}

} // namespace

HANDLER(GetPostReward, Ref<BRPostInfo> named)
{
    const auto mail = OwnMail(*named);
    // The order of these checks decides which error the player gets: a mail that is both expired
    // and too big for the inventory answers Expired.
    Require(!mail->ReceivedReward);
    Require(!HasExpired(*mail), Expired);
    Require(HasRoomFor(mail->vecRewardInfo), NoRoom);
    Claim(*mail);
    Reply(Changes());
}

// What finds no room stays. If that is all of it, the player is told.
HANDLER(GetPostRewardType, std::int32_t type)
{
    // The number comes from the client, so its range is checked before it is cast to PostType.
    Require(type >= ToInt(PostType::PostType_All) && type <= ToInt(PostType::PostType_User));
    bool hasClaimed = false, lacksRoom = false;
    for (const auto& entry : BMUserInfo::GetPostList(static_cast<PostType>(type))) {
        if (HasExpired(*entry->post))
            continue;
        // Asked anew for each mail, after the ones before it have been granted. A mail that
        // doesn't fit doesn't stop the loop, and a smaller one behind it may still be claimed.
        const bool fits = HasRoomFor(entry->post->vecRewardInfo);
        (fits ? hasClaimed : lacksRoom) = true;
        if (fits)
            Claim(*entry->post);
    }
    // One claimed mail is enough for success. With none, a single mail that lacked room makes the
    // error NoRoom; an empty list answers Expired.
    Require(hasClaimed, lacksRoom ? NoRoom : Expired);
    Reply(type, Changes());
}

HANDLER(DelPost, std::vector<Ref<BRPostInfo>> named)
{
    for (const auto& each : named) {
        // A mail whose rewards are still waiting can't be deleted by the player.
        Require(OwnMail(*each)->ReceivedReward);
        BMUserInfo::DelPost(each);
    }
    Reply(Changes());
}

HANDLER(AdvertisingCheck, std::int32_t)
{
    Reply(State().dicAdvertisingReward.Values());
}

// The videos of the mail box and of the equipment summon.
HANDLER(AdvertisingReward, std::int32_t type)
{
    const bool isSummon = type == ToInt(AdvertisingType::AdvertisingType_Gacha);
    Require(isSummon || type == ToInt(AdvertisingType::AdvertisingType_PostReward));
    const auto last = BMUserInfo::GetUserAdvertisingRewardInfo(type);
    // A count from another season is read as 0, so the limit starts afresh without anything having
    // to reset it. With a limit of 3, the counts 0, 1 and 2 pass and the fourth video is refused.
    const std::int32_t seenToday = last && last->Season == Season() ? last->RewardCount : 0;
    Require(seenToday <
            (isSummon ? BMResource::GetMaxAdvertiseRecvCountGacha() : BMResource::GetMaxAdvertiseRecvCountPostReward()));
    BMUserInfo::AddAdvertisingReward({Ref<BRAdvertisingReward>::Of({type, seenToday + 1, Season(), Now()})});
    std::vector<Ref<BRResourceInfo>> summoned;
    if (isSummon)
        summoned = SummonEquipmentForVideo();
    else
        Grant(Require(BMResource::GetScriptAdvertiseInfo(type))->GetRewardList());
    Reply(State().dicAdvertisingReward.Values(), Changes(), summoned);
}

WHEN(TimePasses)
{
    // Claimed or not, a mail goes once it has expired.
    State().PostInfo.RemoveIf([](std::int64_t, const Ref<BRPostClientInfo>& entry) { return HasExpired(*entry->post); });
}

WHEN(MadeVeteran)
{
    using enum ResourceType;
    // SendMail hands back the mail, so its lifetime, sender or state can be changed after sending.
    SendMail("mail.welcome"_text, "mail.welcome.text"_text, {Gift(TotalCash, 300), Gift(Gold, 20'000)})->RemoveHour = -1;
    SendMail("mail.roads"_text, "mail.roads.text"_text, {Gift(TotalDungeonTicket, 20)})->RemoveHour = 9;
    SendMail("mail.harvest"_text, "mail.harvest.text"_text, {Gift(LvUpMet, 1500), Gift(Gold, 15'000)}, PostType::PostType_Event);
    SendMail("mail.letter"_text, "mail.letter.text"_text, {Gift(Gold, 5000)}, PostType::PostType_User)->FromNickname = "Fenn";
    // Only marked as received: its tickets are not granted, and the player can delete it at once.
    SendMail("mail.roads"_text, "mail.roads.text"_text, {Gift(TotalDungeonTicket, 20)})->ReceivedReward = true;
}

} // namespace Server
