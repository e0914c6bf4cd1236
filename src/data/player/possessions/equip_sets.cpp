/*
 * Records what a hero wears as a numbered set and turns a saved set back into a list of slot
 * changes. The sets live in State().saveEquipData; saving replaces one of them and writes the
 * whole collection as compressed JSON, and loading runs the same way backwards. Restoring compares
 * the set with the hero's worn entries slot by slot, asks the item stores who wears each saved
 * item, and appends requests to the caller's list. Taking gear off is a restore of an empty set,
 * while filling by set family picks from the held stock. LoadUserLocalEquipInfo leaves a
 * collection in place even when it fails, and saving and lookup count on there being one.
 */
#include "data/player/possessions/equip_sets.h"

#include "base/enums/rewards/resource_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/arenas/br_play_game_packet.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "data/player/player_state.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/records/unit_equip_save_data.h"
#include "data/rules/items/items.h"
#include "data/rules/items/sets.h"
#include "data/rules/items/slots.h"
#include "engine/core/json/json.h"
#include "engine/core/log.h"
#include "net/transport/zip_helper.h"

namespace BMUserInfo {

namespace {

using enum EItemType;

// The slots that SetUnitEmptyBaseSetEquip clears; artifacts, cards, accessories and looks stay on.
constexpr EItemType BaseSetSlots[] = {Weapon, Armor, Gloves, Boots};

// A set also saves the third card and the other accessory slots, but does not put them back.
constexpr EItemType RestoredSlots[] = {Weapon,        Armor,          Gloves,         Boots,      ArtifactWeapon,
                                       ArtifactArmor, SceneCardSlot1, SceneCardSlot2, Accessory1, ExclusiveLook};

// The uid of the hero who wears the item: -1 when it is free to be worn, none when the player does not own it.
std::optional<std::int64_t> WearerOf(SlotFamily family, std::int64_t itemKey)
{
    const auto ofPiece = [](const auto& piece) { return piece ? std::optional(piece->EquipUnitUID) : std::nullopt; };
    // Skins and plain items are counted by amount, and the key is their id. Holding at least one
    // gives -1, so for these families the answer is never a hero's uid.
    const auto ofAmount = [itemKey](ResourceType type) {
        return CompareResourceValue(1, type, static_cast<std::int32_t>(itemKey)) ? std::optional<std::int64_t>(-1) : std::nullopt;
    };
    switch (family) {
    case SlotFamily::Artifact: return ofPiece(GetArtifactInfo(itemKey));
    case SlotFamily::SceneCard: return ofPiece(GetSceneCardInfo(itemKey));
    case SlotFamily::Accessory: return ofPiece(GetAccessoryInfo(itemKey));
    case SlotFamily::Skin: return ofAmount(ResourceType::HeroSkin);
    default: return ofAmount(ResourceType::Item);
    }
}

Ref<UnitEquipSaveData> SetWornBy(const BRUnitInfo& unit, std::int32_t saveIndex)
{
    const auto set = Ref<UnitEquipSaveData>::Make(saveIndex, unit.ID);
    // Empty slots are left out. Restoring relies on a slot without an entry reading as -1, and so
    // as one to be emptied.
    for (const auto& slot : unit.vecEquipInfo)
        if (slot->ItemKey != -1)
            set->equipInfo.push_back({static_cast<EItemType>(slot->ItemType), slot->ItemKey});
    return set;
}

// The hero's id counts here, not the uid, so the same saveIndex can be used once for each hero id.
std::pair<std::int32_t, std::int32_t> KeyOfSet(const UnitEquipSaveData& set)
{
    return {set.saveIndex, set.unitID};
}

// The releases go first, each once, so that none empties a slot that the same list has just filled.
void AppendInSafeOrder(const std::vector<Ref<BRUnitEquipInfo>>& changes, std::vector<Ref<BRUnitEquipInfo>>& sendList)
{
    // Say pieces 7 and 9 are to swap between slots A and B. Slot A asks for "B off, A takes 9",
    // then slot B asks for "A off, B takes 7". Sent as they come, "A off" would undo the 9.
    // Sorted, the list reads B off, A off, A takes 9, B takes 7.
    std::set<std::int32_t> released;
    for (const auto& change : changes)
        if (change->ItemKey == -1 && released.insert(change->ItemType).second)
            sendList.push_back(change);
    for (const auto& change : changes)
        if (change->ItemKey != -1)
            sendList.push_back(change);
}

// An item whose setID has no set record belongs to no family.
bool IsOfFamily(const ItemInfo& item, std::int32_t setType)
{
    const auto set = BMUnit::GetSetEffectInfo(item.setID);
    return set && set->setType == setType;
}

// By grade, then by id.
Ref<const ItemInfo> BestHeld(EItemType slot, std::int32_t setType)
{
    // Stays none when no held item of the slot is of the family. Grade decides before id: grade 5
    // with id 100 beats grade 4 with id 900.
    Ref<const ItemInfo> best;
    for (const auto& stock : GetResourceItemType(slot)) {
        const auto item = BMUnit::GetItemInfo(stock->Type2);
        if (IsOfFamily(*item, setType) &&
            (!best || std::pair(item->itemGrade, item->itemID) > std::pair(best->itemGrade, best->itemID)))
            best = item;
    }
    return best;
}

// LoadUserLocalEquipInfo undoes these steps in reverse, so a change of format here has to be
// matched there, and texts that the server already keeps must still load.
std::string TextOf(const UnitEquipSaveDataList& sets)
{
    return ZipHelper::CompressToString(ToJson(BRPlayGamePacket{sets.ConvertSerializeData()}));
}

} // namespace

std::string SetEquipSaveData(std::int32_t saveIndex, const BRUnitInfo& unit)
{
    auto& sets = State().saveEquipData->saveData;
    // The new set must be in the collection before the text can be built, so the old state is kept
    // for the case that the text comes out empty.
    const auto before = sets;
    ReplaceOrAppend(sets, SetWornBy(unit, saveIndex), KeyOfSet);
    std::string text = TextOf(*State().saveEquipData);
    // The server would take the empty text for "no sets" and drop all that it keeps.
    if (text.empty()) {
        // Counted before the rollback, so the number includes the set that did not fit.
        Log::Warning("{} equipment sets are too large to be saved", sets.size());
        sets = before;
    }
    return text;
}

// Works on a collection of its own, so the player's stored sets stay as they are.
std::string ToSavedSetsText(std::int32_t saveIndex, const BRUnitInfo& unit)
{
    UnitEquipSaveDataList sets;
    sets.saveData.push_back(SetWornBy(unit, saveIndex));
    return TextOf(sets);
}

Ref<UnitEquipSaveData> GetEquipSaveData(std::int32_t saveIndex, std::int32_t unitID)
{
    return FindBy(State().saveEquipData->saveData, KeyOfSet, std::pair(saveIndex, unitID));
}

void LoadUserLocalEquipInfo(const std::string& saveData)
{
    // Replaced before anything can fail, so that an empty or broken text does not leave the sets
    // of an earlier login in place.
    State().saveEquipData = Ref<UnitEquipSaveDataList>::Make();
    if (saveData.empty())
        return;
    // The assignment comes last: if uncompressing or parsing throws, the empty collection made
    // above remains.
    try {
        const auto packet = FromJson<BRPlayGamePacket>(ZipHelper::UncompressToString(saveData));
        State().saveEquipData = Ref<UnitEquipSaveDataList>::Make(packet.data);
    } catch (const std::exception& error) {
        Log::Warning("the saved equipment sets are unreadable: {}", error.what());
    }
}

void SetUnitSaveEquip(const UnitEquipSaveData& set, const BRUnitInfo& unit, std::vector<Ref<BRUnitEquipInfo>>& sendList,
                      bool skinSave)
{
    // Each slot is worked out alone and may release another one, so the changes are gathered for
    // the whole set and ordered together. What sendList already holds is neither reordered nor
    // merged.
    std::vector<Ref<BRUnitEquipInfo>> changes;
    for (const auto slot : RestoredSlots)
        SetUnitSaveEquip(slot, set, unit, changes);
    // Skin is not among RestoredSlots, so without the flag the worn skin stays, whatever the set
    // says.
    if (skinSave)
        SetUnitSaveEquip(Skin, set, unit, changes);
    AppendInSafeOrder(changes, sendList);
}

void SetUnitSaveEquip(EItemType slot, const UnitEquipSaveData& set, const BRUnitInfo& unit,
                      std::vector<Ref<BRUnitEquipInfo>>& sendList)
{
    const auto change = [&](std::int32_t type, std::int64_t key) {
        sendList.push_back(Ref<BRUnitEquipInfo>::Make(unit.UID, type, key));
    };
    const auto saved = set.GetEquipInfo(slot);
    const auto worn = FindBy(unit.vecEquipInfo, &BRUnitEquipInfo::ItemType, ToInt(slot));
    // A slot without an entry counts as -1, so an empty slot for which nothing is saved needs no
    // request.
    if ((worn ? worn->ItemKey : -1) == saved)
        return;
    if (saved == -1)
        return change(ToInt(slot), -1);

    const auto family = BMUnit::GetSlotFamily(slot);
    // Such a slot can be emptied by the step above but never filled. Without this check WearerOf
    // would treat its key as a plain item's id.
    if (family == SlotFamily::Other)
        return;
    const auto wearer = WearerOf(family, saved);
    if (wearer == -1)
        return change(ToInt(slot), saved);
    // An optional without a value is unequal to every uid, so an item that the player no longer
    // owns takes this way too, like one worn by another hero. Only a piece worn by this same hero
    // goes on.
    if (wearer != unit.UID)
        return change(ToInt(slot), -1);

    // The hero wears it in another slot, from which it must come off first.
    const auto other = FindFirst(unit.vecEquipInfo, [&](const BRUnitEquipInfo& entry) {
        // The family must match as well, since artifacts, cards and accessories are looked up in
        // separate stores and a key alone does not tell which one is meant.
        return entry.ItemKey == saved && BMUnit::GetSlotFamily(static_cast<EItemType>(entry.ItemType)) == family;
    });
    // The item names this hero as its wearer, yet no entry of the hero holds it; the slot is then
    // left alone.
    if (!other)
        return;
    change(other->ItemType, -1);
    change(ToInt(slot), saved);
}

void SetUnitEmptyEquip(const BRUnitInfo& unit, std::vector<Ref<BRUnitEquipInfo>>& sendList, bool skinEmpty)
{
    // Reaches just the slots that a restore covers, so the third card and the other accessory
    // slots stay on.
    SetUnitSaveEquip(UnitEquipSaveData{}, unit, sendList, skinEmpty);
}

void SetUnitEmptyBaseSetEquip(const BRUnitInfo& unit, std::vector<Ref<BRUnitEquipInfo>>& sendList)
{
    // These are all releases, so they need no ordering and go straight into sendList.
    for (const auto slot : BaseSetSlots)
        SetUnitSaveEquip(slot, UnitEquipSaveData{}, unit, sendList);
}

void SetUnitSetsItem(std::int32_t setType, const BRUnitInfo& unit, std::vector<Ref<BRUnitEquipInfo>>& sendList)
{
    for (const auto slot : {Armor, Boots, Weapon, Gloves}) {
        const auto entry = BMUnit::GetWornEntry(unit, slot);
        const auto worn = entry ? BMUnit::GetItemInfo(static_cast<std::int32_t>(entry->ItemKey)) : nullptr;
        const auto best = BestHeld(slot, setType);
        const bool wornFits = worn && IsOfFamily(*worn, setType);
        // With a best held piece, the worn one stays only if it is of the family and at least
        // equal in both id and grade: at equal grade, worn 510 stays against 480, but worn 470
        // gives way. With none held, a fitting piece or an empty slot stays, and a piece of
        // another family comes off.
        const bool stays =
            best ? wornFits && worn->itemID >= best->itemID && worn->itemGrade >= best->itemGrade : wornFits || !worn;
        // For these slots the item's id serves as the key, and -1 asks for the slot to be emptied.
        if (!stays)
            sendList.push_back(Ref<BRUnitEquipInfo>::Make(unit.UID, ToInt(slot), best ? best->itemID : -1));
    }
}

} // namespace BMUserInfo
