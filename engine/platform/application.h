#pragma once

#include "engine/flow/stream.h"
#include "engine/platform/window_event.h"

#include <string>

// The running program and the device that it runs on.
namespace Application {

// Made once for this user, and kept.
std::string DeviceId();
std::string DeviceModel();
std::string SystemName();
// Lower case with the region, such as "ko-kr"; "en" when the system doesn't say.
std::string LanguageCode();
// Of the telephone network; empty on a device without one.
std::string TelephonyCountry();

void KeepScreenAwake(bool on);
// Answers in a later frame. A desktop has no such questions, and grants all.
Stream<bool> RequestPermission(std::string_view name);

// Both take effect after this frame; the objects' Destroyed hooks run.
void Quit();
void Restart();
bool IsQuitting();
bool IsRestarting();

// True when it goes to the background, false when it comes back. Components have a hook for it too.
Stream<bool> OnPause();
Stream<> OnLowMemory();
bool IsPaused();

// Acts on those of the window's events that concern the whole program.
void Handle(const WindowEvent& event);
// After the last frame: tells of the quitting, then shuts the frame down.
void ShutDown();

} // namespace Application
