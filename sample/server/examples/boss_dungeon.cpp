/*
 * Sets up the boss dungeon scenes and the popups for repeated runs in the background. Choose
 * selects the dungeon in the player's contents, and SixHeroes goes on to send a new party to the
 * game server. The run popups share one floor, play count and play time, so the choice, the
 * progress and the stage list's running variant describe the same run.
 */
#include "base/records/dungeons/br_adventure_info.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_post_resource_info.h"
#include "data/player/selection.h"
#include "data/player/server_time.h"
#include "framework/popup_args/dungeons.h"
#include "framework/scene_args/dungeons.h"
#include "net/protocol/game/dungeons.h"
#include "sample/server/examples/examples.h"
#include "server/notices.h"

namespace Examples {

namespace {

constexpr std::int32_t Floor = 25003, Plays = 12, PlaySeconds = 95;

template<std::int32_t DungeonID> void Choose()
{
    BMUserInfo::SetContents(ContentsType::BossDungeon, DungeonID);
}

// The dungeon is chosen first, then the party is changed and the replies awaited, so the scene
// opens after the change has been answered.
void SixHeroes()
{
    using enum EUnitPosition;
    Choose<25007>();
    const auto heroes = BMUserInfo::GetUnitList();
    const std::int32_t party = ToInt(BMUserInfo::ConvertPartyInfo(ContentsType::BossDungeon));
    std::vector<Ref<BRPartyInfo>> slots;
    // The number of slots filled so far is also the index of the next hero. With four heroes the
    // loop fills both front positions and the first two back ones, then adds nothing more, so the
    // hero list is never read past its end.
    for (const auto position : {EFront_1, EFront_2, EBack_1, EBack_2, EBack_3, EBack_4})
        if (slots.size() < heroes.size())
            slots.push_back(Ref<BRPartyInfo>::Of({party, ToInt(position), heroes[slots.size()]->UID}));
    GameServer::ChangePartyReq(party, slots);
    AwaitReplies();
}

// The whole run takes 12 * 95 = 1140 seconds and began 400 seconds ago. Four plays (380 seconds)
// are over, the fifth is under way and 740 seconds remain. Times are counted from the player's
// clock, so the run is in progress whenever this is called.
Ref<BRAdventureInfo> RunUnderWay()
{
    const DateTime start = BMUserInfo::GetTime().AddSeconds(-400);
    return Ref<BRAdventureInfo>::Of({Floor, Plays, PlaySeconds, start, start.AddSeconds(Plays * PlaySeconds)});
}

Ref<PopupBoxArg> RunChoice()
{
    const auto choice = Ref<PBBackGroundRepeatSet>::Make();
    std::tie(choice->dungeonID, choice->dungeonClearTimeSec) = std::tuple(Floor, PlaySeconds);
    return choice;
}

Ref<PopupBoxArg> RunProgress()
{
    const auto progress = Ref<PBBackGroundRepeatStop>::Make();
    std::tie(progress->dungeonID, progress->repeatCount, progress->oneClearTimeSec) = std::tuple(Floor, Plays, PlaySeconds);
    std::tie(progress->startTime, progress->endTime) = std::tuple(RunUnderWay()->StartTime, RunUnderWay()->EndTime);
    return progress;
}

Ref<PopupBoxArg> RunResult()
{
    const auto result = Ref<PBBackGroundRepeatResult>::Make();
    // Four plays match the number that RunUnderWay has completed at its 400 seconds.
    std::tie(result->dungeonID, result->repeatPlayCount, result->returnTicketCount) = std::tuple(Floor, 4, 24);
    result->repeatReward = Materials();
    // Added after the shared materials, as a BRPostResourceInfo made from the plain amount.
    result->repeatReward.push_back(Ref<BRPostResourceInfo>::Make(*Amount(ResourceType::Artifact, 1, 30103)));
    return result;
}

const Popups popups{
    {"PopupboxBackGroundRepeatSet"_popup, RunChoice},
    {"PopupboxBackGroundRepeatStop"_popup, RunProgress},
    {"PopupboxBackGroundRepeatResult"_popup, RunResult},
};

// An empty function means that the scene needs no preparation. The running variant replaces the
// whole adventure list with one run, while the floor and top variants leave the state alone and
// pass a dungeon ID through the scene argument.
const Scenes scenes{
    {SceneType::EBossDungeonStageSelect, [] {}},
    {SceneType::EBossDungeonStageSelect, [] { BMUserInfo::State().vecAdventureInfo = {RunUnderWay()}; }, "running"},
    {SceneType::EBossDungeonStageSelect, [] {}, "floor", Shown<SABossDungeon, 25004>},
    {SceneType::EBossDungeonStageSelect, [] {}, "top", Shown<SABossDungeon, 25208>},
    {SceneType::EBossDungeonTeamSetting, Choose<Floor>},
    {SceneType::EBossDungeonTeamSetting, Choose<25007>, "six"},
    {SceneType::EBossDungeonTeamSetting, Choose<25201>, "serpent"},
    {SceneType::EBossDungeonPlay, Choose<Floor>},
    {SceneType::EBossDungeonPlay, SixHeroes, "six"},
};

} // namespace
} // namespace Examples
