/*
 * Keeps the accounts and options in one store in memory and mirrors them in auth.json. LoadData
 * reads the file, or rescues the guest from a damaged one, and TakeOver brings the result into the
 * store. SaveData writes at once and SaveOptions later. Neither touches a file that could not be
 * read or set aside, since it may still hold a guest's id.
 */
#include "account/auth.h"

#include "base/enums/nation.h"
#include "base/settings.h"
#include "content/patch/asset_path.h"
#include "content/patch/json_file.h"
#include "engine/core/managed.h"
#include "engine/platform/application.h"

namespace BMAuth {

namespace {

constexpr std::int32_t DefaultFps = 60;
// 32 hexadecimal digits and 4 hyphens.
constexpr std::size_t GuidLength = 36;

struct Store {
    AuthState auth;
    bool isFileUntouchable = false; // it could neither be read nor set aside
};

Managed<Store> store;

std::string FilePath()
{
    return BMAssetPath::downloadTargetBromworks() + "auth.json";
}

std::string FileText()
{
    // A copy of the saved part only, so what lasts for one run stays out of the file. Ids of
    // platform accounts are blanked in the copy, while the store keeps them.
    SaveAuthList saved = State();
    saved.bNewUser = false;
    for (SaveAuth& row : saved.authInfo)
        if (row.authType != AuthType::GuestAuth && row.authType != AuthType::None)
            row.uuid.clear();
    return ToJson(saved);
}

// The guest's row of a damaged file, if that much of it is whole.
SaveAuthList Rescued(std::string_view text)
{
    // The search is literal: it finds the row only if it is written without spaces and with
    // authType before uuid.
    constexpr std::string_view GuestRow = R"({"authType":10,"uuid":")";
    SaveAuthList rescued;
    if (const auto row = text.find(GuestRow); row != text.npos) {
        const std::string_view rest = text.substr(row + GuestRow.size());
        // True only if exactly 36 fitting characters are followed by another one, such as the
        // closing quote. An id cut short after 35 gives 35, and one that ends with the file gives
        // npos; both are refused.
        if (rest.find_first_not_of("0123456789abcdef-") == GuidLength)
            rescued.authInfo = {{AuthType::GuestAuth, std::string(rest.substr(0, GuidLength))}};
    }
    return rescued;
}

SaveAuthList ReadFile()
{
    if (auto saved = ReadJsonFile<SaveAuthList>(FilePath()))
        return *std::move(saved);
    // The text has to be read before the file is set aside, because afterwards it no longer stands
    // at this path.
    SaveAuthList rescued = Rescued(Files::Read(FilePath()).value_or(""));
    store->isFileUntouchable = !Files::SetAside(FilePath());
    return rescued;
}

void TakeOver(SaveAuthList saved)
{
    AuthState& auth = Unsaved();
    // Taking the rows out leaves the list empty after the assignment below. They return one by
    // one, so of two rows of one type only the first is kept.
    const auto rows = std::exchange(saved.authInfo, {});
    saved.MenuSelUnit = 0;
    saved.bNewUser = auth.bNewUser;
    // Assigns only the saved part, so the server groups and flags of this run survive.
    static_cast<SaveAuthList&>(auth) = std::move(saved);

    for (const SaveAuth& row : rows)
        if (!CheckAuthLogin(row.authType))
            auth.authInfo.push_back(row);
    if (!CheckAuthLogin(auth.currentAuthType))
        auth.currentAuthType = AuthType::None;

    // The setters are used so that the options take effect, with false because they have just been
    // read. A stored rate of 0 becomes 60.
    SetLowMemory(auth.LowMemoryMode, false);
    SetFps(auth.FpsValue > 0 ? auth.FpsValue : DefaultFps, false);
    SetFirebaseMessageAll(auth.FirebaseMessageAll, false);
    SetFirebaseMessageEvening(auth.FirebaseMessageEvening, false);
    SetFirebaseMessageGacha(auth.FirebaseMessageGachaOn, false);
}

} // namespace

const AuthState& State()
{
    return store->auth;
}

AuthState& Unsaved()
{
    return store->auth;
}

void Change(const std::function<void(AuthState&)>& change)
{
    change(store->auth);
    SaveOptions();
}

void LoadData()
{
    Unsaved().authLoad = Files::Exists(BMAssetPath::downloadTargetBromworks());
    if (Files::Exists(FilePath()))
        TakeOver(ReadFile());
    if (!CheckAuthLogin(GetAuthType()))
        SetFps(DefaultFps, true);
}

bool SaveData()
{
    return !store->isFileUntouchable && Files::Write(FilePath(), FileText());
}

void SaveOptions()
{
    if (!store->isFileUntouchable)
        Files::WriteLater(FilePath(), FileText());
}

bool MayHaveLostGuest()
{
    // The set-aside file stays on the disk, so the answer holds in later runs too, until a guest
    // is stored again.
    return !CheckAuthLogin(AuthType::GuestAuth) && (store->isFileUntouchable || Files::Exists(FilePath() + ".unreadable"));
}

bool CheckKoreanBuild()
{
    return Settings::Current().IsKoreanEdition();
}

bool CheckGlobalBuild()
{
    return Settings::Current().identifier == "com.bromworks.avglobal";
}

bool CheckEnglishBuild()
{
    return CheckKoreanBuild() && State().selectNationID == ToInt(Nation::US);
}

bool CheckJapanBuild()
{
    return CheckKoreanBuild() && State().selectNationID == ToInt(Nation::JP);
}

void Quit()
{
    Application::Quit();
}

} // namespace BMAuth
