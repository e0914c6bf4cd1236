#pragma once

// Opens the server's notices that the player has not put off for today: those that share a popup, and after a login
// (`first`) also those that have one of their own.
void ShowMenuEventPopup(bool first);
