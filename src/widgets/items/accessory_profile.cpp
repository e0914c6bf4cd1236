/*
 * Fills an accessory card from a record, a uid or a bare table row. A uid is looked up and goes on
 * to the Init for records, which stores the record that GetUID, WearerUid and the lock handler
 * read. The Init for table rows only draws the item and stores nothing.
 */
#include "widgets/items/accessory_profile.h"

#include "base/records/items/br_accessory_info.h"
#include "data/player/possessions/accessories.h"
#include "data/rules/items/items.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "net/game_server/accessories.h"

COMPONENT(AccessoryProfile)

void AccessoryProfile::Start()
{
    GameServer::OnAccessoryChangeLockAck().Subscribe(this, [this](std::int64_t uid) {
        // The record is fetched anew by its uid to draw the lock as it is now; ShowsWearer carries
        // the present choice about the wearer over.
        if (IsEqualAccessory(uid))
            Init(BMUserInfo::GetAccessoryInfo(uid), ShowsWearer());
    });
}

void AccessoryProfile::Init(Ref<BRAccessoryInfo> record, bool bDrawEquipedHero)
{
    if (!record)
        return;
    Object()->Show(true);
    info = std::move(record);
    ShowPart(lockObj, info->LockEnable == 1);
    if (const auto row = BMUnit::ExpectedItemInfo(info->ID))
        Init(*row);
    SetVisibleEquipedHero(bDrawEquipedHero);
}

void AccessoryProfile::Init(const ItemInfo& row)
{
    ShowRow(row, ResourceType::Accessory);
}

void AccessoryProfile::Init(std::int64_t accessoryUID)
{
    Init(BMUserInfo::GetAccessoryInfo(accessoryUID), /*bDrawEquipedHero=*/false);
}

void AccessoryProfile::SetEmpty()
{
    info = nullptr;
    Object()->Show(false);
}

void AccessoryProfile::SetGetUI(bool bVisible)
{
    ShowPart(getUI, bVisible);
}

std::int64_t AccessoryProfile::GetUID() const
{
    // An empty card answers -1, which is why IsEqualAccessory checks for a record before it
    // compares.
    return info ? info->UID : -1;
}

Stream<> AccessoryProfile::OnPress() const
{
    return Object()->Get<Button>()->OnPress();
}

std::int64_t AccessoryProfile::WearerUid() const
{
    return info ? info->EquipUnitUID : -1;
}
