#include "framework/popup_args/hero_dungeon.h"

#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "sample/server/examples/examples.h"

namespace Examples {
namespace {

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

template<std::int32_t UnitID> void ChooseHero()
{
    BMUserInfo::State().SelectHeroDungeonUnitID = UnitID;
}

template<ContentsType Mode, std::int32_t DungeonID> void ChooseStage()
{
    BMUserInfo::SetContents(Mode, DungeonID);
}

const Popups popups{
    {PopupBoxSelectHeroDungeon, Chapter<0>},
    {PopupBoxSelectHeroDungeon, Chapter<2>, "few"},
    {PopupboxHeroDungeonSkip, Skip},
};

const Scenes scenes{
    {SceneType::EHeroDungeon, ChooseHero<1>},
    {SceneType::EHeroDungeon, ChooseHero<14>, "far"},
    {SceneType::EHeroDungeonShop, ChooseHero<0>},
    {SceneType::EHeroDungeonShop, ChooseHero<2>, "hero"},
    {SceneType::EHeroDungeonTeamSetting, ChooseStage<ContentsType::Hero, 10143>},
    {SceneType::EHeroDungeonPlay, ChooseStage<ContentsType::Hero, 10012>},
    {SceneType::EHardDungeonTeamSetting, ChooseStage<ContentsType::HardDungeon, 5001>},
    {SceneType::EHardDungeonPlay, ChooseStage<ContentsType::HardDungeon, 5001>},
    {SceneType::RhythmDungeonTeamSelect, ChooseStage<ContentsType::Rhythm, 10901>},
};

} // namespace
} // namespace Examples
