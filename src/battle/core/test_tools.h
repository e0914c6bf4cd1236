#pragma once

// Whether testers get their tools in a battle: only in a test build, on a test server, while its event runs.
bool AreTestToolsOn();
