/*
 * Writes a mailto link with a subject and a body that lists device, system, account and nickname,
 * and has the platform open it. Whatever goes into the link is escaped first, since a nickname or
 * a text may hold characters that would end a field early.
 */
#include "screens/options/support_mail.h"

#include "account/server_info.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "engine/platform/application.h"
#include "engine/platform/links.h"

namespace {

constexpr std::int32_t SubjectText = 8496;
constexpr std::int32_t OpeningText = 8498;

constexpr std::string_view Unreserved = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.";

// Works byte by byte, so a letter of several bytes in UTF-8 gives several escapes: a space becomes
// %20, "é" becomes %C3%A9. The cast to an unsigned byte keeps values from 0x80 up from being
// printed as negative numbers.
std::string EscapeURL(std::string_view text)
{
    std::string escaped;
    for (const char byte : text)
        escaped += Unreserved.find(byte) != Unreserved.npos ? std::string(1, byte) : fmt::format("%{:02X}", std::uint8_t(byte));
    return escaped;
}

} // namespace

void OpenSupportMail()
{
    const std::string address = BMServerInfo::GetServerSupportMailInfo();
    if (address.empty())
        return;
    const PlayerState& player = BMUserInfo::State();
    const std::string body =
        fmt::format("{}\n\n\n\n________Device Model : {}\n\nDevice OS : {}\n\nAccountID : {}\n\nNickName : {}\n\n________",
                    BMString::GetString(OpeningText), Application::DeviceModel(), Application::SystemName(), player.AccountID,
                    player.NickName);
    // The @ is put back after escaping, so the address keeps its usual form.
    Links::Open(fmt::format("mailto:{}?subject={}&body={}", Replace(EscapeURL(address), "%40", "@"),
                            EscapeURL(BMString::GetString(SubjectText)), EscapeURL(body)));
}
