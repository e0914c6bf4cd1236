#pragma once

namespace MenuSceneInit {

// Opens the notices of events over the main menu.
void ShowMenuEventPopup(bool force);

} // namespace MenuSceneInit
