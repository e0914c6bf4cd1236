/*
 * Holds the player's device-side settings as one BRSaveInfo in the shared State() and moves it to
 * and from saveinfo.json. Loading replaces that object, the getters and setters work on it in
 * memory, and a change reaches the disk when SaveUserLocalInfo queues a write. brSaveInfo can be
 * null until LoadUserLocalInfo or ClearUserLocalInfo has made one, so the accessors test it first.
 * The inventory getters also go through a server switch, while their setters store regardless of
 * it.
 */
#include "data/player/local_settings.h"

#include "account/auth.h"
#include "base/enums/rewards/elockevent.h"
#include "base/enums/rewards/post_state.h"
#include "base/enums/rewards/post_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "content/patch/asset_path.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_contents_setting_data.h"
#include "data/player/records/br_post_client_info.h"
#include "data/player/records/br_save_info.h"
#include "data/player/records/unit_sort_data.h"
#include "data/player/social/mail.h"
#include "data/rules/events/locks.h"
#include "engine/core/files.h"
#include "engine/core/json/json.h"
#include "engine/core/log.h"

namespace BMUserInfo {

namespace {

std::string FilePath()
{
    return BMAssetPath::downloadTargetBromworks() + "saveinfo.json";
}

// Throws JsonError. Older versions put a line feed after every comma, also inside texts, where JSON allows none.
Ref<BRSaveInfo> Parse(std::string_view text)
{
    // Between JSON values a line feed is mere white space, so dropping it there changes nothing.
    // Inside a text, "a," and "b" split over two lines come back as "a,b". A line feed that
    // belongs to a text is escaped in JSON, so the search doesn't match it.
    return Ref<BRSaveInfo>::Of(FromJson<BRSaveInfo>(Replace(text, ",\n", ",")));
}

// The settings, unless the server has switched that feature off.
Ref<BRSaveInfo> SettingsUnless(ELOCKEVENT lock)
{
    // Null stands for both a switched-off feature and missing settings. The stored value itself is
    // left alone, so it can be read again once the switch is back on.
    return BMEvent::CheckSystemFunctionOff(lock) ? nullptr : State().brSaveInfo;
}

Ref<BRContentsSettingData> FindSetting(ContentsType type)
{
    const auto& settings = State().brSaveInfo;
    // Null means either no settings or no entry for this type, and the getters read both as false.
    return settings ? FindBy(settings->contentsSetting, &BRContentsSettingData::contentsTyype, type) : nullptr;
}

// None only before the first sign-in.
Ref<BRContentsSettingData> FindOrAddSetting(ContentsType type)
{
    const auto& settings = State().brSaveInfo;
    // Looking before adding keeps one entry for each type. The second lookup then returns the old
    // or the new entry, through which the setters write into the list.
    if (settings && !FindSetting(type))
        settings->contentsSetting.push_back(Ref<BRContentsSettingData>::Make(type));
    return FindSetting(type);
}

} // namespace

void LoadUserLocalInfo()
{
    // Set before anything can fail, so that a missing or unreadable file can't leave the settings
    // of an earlier load in place.
    State().brSaveInfo = Ref<BRSaveInfo>::Make();
    // Saves are only queued by WriteLater. Without this wait, a load soon after a save could read
    // the file as it was before.
    Files::FinishWrites();
    const auto path = FilePath();
    if (!Files::Exists(path))
        return;
    try {
        // Parse runs before the assignment, so when it throws, the empty settings made above stay.
        State().brSaveInfo = Parse(Files::Read(path).value_or(""));
    } catch (const JsonError& error) {
        Log::Warning("saveinfo.json is unreadable: {}", error.what());
        Files::SetAside(path);
    }
}

void SaveUserLocalInfo()
{
    const auto& settings = State().brSaveInfo;
    if (!settings)
        return;
    const auto isRead = [](const BRPostClientInfo& mail) { return mail.state == PostState::State_Read; };
    // Rebuilt from the mail list at each save, not added to, so a mail that has left the list or
    // is no longer in the read state drops out. Saving while the mail list is empty stores an
    // empty postState.
    settings->postState = Filtered(GetPostList(PostType::PostType_All), isRead);
    // The JSON text is made now, so later changes to the settings don't get into this queued
    // write.
    Files::WriteLater(FilePath(), ToJson(*settings));
}

void ClearUserLocalInfo()
{
    State().brSaveInfo = Ref<BRSaveInfo>::Make();
    // The file is overwritten with empty settings, not removed, so the next load finds it and
    // parses it.
    Files::WriteLater(FilePath(), ToJson(*State().brSaveInfo));
    BMAuth::InitAuthInfo();
}

bool GetContentsAutoState(ContentsType type)
{
    // These answer before the stored entry is looked up, so whatever was saved for them has no
    // effect.
    if (type == ContentsType::TagArenaAttack || type == ContentsType::TagArenaReplay)
        return true;
    const auto setting = FindSetting(type);
    return setting && setting->autoChain;
}

bool GetContentsSpeedState(ContentsType type)
{
    // The raid info is read only when the type is WorldRaid, since the other types don't depend on
    // it.
    if (type == ContentsType::WorldArena || (type == ContentsType::WorldRaid && !State().worldRaidInfo->IsSinglePlay()))
        return true;
    const auto setting = FindSetting(type);
    return setting && setting->speed2X;
}

void SetContentsLocalDataAuto(ContentsType type, bool autoChain)
{
    // For these types the choice is dropped and no entry is made.
    if (type == ContentsType::ArenaAttack || type == ContentsType::WorldArena)
        return;
    if (const auto setting = FindOrAddSetting(type))
        setting->autoChain = autoChain;
}

// The speed that a party raid starts at is no choice for solo raids.
void SetContentsLocalDataSpeed(ContentsType type, bool speed)
{
    const bool isGiven = type == ContentsType::WorldRaid && !State().worldRaidInfo->IsSinglePlay();
    if (const auto setting = isGiven ? nullptr : FindOrAddSetting(type))
        setting->speed2X = speed;
}

Ref<UnitSortData> GetContentSortData(std::int32_t contentType)
{
    const auto& settings = State().brSaveInfo;
    return settings ? FindBy(settings->unitSortData, &UnitSortData::contentType, contentType) : nullptr;
}

void SetContentSortData(const Ref<UnitSortData>& data)
{
    // The list is keyed by contentType, so data for a known type takes the place of the older
    // record.
    if (const auto& settings = State().brSaveInfo)
        ReplaceOrAppend(settings->unitSortData, data, &UnitSortData::contentType);
}

Ref<WeaponFilterData> GetWeaponFilterData(WeaponFilterData::SAVE_INDEX saveIndex)
{
    const auto settings = SettingsUnless(SystemFunction::Filters);
    return settings ? FindBy(settings->weaponFilterData, &WeaponFilterData::saveIndex, saveIndex) : nullptr;
}

Ref<SceneCardFilterData> GetSceneCardFilterData()
{
    const auto settings = SettingsUnless(SystemFunction::Filters);
    return settings ? settings->sceneCardFilterData : nullptr;
}

Ref<AccessoryFilterData> GetAccessoryFilterData()
{
    const auto settings = SettingsUnless(SystemFunction::Filters);
    return settings ? settings->accessoryFilterData : nullptr;
}

Ref<ExclusiveLookItemFilterData> GetExclusiveLookItemFilterData()
{
    const auto settings = SettingsUnless(SystemFunction::Filters);
    return settings ? settings->exclusiveLookItemFilterData : nullptr;
}

Ref<InventoryEquipedHeroVisibleData> GetInventoryEquipedHeroVisibleData()
{
    const auto settings = SettingsUnless(SystemFunction::WearersInTheInventory);
    return settings ? settings->inventoryEquipedHeroVisibleData : nullptr;
}

void SetWeaponFilterData(const Ref<WeaponFilterData>& data)
{
    // Keyed by saveIndex, so several weapon filters can be kept side by side, while the other
    // filters have one record each.
    if (const auto& settings = State().brSaveInfo)
        ReplaceOrAppend(settings->weaponFilterData, data, &WeaponFilterData::saveIndex);
}

void SetSceneCardFilterData(const Ref<SceneCardFilterData>& data)
{
    if (const auto& settings = State().brSaveInfo)
        settings->sceneCardFilterData = data;
}

void SetAccesoryFilterData(const Ref<AccessoryFilterData>& data)
{
    if (const auto& settings = State().brSaveInfo)
        settings->accessoryFilterData = data;
}

void SetExclusiveLookItemFilter(const Ref<ExclusiveLookItemFilterData>& data)
{
    if (const auto& settings = State().brSaveInfo)
        settings->exclusiveLookItemFilterData = data;
}

void SetInventoryEquipedHeroVisibleData(const Ref<InventoryEquipedHeroVisibleData>& data)
{
    if (const auto& settings = State().brSaveInfo)
        settings->inventoryEquipedHeroVisibleData = data;
}

} // namespace BMUserInfo
