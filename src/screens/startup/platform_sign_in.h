#pragma once

// Starts the Facebook login service, or tells it that the application runs again. Its errors are only logged.
void StartFacebook();

// Asks the saved account's platform whether the player is still signed in there, and forgets the account if not.
void RefreshPlatformSignIn();
