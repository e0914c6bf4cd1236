#include "account/auth.h"

#include "base/enums/nation.h"
#include "base/settings.h"
#include "engine/core/managed.h"
#include "engine/platform/application.h"
#include "engine/platform/window.h"

namespace BMAuth {

namespace {

Managed<AuthState> state;

} // namespace

AuthState& State()
{
    return *state;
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
    return CheckKoreanBuild() && state->selectNationID == ToInt(Nation::US);
}

bool CheckJapanBuild()
{
    return CheckKoreanBuild() && state->selectNationID == ToInt(Nation::JP);
}

void SetFps(std::int32_t fps, bool save)
{
    state->FpsValue = fps;
    Window::SetTargetFrameRate(fps);
    if (save)
        SaveData();
}

void Quit()
{
    Application::Quit();
}

} // namespace BMAuth
