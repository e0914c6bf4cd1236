/*
 * Stores each option in the shared auth state and makes it take effect: in the window, in the push
 * subscriptions or through the subjects in Changes. With save false the value still takes effect
 * but is not written, which is how a freshly loaded file is applied. The streams at the end give
 * screens access to the same subjects.
 */
#include "account/auth.h"
#include "account/firebase_message.h"
#include "engine/core/managed.h"
#include "engine/platform/window.h"

namespace BMAuth {

namespace {

constexpr std::int32_t AllPushText = 9995;
constexpr std::int32_t GachaPushText = 9996;
constexpr std::int32_t EveningPushText = 9997;

struct Changes {
    Subject<> lowMemoryMode;
    Subject<std::int32_t> pushNotice;
    Subject<bool> flotingMenuHide;
    Subject<> backImageHide;
};

Managed<Changes> changes;

template<class T> void Set(T& option, T value, bool save)
{
    // The value must be in place before saving, because SaveOptions turns the whole state into
    // text.
    option = value;
    if (save)
        SaveOptions();
}

void SetPush(bool& option, bool on, bool save, std::int32_t noticeText)
{
    // Asks for the old value, so it must come before Set. Only a change from off to on that is
    // also saved gives a notice; loading the file stays silent.
    if (on && !option && save)
        changes->pushNotice.Publish(noticeText);
    Set(option, on, save);
}

} // namespace

void SetLowMemory(bool on, bool save)
{
    Set(Unsaved().LowMemoryMode, on, save);
    // Published at every call with true, even if the mode was on already. Turning it off tells
    // nobody.
    if (on)
        changes->lowMemoryMode.Publish();
}

void SetFps(std::int32_t fps, bool save)
{
    Set(Unsaved().FpsValue, fps, save);
    Window::SetTargetFrameRate(fps);
}

void SetCameraFixAction(bool on, bool save)
{
    Set(Unsaved().CameraFixAction, on, save);
}

void SetFirebaseMessageAll(bool on, bool save)
{
    SetPush(Unsaved().FirebaseMessageAll, on, save, AllPushText);
    // Passed on even when the option has not changed, so loading the file brings the subscription
    // in line with it.
    BMFirebaseMessage::SetSubscribeAll(on);
}

void SetFirebaseMessageEvening(bool on, bool save)
{
    SetPush(Unsaved().FirebaseMessageEvening, on, save, EveningPushText);
    BMFirebaseMessage::SetSubscribeEvening(on);
}

void SetFirebaseMessageGacha(bool on, bool save)
{
    SetPush(Unsaved().FirebaseMessageGachaOn, on, save, GachaPushText);
    BMFirebaseMessage::SetSubscribeGacha(on);
}

void SetSkipScenario(std::int32_t skip, bool save)
{
    Set(Unsaved().skipScenario, skip, save);
}

void SetResolutionType(EResolutionType type, bool save)
{
    // Choosing the present type again neither stores nor saves anything.
    if (type != State().resolutionType)
        Set(Unsaved().resolutionType, type, save);
}

void SetGuildRaidDifficultyType(GuildRaidDifficultyType type, bool save)
{
    Set(Unsaved().guildRaidDifficultyType, type, save);
}

void SetChatUiOn(bool on, bool save)
{
    Set(Unsaved().InGameChatUIOn, on, save);
}

void SetFlotingMenuOff(bool on, bool save)
{
    Set(Unsaved().flotingMenuHide, on, save);
    changes->flotingMenuHide.Publish(on);
}

void SetBackImangeOff(bool on, bool save)
{
    Set(Unsaved().backImageHide, on, save);
    // Published for both on and off and without the value, so a listener has to read backImageHide
    // from the state.
    changes->backImageHide.Publish();
}

EResolutionType GetResolutionType()
{
    return State().resolutionType;
}

GuildRaidDifficultyType GetGuildRaidDifficultyType()
{
    return State().guildRaidDifficultyType;
}

void InitAuthInfo()
{
    Unsaved().bAdultAuth = false;
    // -1 stands for no dungeon in both fields. Nothing is saved here; the change reaches the disk
    // with the next save.
    Unsaved().lastDungeonID = Unsaved().lastNextDungeonID = -1;
}

Stream<> OnLowMemoryMode()
{
    return changes->lowMemoryMode;
}

Stream<std::int32_t> OnPushNotice()
{
    return changes->pushNotice;
}

Stream<bool> OnFlotingMenuHide()
{
    return changes->flotingMenuHide;
}

Stream<> OnBackImageHide()
{
    return changes->backImageHide;
}

} // namespace BMAuth
