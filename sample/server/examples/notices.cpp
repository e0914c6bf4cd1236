/*
 * Makes the arguments for short notices, waiting screens, a forced sign-out and a web page. Their
 * wording comes from numbered texts or from text ids, and the table at the end also settles which
 * of them goes without an overlay.
 */
#include "framework/popup_args/notices.h"
#include "content/texts/bm_string.h"
#include "data/player/server_time.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t SentToMailText = 8740;
constexpr std::int32_t PurchaseRunsText = 9999;
constexpr std::int32_t LoginRunsText = 30211;

Ref<PopupBoxArg> Toast()
{
    const auto toast = Ref<PBPush>::Make();
    toast->strDesc = BMString::GetString(SentToMailText);
    return toast;
}

Ref<PopupBoxArg> WaitForConnection()
{
    // Leaves the description unset, unlike WaitForPurchase, which uses the same argument type.
    return Ref<PBNetWait>::Make();
}

template<int BannedMinutes> Ref<PopupBoxArg> Kick()
{
    const auto notice = Ref<PBUserKick>::Make();
    notice->strDescID = BannedMinutes > 0 ? "kick.banned"_text : "kick.otherDevice"_text;
    // The ban's 26 * 60 + 5 is 1565 minutes, so it ends 1564.5 minutes from now. With 0 the end
    // lies half a minute in the past, and the text blames another device instead.
    notice->endTime = BMUserInfo::GetTime().AddMinutes(BannedMinutes - 0.5);
    return notice;
}

Ref<PopupBoxArg> WaitForPurchase()
{
    const auto wait = Ref<PBNetWait>::Make();
    wait->desc = PurchaseRunsText;
    return wait;
}

Ref<PopupBoxArg> WaitForLogin()
{
    const auto wait = Ref<PBResourceWaitUI>::Make();
    wait->stringID = LoginRunsText;
    return wait;
}

Ref<PopupBoxArg> WebPage()
{
    const auto page = Ref<PBWebView>::Make();
    page->left = page->right = 300;
    page->strUrl = "https://example.com/aldervane/news";
    return page;
}

// The login entry names its fields so that it can switch off the overlay without giving a variant
// name.
const Popups popups{
    {"PopupboxPush"_popup, Toast},
    {"PopupboxNetWait"_popup, WaitForConnection},
    {"PopupboxNetWait"_popup, WaitForPurchase, "purchase"},
    {.type = "PopupboxWaitUI"_popup, .argument = WaitForLogin, .hasOverlay = false},
    {"PopupboxUserKick"_popup, Kick<0>},
    {"PopupboxUserKick"_popup, Kick<26 * 60 + 5>, "ban"},
    {"PopupboxWebview"_popup, WebPage},
};

} // namespace
} // namespace Examples
