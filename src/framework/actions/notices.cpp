#include "framework/actions/notices.h"

#include "base/enums/scene_type.h"
#include "data/player/br_local_data.h"
#include "data/player/change_set.h"
#include "engine/core/numbers.h"
#include "engine/core/ref.h"
#include "framework/popup_args/rewards.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"

namespace BMUserInfo {

namespace {

// The battles whose result screen shows a rank-up that was put off. All other scenes get it at once.
bool ShowsRankUpItself(SceneType scene)
{
    using enum SceneType;
    constexpr SceneType battles[] = {
        EDungeonPlay,    EHeroDungeonPlay,  ETrainingTowerPlay,   EDimentionGapPlay,   EAlienPlayScene,  EHeartHeaterPlay,
        ETutorialPlay,   EHardDungeonPlay,  EGuildDungeonPlay,    EOrdealDungeonPlay,  ETagArenaPlay,    EBossDungeonPlay,
        EWorldArenaPlay, EWorldAIArenaPlay, EWorldRaidSinglePlay, EWorldRaidMultyPlay, EGuildWarsPvpPlay};
    return std::ranges::find(battles, scene) != std::end(battles);
}

// Above whatever a result offers: it goes by itself.
void ShowRankUp(const Ref<PBUserRankUp>& rankUp)
{
    BMPopupBox::ShowPopupBox(rankUp, {.order = PopupboxStackOrder::HIGH});
}

} // namespace

void AnnounceRankUp(const RankUp& reached)
{
    const auto rankUp = Ref<PBUserRankUp>::Make();
    rankUp->prevRank = reached.prevRank;
    rankUp->nextRank = reached.nextRank;
    rankUp->famePoint = reached.famePoint;
    if (!ShowsRankUpItself(BMScene::CurrentScene()))
        return ShowRankUp(rankUp);

    // A series of battles may bring several, which its one result tells together.
    const auto waiting = std::exchange(BRLocalData::Instance().rankupData, rankUp);
    if (waiting && waiting->nextRank == reached.prevRank) {
        rankUp->prevRank = waiting->prevRank;
        rankUp->famePoint = Saturate32(std::int64_t{waiting->famePoint} + reached.famePoint);
    }
}

void ShowWaitingRankUp()
{
    if (const auto rankUp = std::exchange(BRLocalData::Instance().rankupData, nullptr))
        ShowRankUp(rankUp);
}

} // namespace BMUserInfo
