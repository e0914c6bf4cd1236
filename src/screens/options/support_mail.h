#pragma once

// Opens the player's mail program with a letter to the support that names his device and account. Nothing happens if the
// server has no such address.
void OpenSupportMail();
