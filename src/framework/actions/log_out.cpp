/*
 * Ends a signed-in session by clearing two reward flags and the user's local info, then signing
 * out, with the save coming last.
 */
#include "framework/actions/log_out.h"

#include "account/auth.h"
#include "data/player/local_settings.h"
#include "framework/actions/admob.h"

void BMAuth::LogOut()
{
    if (!IsSign())
        return;
    BMAdmob::DisableRewardAcceptableFlag(AdvertisingType::AdvertisingType_Gacha);
    BMAdmob::DisableRewardAcceptableFlag(AdvertisingType::AdvertisingType_PostReward);
    BMUserInfo::ClearUserLocalInfo();
    AuthSignOut(GetAuthType(), /*clear=*/true);
    SaveData();
}
