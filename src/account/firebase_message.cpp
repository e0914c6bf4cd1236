/*
 * Hands the player's message choices to the push service and posts reminders to this device. The
 * on/off setters pass on what the caller gives them, while the nation tag and the reminder read
 * BMAuth::State() at the time of the call. The ids that the service answers with are kept in one
 * shared record.
 */
#include "account/firebase_message.h"

#include "account/adjust.h"
#include "account/auth.h"
#include "content/texts/bm_string.h"
#include "engine/core/device_clock.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/platform/services/push.h"

namespace BMFirebaseMessage {

namespace {

constexpr std::int32_t ReminderText = 8420;
constexpr int FirstDayHour = 8;
constexpr int LastDayHour = 21;

Managed<Push::Ids> ids;

void SetTag(std::string name, bool on)
{
    // Off removes the tag instead of writing "false", so a device that was switched off is one
    // without the tag.
    if (on)
        Push::SetTag(std::move(name), "true");
    else
        Push::DeleteTag(std::move(name));
}

// Judges the hour at which the message is due, not the present one. Both bounds are included: with
// a delay of three hours, a call at 18:59 is due in hour 21 and passes, while one at 19:00 is due
// in hour 22 and needs the evening option.
bool MayRemindAfter(TimeSpan delay)
{
    const AuthState& options = BMAuth::State();
    const int hour = (DeviceClock::Now() + delay).Hour();
    return options.FirebaseMessageAll && (options.FirebaseMessageEvening || (hour >= FirstDayHour && hour <= LastDayHour));
}

void RemindAfter(TimeSpan delay)
{
    Push::PostToSelf(BMString::GetString(ReminderText), DeviceClock::UtcNow() + delay);
}

} // namespace

void Start()
{
    Push::Start(Settings::Current().Services().pushApplicationId).Subscribe(&Owner::Program(), [](const Push::Ids& given) {
        *ids = given;
        if (given.token.empty())
            Log::Warning("the push service is not available");
        else
            BMAdjust::SetDeviceToken(given.token);
    });
}

const std::string& OnesignalUserID()
{
    return ids->userId;
}

void SetSubscribeAll(bool on)
{
    Push::SetSubscribed(on);
}

void SetSubscribeEvening(bool on)
{
    SetTag("evening", on);
}

void SetSubscribeGacha(bool on)
{
    SetTag("Gacha", on);
}

void SetSubscribeTester(bool on)
{
    SetTag("tester", on);
}

void SetSubscribeNation()
{
    Push::SetTag("selectNationID", EnumName(static_cast<Language>(BMAuth::State().selectNationID)));
}

void ReceivingGachaNotifications()
{
    const TimeSpan delay = TimeSpan::FromHours(3);
    if (BMAuth::State().FirebaseMessageGachaOn && MayRemindAfter(delay))
        RemindAfter(delay);
}

} // namespace BMFirebaseMessage
