/*
 * Fills the rows of a tower's floor list and lets a row claim the reward of its floor. A row is
 * drawn by Init, first for the list and again when the server has answered a claim. Pressing the
 * row itself publishes it to whoever listens to the list.
 */
#include "screens/ordeal/ordeal_dungeon_stage_scroll_view.h"

#include "data/player/possessions/collection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/progression.h"
#include "engine/ui/controls/button.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/towers.h"
#include "net/protocol/game/towers.h"

COMPONENT(OrdealDungeonStageScrollViewItem)
COMPONENT(OrdealDungeonStageScrollView)

namespace {

// Below a floor's clear counter.
constexpr std::int32_t RewardTakenKey = 1;

} // namespace

void OrdealDungeonStageScrollViewItem::Init(Ref<const DungeonData> floor)
{
    info = std::move(floor);
    stageIndex->SetText(info->Stage_index);
    reward->Object()->Show(BMContents::CheckDungeonClear(info->DungeonID()));
    // Cleared but not yet claimed gives a live button. Once the counter is no longer 0, the button
    // stays visible but can't be pressed.
    reward->SetUsable(BMUserInfo::GetCollectionValue(CollectionType::DungeonClearCount, info->DungeonID(), RewardTakenKey) == 0);
}

void OrdealDungeonStageScrollViewItem::Start()
{
    // Each row hears the answers for all floors, so it compares the ID with its own. Before Init
    // there is no floor to compare.
    GameServer::OnGetOrdealTowerClearRewardAck().Subscribe(this, [this](std::int32_t dungeonID) {
        if (info && info->DungeonID() == dungeonID)
            Init(info);
    });
    reward->OnPress().Subscribe(this, [this] {
        if (info)
            claim.Send([&] { GameServer::GetOrdealTowerClearRewardReq(info->DungeonID()); });
    });
}

// Rows are never used again, so each is wired once.
void OrdealDungeonStageScrollView::InitItem(Link<OrdealDungeonStageScrollViewItem> row, const Ref<const DungeonData>& floor,
                                            std::int32_t)
{
    row->Object()->Get<Button>()->OnPress().Subscribe(this, [this, row] { itemClickSubject.Publish(row); });
    row->Init(floor);
}
