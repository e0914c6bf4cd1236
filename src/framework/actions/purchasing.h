#pragma once

#include "base/enums/bm_error.h"

ENUM(BillingStateLogType, Start = 0, Cancle = 1, Fail = 2, Success = 3)

// Purchases in the platform's store. Each is written to the backup before the store may forget it and before the game server
// hears of it, and stays there until that has answered. So whatever fails in between, it is granted, and only once.
namespace BMPurchasing {

// Both once, at the start.
void InitObject();
void LoadPurchase();
// Tells the player, once, if the backup was damaged.
void ReportDamagedBackup();

// Starts the store with the shop's products, and anew when there are more. Otherwise it only renews their prices.
void InitIAP();
bool IsInitialized();
// Gives the shop's goods the store's price texts.
void GetLocalizedPrice();

// The caller shows a refusal. What happens after the start is shown from here.
[[nodiscard]] BMError BuyProductID(const std::string& productId);
bool IsPurchasing();
// The game server has answered the purchase of that uid, with or without an error. Answers the product; empty if it had been
// answered before.
std::string CheckPurchase(const std::string& uid);

// Whether purchases wait for the server's answer. The others send them again: all, or those of promotions.
bool CheckBackupProcessPurchase();
void BackupProcessPurchase();
void BackupProgressPromotionPurchase();

// On Apple's platforms only.
void RestorePurchases();

} // namespace BMPurchasing
