#pragma once

#include "engine/core/fields.h"

// A purchase that the store has charged, as the game server is told of it.
struct PurchaseBackupInfo {
    bool recvServerAck = false;
    std::string uid; // the same in every sending, so that the server grants it once
    std::string productID;
    std::int32_t goodsUID = -1;
    std::int32_t marketType = 20;
    float localizedPrice = 0;
    std::string isoCurrencyCode;
    std::string receipt1; // the order's id
    std::string receipt2; // the application's package
    std::string receipt3; // the store's token

    FIELDS(recvServerAck, uid, productID, goodsUID, marketType, localizedPrice, isoCurrencyCode, receipt1, receipt2, receipt3)
};

// The purchases that the game server has not answered yet, in the file backup.json.
class PurchaseBackup {
public:
    // False for a damaged file. That is set aside, and the records that are whole in it are kept.
    bool Load();
    // False, and nothing changes, if the file can't be written.
    [[nodiscard]] bool Add(const PurchaseBackupInfo& purchase);
    void Remove(const std::string& uid);

    // Oldest first.
    const std::vector<PurchaseBackupInfo>& Purchases() const { return purchases; }
    std::optional<PurchaseBackupInfo> Find(std::string PurchaseBackupInfo::* key, const std::string& value) const;

private:
    void Put(const PurchaseBackupInfo& purchase);
    bool Save() const;

    std::vector<PurchaseBackupInfo> purchases;
    bool isFileUntouchable = false; // it could neither be read nor set aside
};
