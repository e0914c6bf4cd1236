#pragma once

// Purchases in the platform's store.
namespace BMPurchasing {

void InitObject();
// Reads the purchases that the server has not confirmed yet.
void LoadPurchase();

} // namespace BMPurchasing
