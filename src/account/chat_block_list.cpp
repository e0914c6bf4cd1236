/*
 * Keeps the blocked chat users in the saved auth state. The list holds entries of several nations,
 * but each lookup counts only those of the nation chosen now, so another choice changes the
 * answers without touching the list.
 */
#include "account/chat_block_list.h"

#include "account/auth.h"

namespace BMAuth {

namespace {

bool IsOfThisNation(const ChatUserBlockInfo& user)
{
    return user.nationID == State().selectNationID;
}

auto PlaceOfBlocked(std::int32_t accountID)
{
    return std::ranges::find_if(State().chatUserBlockList, [accountID](const ChatUserBlockInfo& user) {
        return user.accountID == accountID && IsOfThisNation(user);
    });
}

} // namespace

void AddChatUserBlockList(const ChatUserBlockInfo& info, bool save)
{
    // Keeps an account from being listed twice.
    if (!IsBlockedChatUser(info.accountID))
        Unsaved().chatUserBlockList.push_back(info);
    if (save)
        SaveOptions();
}

void RemoveChatUserBlockList(std::int32_t accountID, bool save)
{
    // The check is needed because erase must not be given the end of the list. State and Unsaved
    // are the same object, so the place found through one is valid for the other.
    if (IsBlockedChatUser(accountID))
        Unsaved().chatUserBlockList.erase(PlaceOfBlocked(accountID));
    if (save)
        SaveOptions();
}

bool IsBlockedChatUser(std::int32_t accountID)
{
    return PlaceOfBlocked(accountID) != State().chatUserBlockList.end();
}

std::vector<ChatUserBlockInfo> GetChatUserBlockList()
{
    std::vector<ChatUserBlockInfo> blocked;
    std::ranges::copy_if(State().chatUserBlockList, std::back_inserter(blocked), IsOfThisNation);
    return blocked;
}

} // namespace BMAuth
