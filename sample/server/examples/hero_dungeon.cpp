/*
 * Opens the hero, hard and rhythm dungeon screens at chosen chapters and stages. Popups and some
 * scenes carry the choice in their argument, while team setting and play scenes read it from the
 * player's selection, which ChooseStage sets.
 */
#include "framework/popup_args/hero_dungeon.h"

#include "data/player/selection.h"
#include "framework/scene_args/dungeons.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// The chapter is a template argument, so each value yields its own plain function to register.
template<std::int32_t ChapterID> Ref<PopupBoxArg> Chapter()
{
    const auto chapter = Ref<PBSelectHeroDungeon>::Make();
    chapter->selChapterID = ChapterID;
    return chapter;
}

Ref<PopupBoxArg> Skip()
{
    const auto skip = Ref<PBHeroDungeonSkip>::Make();
    skip->dungeonID = 10011;
    return skip;
}

// Takes the mode along with the dungeon, so one function serves the three kinds of dungeon below.
template<ContentsType Mode, std::int32_t DungeonID> void ChooseStage()
{
    BMUserInfo::SetContents(Mode, DungeonID);
}

const Popups popups{
    {"PopupBoxSelectHeroDungeon"_popup, Chapter<0>},
    {"PopupBoxSelectHeroDungeon"_popup, Chapter<2>, "few"},
    {"PopupboxHeroDungeonSkip"_popup, Skip},
};

// Scenes told what to show through their argument still list an empty prepare step, since the
// fields are filled in order. The empty variant in the first entry is there for the same reason
// and keeps it the plain example.
const Scenes scenes{
    {SceneType::EHeroDungeon, [] {}, "", Shown<SAHeroDungeon, 1>},
    {SceneType::EHeroDungeon, [] {}, "far", Shown<SAHeroDungeon, 14>},
    {SceneType::EHeroDungeonShop, [] {}},
    {SceneType::EHeroDungeonShop, [] {}, "hero", Shown<SAHeroDungeonShop, 2>},
    {SceneType::EHeroDungeonTeamSetting, ChooseStage<ContentsType::Hero, 10143>},
    {SceneType::EHeroDungeonPlay, ChooseStage<ContentsType::Hero, 10012>},
    {SceneType::EHardDungeonTeamSetting, ChooseStage<ContentsType::HardDungeon, 5001>},
    {SceneType::EHardDungeonPlay, ChooseStage<ContentsType::HardDungeon, 5001>},
    {SceneType::RhythmDungeonTeamSelect, ChooseStage<ContentsType::Rhythm, 10901>},
};

} // namespace
} // namespace Examples
