/*
 * Composes the player's own chat lines and turns the fields of any line into texts for labels.
 * Names and messages pass through Tamed, which shortens them and takes out characters that would
 * upset a row. This is done when a line is shown, so the records themselves keep the full text.
 */
#include "widgets/social/chat_lines.h"

#include "base/records/social/br_chat_info.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "engine/core/text.h"

namespace ChatLines {

namespace {

constexpr std::int32_t SeparatorText = 27467;
constexpr std::int32_t NoGuildText = 2487;
constexpr std::size_t LongestName = 24;
constexpr std::size_t LongestMessage = 200;

// Control characters, line separators and the marks that turn the direction of writing.
bool DisturbsLayout(char32_t code)
{
    return code < U' ' || (code >= 0x7F && code <= 0x9F) || (code >= 0x2028 && code <= 0x202E);
}

// The limit doesn't include the ellipsis: a name of 30 plain letters becomes 24 letters and the
// mark.
std::string Tamed(std::string_view text, std::size_t longest)
{
    std::string_view kept = Utf16Prefix(text, longest);
    // The kept part is a prefix, so it is smaller than the text only if something was cut off.
    const bool isCut = kept.size() < text.size();
    std::string tamed;
    while (!kept.empty()) {
        const char32_t code = TakeCodePoint(kept);
        // A space takes the character's place, so that words on both sides of a line break stay
        // apart.
        AppendCodePoint(tamed, DisturbsLayout(code) ? U' ' : code);
    }
    return isCut ? tamed + "…" : tamed;
}

} // namespace

// The message is stored uncut, since Message shortens it for display.
Ref<BRChatInfo> Compose(ECHAT_TYPE type, std::string message)
{
    const auto& player = BMUserInfo::State();
    return Ref<BRChatInfo>::Of({.ChatType = ToInt(type),
                                .AccountID = player.AccountID,
                                .RepresentProfile = player.ProfileID,
                                .Nickname = player.NickName,
                                .ChatMsg = std::move(message),
                                .SkinID = BMUserInfo::GetUnitSkinItemIDFromID(player.ProfileID)});
}

ECHAT_TYPE TypeOf(const BRChatInfo& line)
{
    return static_cast<ECHAT_TYPE>(line.ChatType);
}

bool IsSpoken(const BRChatInfo& line)
{
    const ECHAT_TYPE type = TypeOf(line);
    // The spoken types are listed one by one, so a type that is new to the enum counts as not
    // spoken until it is added here.
    return type == ECHAT_TYPE::ALL || type == ECHAT_TYPE::GUILD || type == ECHAT_TYPE::ROOM;
}

bool IsOwn(const BRChatInfo& line)
{
    // Goes by the account, because a nickname could be shared or changed.
    return line.AccountID == BMUserInfo::State().AccountID;
}

std::string Name(std::string_view nickname)
{
    return Tamed(nickname, LongestName);
}

std::string Guild(std::string_view guildName)
{
    // The text for having no guild is used as it is, without the limit for names.
    return guildName.empty() ? BMString::GetString(NoGuildText) : Name(guildName);
}

std::string Message(std::string_view text)
{
    return Tamed(text, LongestMessage);
}

std::string Message(const BRChatInfo& line)
{
    return Message(line.ChatMsg);
}

std::string Speaker(const BRChatInfo& line)
{
    // The separator is added after the name has been shortened, so it can't be cut off.
    return Name(line.Nickname) + BMString::GetString(SeparatorText);
}

} // namespace ChatLines
