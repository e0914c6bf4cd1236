/*
 * Starts Facebook and checks the saved sign-in without making the caller wait for either. The
 * subscriptions belong to the program and not to a scene, so an answer that comes after the
 * start-up scene has ended is still handled.
 */
#include "screens/startup/platform_sign_in.h"

#include "account/auth.h"
#include "account/platform_accounts.h"
#include "engine/core/log.h"
#include "engine/platform/services/sign_in.h"

namespace {

void ActivateFacebook()
{
    Facebook::ActivateApp();
    BMAuth::Unsaved().FacebookInit = true;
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
            Facebook::Initialize().Subscribe(&Owner::Program(), FacebookInitialized);
    });
}

void RefreshPlatformSignIn()
{
    if (!BMAuth::IsSign())
        return;
    // The type is captured at the time of asking, so a late answer removes the sign-in it was
    // about, even if the current type has changed since.
    BMAuth::SignUserInit().Subscribe(&Owner::Program(), [type = BMAuth::GetAuthType()](const SignInResult& result) {
        if (!result.ok)
            BMAuth::RemoveSignInfo(type);
    });
}
