#pragma once

#include "base/records/fwd.h"

namespace BMUserInfo {

// Each fills the store from one of the six login replies, and does nothing else: no file is read and no request is sent.
// The fourth reply is for LoadUserLocalEquipInfo.
void ApplyLogin(const BRLogInAck01& login);
void ApplyLogin(const BRLogInAck02& login);
void ApplyLogin(const BRLogInAck03& login);
void ApplyLogin(const BRLogInAck05& login);
void ApplyLogin(const BRLogInAck06& login);

// Replaces the event list, and applies the changes to the player's action events.
void ApplyEventInfo(const BRCheckEventInfo& events);
// Each run of an event allows its trades anew, and only a login tells how many were made. Called before the list is replaced.
void ForgetTradesOfFormerRuns(const BRCheckEventInfo& next);

} // namespace BMUserInfo
