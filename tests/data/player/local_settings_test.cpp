/*
 * Checks the settings, read marks and filters that are kept in a file on the device between
 * launches. A test changes settings through the setters, saves them, and starts again to see what
 * the file brings back. Other tests write the file by hand, in an older form or cut short, and
 * load it. The last one shows where a content type, the world raid room or a locked feature
 * overrides what the player chose.
 */
#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/post_state.h"
#include "data/player/local_settings.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_test.h"
#include "data/player/records/br_post_client_info.h"
#include "data/player/records/br_save_info.h"
#include "data/player/records/inventory_filters.h"
#include "data/player/records/unit_sort_data.h"
#include "data/player/social/mail.h"
#include "data/rules/heroes/sort_filter.h"
#include "engine/core/files.h"
#include "engine/core/ref.h"

using namespace BMUserInfo;

namespace {

// The tests share one file path, so that they can look at the file or plant one before it is
// loaded.
class LocalSettings : public EngineTest {
protected:
    const std::string path = Files::DataFolder() + "/bromworks/saveinfo.json";

    // Repeats the steps of a fresh start. The file is read last, into the state that InitData has
    // just set up.
    void LogInAgain()
    {
        Relaunch();
        InitData();
        LoadUserLocalInfo();
    }
};

} // namespace

TEST_F(LocalSettings, SettingsAndReadMarksSurviveALaunch)
{
    // The comma followed by a line feed matters because the older file form put a line feed after
    // each comma. One that belongs to the message itself must not be lost.
    const auto withComma = New<BRPostInfo>({.UID = 1, .Subjects = "Hello, hero", .Contents = "a,\nb"});
    const auto unread = New<BRPostInfo>({.UID = 2});
    LoadUserLocalInfo();
    // Loading without a file must not create one.
    EXPECT_FALSE(Files::Exists(path));
    AddPost(std::vector<Ref<BRPostInfo>>{withComma, unread});
    SetReadPost(1);
    SetContentsLocalDataAuto(ContentsType::HardDungeon, true);
    SetContentSortData(New<UnitSortData>({.contentType = 2, .filterZIRCON = true}));
    // The second entry for content type 2 takes the place of the first, so the sort type read back
    // below is HP_UP.
    SetContentSortData(New<UnitSortData>({.contentType = 2, .sortType = SortFilterState::SORT::HP_UP}));
    SetWeaponFilterData(New<WeaponFilterData>({.saveIndex = WeaponFilterData::SAVE_INDEX::ARTIPACT, .filterHP = true}));
    SetAccesoryFilterData(New<AccessoryFilterData>({.filterGradeS = true}));
    SaveUserLocalInfo();

    LogInAgain();
    // The server's posts are added again after the start. The read mark comes from the file and is
    // matched to post 1, while post 2 stays unread.
    AddPost(std::vector<Ref<BRPostInfo>>{withComma, unread});
    EXPECT_EQ(GetPost(1)->state, PostState::State_Read);
    EXPECT_EQ(GetPost(2)->state, PostState::State_NotRead);
    EXPECT_EQ(State().brSaveInfo->postState.at(0)->post->Contents, "a,\nb");
    EXPECT_TRUE(GetContentsAutoState(ContentsType::HardDungeon));
    EXPECT_FALSE(GetContentsSpeedState(ContentsType::HardDungeon));
    EXPECT_EQ(GetContentSortData(2)->sortType, SortFilterState::SORT::HP_UP);
    EXPECT_TRUE(GetWeaponFilterData(WeaponFilterData::SAVE_INDEX::ARTIPACT)->filterHP);
    EXPECT_TRUE(GetAccessoryFilterData()->filterGradeS);

    // Clearing must reach the file too, or the next start would bring the automatic play setting
    // back.
    ClearUserLocalInfo();
    LogInAgain();
    EXPECT_FALSE(GetContentsAutoState(ContentsType::HardDungeon));
}

TEST_F(LocalSettings, ReadsTheOldFormWithALineFeedAfterEveryComma)
{
    // The replacement also hits the comma inside the subject, which then holds a raw line feed and
    // is no valid JSON string. The reader has to give back "One, two". The null entry ahead of the
    // real setting must be passed over.
    Files::Write(path, Replace(R"({"contentsSetting":[null,{"contentsTyype":13,"autoChain":true,"speed2X":false}],)"
                               R"("postState":[{"state":1,"post":{"UID":7,"Subjects":"One, two"},"uid":7}]})",
                               ",", ",\n"));
    LoadUserLocalInfo();
    EXPECT_TRUE(GetContentsAutoState(ContentsType::HardDungeon));
    EXPECT_EQ(GetPostState(7), PostState::State_Read);
    EXPECT_EQ(State().brSaveInfo->postState.at(0)->post->Subjects, "One, two");
}

TEST_F(LocalSettings, AnUnreadableFileIsSetAside)
{
    Files::Write(path, R"({"contentsSetting":[{"contentsTy)");
    LoadUserLocalInfo();
    // The save comes before the check on purpose: it writes the normal file, and the unreadable
    // text must survive that under its other name.
    SaveUserLocalInfo();
    EXPECT_EQ(Files::Read(path + ".unreadable"), R"({"contentsSetting":[{"contentsTy)");
    EXPECT_TRUE(State().brSaveInfo->contentsSetting.empty());
}

TEST_F(LocalSettings, SomeContentsAndLocksOverruleThePlayer)
{
    // Nothing has been loaded yet, so these setters must cope without a place to store their
    // values, and the speed stays off.
    SetContentsLocalDataSpeed(ContentsType::Dungeon, true);
    SetSceneCardFilterData(Ref<SceneCardFilterData>::Make());
    EXPECT_FALSE(GetContentsSpeedState(ContentsType::Dungeon)) << "before the first sign-in";
    EXPECT_TRUE(GetContentsAutoState(ContentsType::TagArenaReplay));

    LoadUserLocalInfo();
    SetContentsLocalDataAuto(ContentsType::ArenaAttack, true);
    EXPECT_FALSE(GetContentsAutoState(ContentsType::ArenaAttack));
    EXPECT_FALSE(GetContentsSpeedState(ContentsType::WorldRaid));
    // The speed in the world raid follows the room and not the setting: index 3 turns it on
    // without the player's choice, and -1 turns it off despite it.
    State().worldRaidInfo->room->RoomIndex = 3;
    EXPECT_TRUE(GetContentsSpeedState(ContentsType::WorldRaid));
    SetContentsLocalDataSpeed(ContentsType::WorldRaid, true);
    State().worldRaidInfo->room->RoomIndex = -1;
    EXPECT_FALSE(GetContentsSpeedState(ContentsType::WorldRaid));

    SetSceneCardFilterData(Ref<SceneCardFilterData>::Make());
    SetInventoryEquipedHeroVisibleData(Ref<InventoryEquipedHeroVisibleData>::Make());
    // Feature 13 hides the scene card filter alone, and 17 then hides the other record, though
    // both were set.
    LockFeature(13);
    EXPECT_FALSE(GetSceneCardFilterData());
    EXPECT_TRUE(GetInventoryEquipedHeroVisibleData());
    LockFeature(17);
    EXPECT_FALSE(GetInventoryEquipedHeroVisibleData());
}
