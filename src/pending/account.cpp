#include "account/adjust.h"
#include "account/auth.h"
#include "account/device.h"
#include "account/purchasing.h"
#include "engine/core/log.h"

void BMAuth::LoadData()
{
    LogPending();
}

void BMAuth::SaveData()
{
    LogPending();
}

void BMAuth::SetResolutionType(EResolutionType, bool)
{
    LogPending();
}

AuthType BMAuth::GetAuthType()
{
    LogPending();
    return AuthType::None;
}

void BMAuth::RemoveSignInfo(AuthType)
{
    LogPending();
}

void BMAuth::GooglePlayServiceInitialize()
{
    LogPending();
}

void BMAuth::SignUserInit(std::function<void(bool, const std::string&)>)
{
    LogPending();
}

void BMAuth::FacebookSign(std::function<void(bool)>)
{
    LogPending();
}

void BMAdjust::StartAdjust()
{
    LogPending();
}

void BMPurchasing::InitObject()
{
    LogPending();
}

void BMPurchasing::LoadPurchase()
{
    LogPending();
}

void BMDevice::SetResolution(EResolutionType)
{
    LogPending();
}

Stream<EResolutionType> BMDevice::OnChangeResolution()
{
    LogPending();
    return Stream<EResolutionType>::Empty();
}

float BMDevice::GetTargetResolutionUnitRatio()
{
    LogPending();
    return 1;
}

void BMAuth::InitAuthInfo()
{
    LogPending();
}

bool BMAuth::IsBlockedChatUser(std::int32_t)
{
    LogPending();
    return false;
}

void BMAuth::ReportAchievement(std::string_view)
{
    LogPending();
}
