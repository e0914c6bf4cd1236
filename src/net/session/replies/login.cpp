/*
 * Receives the login in six parts and builds the player's data from them. The first part can
 * refuse the login, in which case nothing is applied. Parts one to five each call
 * AwaitRestOfLogin, and the sixth calls CompleteLogin. Along the way, flags on the session ask for
 * the requests that are to follow, such as those for the guild and the chat channel. The shop
 * lists of part five can also arrive later by themselves, and take the same path again.
 */
#include "data/player/login.h"
#include "account/adjust.h"
#include "account/auth.h"
#include "base/enums/adjust_event_type.h"
#include "base/enums/scene_type.h"
#include "base/records/account/br_log_in_ack01.h"
#include "base/records/account/br_log_in_ack02.h"
#include "base/records/account/br_log_in_ack03.h"
#include "base/records/account/br_log_in_ack04.h"
#include "base/records/account/br_log_in_ack05.h"
#include "base/records/account/br_log_in_ack06.h"
#include "content/texts/word_filter.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/player/possessions/displaced_heroes.h"
#include "data/player/possessions/equip_sets.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "engine/core/device_clock.h"
#include "framework/actions/purchasing.h"
#include "framework/actions/video_offer.h"
#include "framework/popups/popup_box_arg.h"
#include "net/game_server/login.h"
#include "net/protocol/game/login.h"
#include "net/protocol/game/login_replies.h"
#include "net/protocol/game/session.h"
#include "net/protocol/game/shops_replies.h"
#include "net/session/replies/guild_records.h"

using namespace GameReplies;

namespace {

// Refusals that have a handling of their own.
constexpr std::int32_t FinalRefusals[] = {-909, -170};
constexpr std::int32_t UpdateRequired = -416;
// Logged and published like other refusals, but without a popup.
constexpr std::int32_t SilentRefusal = -564;

constexpr std::int32_t LoginFailureLog = 5;

// Days since registration, each with the event it reports. Ages in between report nothing.
constexpr std::pair<std::int32_t, AdjustEventType> ReturnEvents[] = {
    {1, AdjustEventType::AdjustEvent23},
    {2, AdjustEventType::AdjustEvent24},
    {3, AdjustEventType::AdjustEvent25},
    {7, AdjustEventType::AdjustEvent26},
};

void ReportAccountAge(DateTime regDate)
{
    const std::int32_t age = (DeviceClock::Now() - regDate).Days();
    // Only an exact match counts: an age of 3 tracks AdjustEvent25, an age of 4 nothing.
    for (const auto& [days, event] : ReturnEvents)
        if (age == days)
            BMAdjust::TrackEvent(event);
}

// Sorts refusals into three kinds. Final ones stop the retries and let the popup quit, a required
// update stops them and shows its own popup, and the rest are logged and may be tried again.
void RefuseLogin(std::int32_t error)
{
    if (std::ranges::count(FinalRefusals, error) > 0) {
        // Comes before the popup, since a further attempt would only meet the same refusal while
        // the message is open.
        Session().StopRetrying();
        return ShowServerError(error, BMAuth::Quit, PopupboxStackOrder::HIGHEST);
    }
    if (error == UpdateRequired) {
        Session().StopRetrying();
        ShowPopupBox("PopupBoxPatchForceUpdate"_popup, {.order = PopupboxStackOrder::HIGHEST});
        return;
    }

    // Sent before the test for the silent refusal, so that one is logged as well.
    ClientPlayCheckLogReq(-1, 0, ToInt(SceneType::EAuth), LoginFailureLog, error, 0, 0, 0, 0, 0, "");
    if (error == SilentRefusal)
        return;

    // The rounds of a reconnection don't pile their messages up.
    if (!Session().reconnectServer || !BMPopupBox::CheckPopupBox("PopupboxConfirm"_popup))
        ShowServerError(error);
    // Final refusals, a required update and the silent refusal have returned by now, so OnLogin
    // doesn't hear of them from here.
    Publish(OnLogin, error);
}

void OpenShop()
{
    Session().checkGetScriptShopInfo = true;
    BMPurchasing::InitIAP();
}

} // namespace

MESSAGE(LogInAck01, Ref<BRLogInAck01> login)
{
    if (Session().Refused(Requests::Rmi_LogInReq, login->Error))
        return RefuseLogin(login->Error);
    Session().AwaitRestOfLogin();

    // After a reconnection the store is newer than the files.
    const bool isSignIn = !BMUserInfo::State().brSaveInfo;
    // Has to precede ApplyLogin. A sign-in reads the local files first, while a reconnection
    // writes the newer store to them.
    isSignIn ? BMUserInfo::LoadUserLocalInfo() : BMUserInfo::SaveUserLocalInfo();
    BMUserInfo::ApplyLogin(*login);
    if (isSignIn)
        BMUserInfo::LoadDisplacedHeroes();
    ReportAccountAge(login->RegDate);
    // This flag is raised on reconnections as well as on the first sign-in.
    Session().totalUnitPowerInfoReq = true;
    if (login->IsJoin)
        BMAdjust::TrackEvent(AdjustEventType::AdjustEvent27);
}

// The server has logged the player in, so the failure of a later part is only logged.
MESSAGE(LogInAck02, Ref<BRLogInAck02> login)
{
    Session().AwaitRestOfLogin();
    Guard("part 2 of the login", [&] { BMUserInfo::ApplyLogin(*login); });
}

MESSAGE(LogInAck03, Ref<BRLogInAck03> login)
{
    Session().AwaitRestOfLogin();
    Guard("part 3 of the login", [&] {
        // Runs inside the guard with the two steps below, so an exception here would skip them as
        // well.
        VideoOffer::SpendGranted(login->vceAdvertisingReward);
        BMUserInfo::ApplyLogin(*login);
        BMString::SetEventSlang();
    });
}

MESSAGE(LogInAck04, Ref<BRLogInAck04> login)
{
    Session().AwaitRestOfLogin();
    Guard("part 4 of the login", [&] { BMUserInfo::LoadUserLocalEquipInfo(login->customStringData); });
    // Stands outside the guard, so the channel is requested even if the equipment sets could not
    // be loaded.
    Session().newChangeChatChannelReq = true;
}

MESSAGE(LogInAck05, Ref<BRLogInAck05> login)
{
    Session().AwaitRestOfLogin();
    Guard("part 5 of the login", [&] {
        // The shop's data must be in place before OpenShop starts the purchases. If this throws,
        // OpenShop is skipped.
        BMUserInfo::ApplyLogin(*login);
        OpenShop();
    });
}

MESSAGE(LogInAck06, Ref<BRLogInAck06> login)
{
    Guard("part 6 of the login", [&] { BMUserInfo::ApplyLogin(*login); });
    // Outside the guard, so that a failure in the last part doesn't leave the login waiting
    // forever.
    Session().CompleteLogin();
    Session().guildInfoReq = true;
}

// The fifth part once more.
MESSAGE(GetScriptShopInfoAck, List<BRScriptShopInfo> infos, List<BRScriptShopGoodsInfo> goods, List<BRScriptCountPrice> prices)
{
    // Packs the three lists into a fifth part to reuse its ApplyLogin. It doesn't touch the
    // login's waiting state, because no further part is due.
    BMUserInfo::ApplyLogin(BRLogInAck05{infos, goods, prices});
    OpenShop();
}
