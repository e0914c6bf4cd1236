#pragma once

#include "engine/core/enum.h"

// The ways to sign in.
ENUM(AuthType, None = 0, GuestAuth = 10, GoogleAuth = 20, AppleAuth = 30, FacebookAuth = 40, SignInWithAppleAuth = 50)
