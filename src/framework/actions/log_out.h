#pragma once

namespace BMAuth {

// Signs the current account out, and drops what this device holds for it: its local settings and unclaimed videos.
void LogOut();

} // namespace BMAuth
