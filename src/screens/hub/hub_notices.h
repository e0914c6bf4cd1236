#pragma once

// What the hub catches up with when it opens.
namespace HubNotices {

void PreloadAds();
// Shows what the purchases brought that were confirmed during the sign-in. It waits for the end of a tutorial.
void ShowConfirmedPurchases();
void ResendUnconfirmedPurchases();

// Once in a run: the attendance or the events, with the server's notices.
void ShowLoginNotices();

} // namespace HubNotices
