/*
 * Builds the text for a failed connection and the popup for a kicked player. Both subscriptions of
 * the kick notice end in BMAuth::Quit, and the notice page one opens its link first.
 */
#include "net/session/session_popups.h"

#include "account/auth.h"
#include "account/server_info.h"
#include "content/texts/bm_string.h"
#include "data/player/server_time.h"
#include "engine/platform/links.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/bm_popup_box.h"
#include "net/session/br_net_center_server.h"

namespace SessionPopups {

namespace {

constexpr std::int32_t ConnectionFailedText = 9989;

} // namespace

std::string ConnectionErrorText(std::int32_t error)
{
    const std::string text = BMString::GetString(ConnectionFailedText);
    // The number shows in either case: error 7 gives "Server error = 7" without a text, and the
    // text followed by "(7)" with one.
    return text.empty() ? fmt::format("Server error = {}", error) : fmt::format("{}({})", text, error);
}

Ref<PBUserKick> ShowKickNotice(std::string text, DateTime kickEndDate, DateTime currServerTime)
{
    BRNetCenterServer::userKick() = true;
    BMUserInfo::SetCurrentTime(currServerTime);

    const auto notice = Ref<PBUserKick>::Make();
    notice->strDesc = std::move(text);
    notice->endTime = kickEndDate;
    notice->subjectConfirm.Subscribe(&Owner::Program(), BMAuth::Quit);
    notice->subjectNoticePage.Subscribe(&Owner::Program(), [] {
        Links::Open(BMServerInfo::GetServerNoticePageInfo());
        BMAuth::Quit();
    });

    // When CheckPopupBox answers true nothing is shown, yet the caller still gets a filled notice
    // with both subscriptions.
    if (!BMPopupBox::CheckPopupBox("PopupboxUserKick"_popup))
        BMPopupBox::ShowPopupBox(notice, {.order = PopupboxStackOrder::HIGHEST});
    return notice;
}

} // namespace SessionPopups
