/*
 * Registers three debug commands, whose handlers each take the rest of the line as text. They log
 * a setting, bring up the menu's event popup or change the resolution.
 */
#include "screens/startup/console_commands.h"

#include "account/auth.h"
#include "account/device.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/platform/debug_console.h"
#include "framework/actions/menu_event_popup.h"

namespace {

void PrintUnloadOption(std::string_view)
{
    Log::Info("[TEST LOG] {}", BMUserInfo::State().assetUnloadOption);
}

void Show(std::string_view what)
{
    // Any other word is ignored without a message.
    if (what != "event_on_menuscene")
        return;
    // Cleared first, so the popup no longer counts as already shown.
    BRLocalData::Instance().bCombinedPopupAleadyShown = false;
    ShowMenuEventPopup(/*first=*/true);
}

void SetResolution(std::string_view number)
{
    const auto type = ParseInt(number);
    if (!type)
        return;
    // The choice is recorded in BMAuth and also applied to the device.
    BMAuth::SetResolutionType(static_cast<EResolutionType>(*type), true);
    BMDevice::SetResolution(static_cast<EResolutionType>(*type));
}

} // namespace

void AddConsoleCommands()
{
    DebugConsole::AddCommand("mop", "print current asset unload option value", PrintUnloadOption);
    DebugConsole::AddCommand("show", "", Show);
    DebugConsole::AddCommand("sre", "set resolution", SetResolution);
}
