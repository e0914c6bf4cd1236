/*
 * Fills a list of stage markers and highlights the selected one. The list hands each marker its
 * clearIndex before Init, because Init compares the stage's index with it to draw the stage as
 * cleared, current or ahead. A selection restyles the markers first and then publishes the id to
 * subscribers.
 */
#include "screens/dimension_gap/dimension_gap_dungeon_list_scroll_view.h"

#include "base/colors.h"
#include "data/player/battles/battle_random.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tweens.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "screens/dimension_gap/gap_display.h"
#include "screens/dimension_gap/mission_touches.h"
#include "widgets/missions/mission_reward_icon_ui.h"
#include "widgets/small/grade_border_image.h"

COMPONENT(DimensionGapDungeonListItem)
COMPONENT(DimensionGapDungeonListScrollView)

namespace {

constexpr Color AheadColor = BromExtentions::gray_br;
constexpr float UnselectedScale = 0.8f;
constexpr double SelectSeconds = 0.1;
constexpr float HopHeight = 10;
constexpr double HopSeconds = 0.2;
constexpr std::int32_t MostSecondsToHop = 10;

} // namespace

void DimensionGapDungeonListItem::Init(Ref<const DungeonData> stage)
{
    data = std::move(stage);
    const auto& run = *BMUserInfo::State().dimensionInfo;
    // With clearIndex 3 in an unfinished run, stage 2 shows as clear, 3 as open and 4 as closed.
    // Once all is clear no stage is current, and stage 3 too shows as clear.
    const bool isCurrent = !run.IsAllClear && data->Stage_index == clearIndex;
    const bool isAhead = data->Stage_index > clearIndex;

    dungeonIndexText->SetText(data->Stage_index);
    dungeonIndexText->SetColor(isAhead ? AheadColor : Color::White());
    gradeBorderImage->grade = GradeOfGroup(run.GroupID);
    gradeBorderImage->UpdateUI();
    open->Show(isCurrent);
    currentParticle->Object()->Show(isCurrent);
    clear->Show(run.IsAllClear || data->Stage_index < clearIndex);
    close->Show(isAhead);

    // A missionID of -1 means the stage has no mission, so its icon is hidden and not filled.
    missionIcon->Object()->Show(data->missionID != -1);
    if (data->missionID != -1)
        missionIcon->InitMission(data->missionID);
}

void DimensionGapDungeonListItem::Start()
{
    // The reply reaches each marker, so a marker compares the id and redraws only for its own
    // mission.
    GameServer::OnGetMissionRewardAck().Subscribe(this, [this](std::int32_t missionID) {
        if (missionID == data->missionID)
            missionIcon->InitMission(missionID);
    });
    WireMissionTouches(*missionIcon);

    const auto waiting = missionIcon->nonComplete;
    // The random part of the delay keeps the markers' icons from hopping in step.
    Tweens::Jump(waiting, waiting->transform.LocalPosition(), HopHeight, 1, HopSeconds, Tweens::Space::Local)
        .SetDelay(1 + BMUserInfo::GetLocalPlayRand(0, MostSecondsToHop))
        .SetLoops(-1);
}

void DimensionGapDungeonListItem::ShowSelected(bool isSelected)
{
    for (const auto& part : {background->Object(), gradeBorderImage->Object()})
        Tweens::Scale(part, isSelected ? 1 : UnselectedScale, SelectSeconds);
    gradeBorderImage->targetImage->SetEnabled(isSelected);
}

void DimensionGapDungeonListScrollView::InitItem(Link<DimensionGapDungeonListItem> marker, const Ref<const DungeonData>& stage,
                                                 std::int32_t)
{
    marker->clearIndex = clearIndex;
    marker->Init(stage);
}

void DimensionGapDungeonListScrollView::SelectDungeon(std::int32_t dungeonID)
{
    for (const auto& marker : item)
        marker->data->dungeon_ID == dungeonID ? marker->SetActive() : marker->SetDeActive();
    // A refill with the same stage must notify too, since the listener builds its monsters from
    // this id.
    selectDungeon.SetAndNotify(dungeonID);
}
