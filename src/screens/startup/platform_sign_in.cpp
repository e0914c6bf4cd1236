#include "screens/startup/platform_sign_in.h"

#include "account/auth.h"
#include "engine/core/log.h"
#include "engine/platform/services/sign_in.h"

namespace {

void ActivateFacebook()
{
    Facebook::ActivateApp();
    BMAuth::State().FacebookInit = true;
}

void FacebookInitialized(const ServiceAnswer& answer)
{
    if (!answer.Succeeded()) {
        Log::Warning("Failed to Initialize the Facebook SDK");
        return;
    }
    Facebook::FetchDeferredAppLink();
    ActivateFacebook();
}

} // namespace

void StartFacebook()
{
    Guard("the start of Facebook", [] {
        if (Facebook::IsInitialized())
            ActivateFacebook();
        else
            Facebook::Initialize().Subscribe(nullptr, FacebookInitialized);
    });
}

void RefreshPlatformSignIn()
{
    const AuthType type = BMAuth::GetAuthType();
    const auto keepIf = [type](bool signedIn) {
        if (!signedIn)
            BMAuth::RemoveSignInfo(type);
    };

    if (type == AuthType::FacebookAuth)
        BMAuth::FacebookSign(keepIf);
    else if (type == AuthType::GoogleAuth || type == AuthType::AppleAuth || type == AuthType::SignInWithAppleAuth)
        BMAuth::SignUserInit([keepIf](bool ok, const std::string&) { keepIf(ok); });
}
