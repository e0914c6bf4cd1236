#pragma once

struct BRResourceInfo;

// Opens an artifact's or accessory's page of the collection book. Other kinds have none.
void ShowCollectionPage(const BRResourceInfo& thing);
