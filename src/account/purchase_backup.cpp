/*
 * Keeps a list of charged purchases in memory and writes the whole of it to the file after each
 * change. Load has to run first, because a Save before it would replace the file with a list that
 * lacks the earlier records.
 */
#include "account/purchase_backup.h"

#include "content/patch/asset_path.h"
#include "engine/core/files.h"
#include "engine/core/json/rescue.h"

namespace {

struct PurchaseBackuSaveFileInfo {
    std::vector<PurchaseBackupInfo> saveInfo;

    FIELDS(saveInfo)
};

std::string FilePath()
{
    return BMAssetPath::downloadTargetBromworks() + "backup.json";
}

} // namespace

bool PurchaseBackup::Load()
{
    Files::CreateFolder(BMAssetPath::downloadTargetBromworks());
    if (!Files::Exists(FilePath()))
        return true;

    const std::string text = Files::Read(FilePath()).value_or("");
    if (const auto file = TryRead<PurchaseBackuSaveFileInfo>(text)) {
        for (const auto& purchase : file->saveInfo)
            Put(purchase);
        return true;
    }
    // The marker is the way a record begins in the file, with recvServerAck as the first of its
    // FIELDS. If another field were put first, damaged files could no longer be searched with it.
    for (const auto& purchase : Rescue<PurchaseBackupInfo>(text, R"({"recvServerAck")"))
        Put(purchase);
    // The damaged file is moved away before Save writes a new one in its place. If it can't be
    // moved, Save refuses from then on, so that the original isn't overwritten, and Add returns
    // false.
    isFileUntouchable = !Files::SetAside(FilePath());
    Save();
    return false;
}

bool PurchaseBackup::Add(const PurchaseBackupInfo& purchase)
{
    // The copy undoes Put when the file can't be written, including the case where Put replaced a
    // record with the same uid.
    const auto before = purchases;
    Put(purchase);
    if (Save())
        return true;
    purchases = before;
    return false;
}

void PurchaseBackup::Remove(const std::string& uid)
{
    std::erase_if(purchases, [&](const PurchaseBackupInfo& purchase) { return purchase.uid == uid; });
    Save();
}

std::optional<PurchaseBackupInfo> PurchaseBackup::Find(std::string PurchaseBackupInfo::* key, const std::string& value) const
{
    const auto found = std::ranges::find(purchases, value, key);
    return found == purchases.end() ? std::nullopt : std::optional(*found);
}

void PurchaseBackup::Put(const PurchaseBackupInfo& purchase)
{
    // At most one record per uid: a known one is replaced where it stands and keeps its place in
    // the order.
    if (const auto known = std::ranges::find(purchases, purchase.uid, &PurchaseBackupInfo::uid); known != purchases.end())
        *known = purchase;
    else
        purchases.push_back(purchase);
}

bool PurchaseBackup::Save() const
{
    return !isFileUntouchable && Files::Write(FilePath(), ToJson(PurchaseBackuSaveFileInfo{purchases}));
}
