/*
 * Prepares a team for the next stage of one tower and decides whether pressing start leads to a
 * fight or to the offer of a check point reward. The tower's group comes from the selected
 * dungeon, but the stage is read from the tower's progress, and again after a reward has been
 * given. Price, tickets and buttons all derive from that stage, so they are redrawn after it is
 * read. MayStart is the gate: when it returns false, a message or popup has been the answer
 * instead.
 */
#include "base/records/account/br_resource_info.h"
#include "battle/scene/hud/arg_game_object.h"
#include "content/rows/resource_rows.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/modes/tower_climbs.h"
#include "data/rules/modes/towers.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/towers.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/purchases.h"
#include "net/game_server/server_info.h"
#include "net/game_server/towers.h"
#include "net/protocol/game/towers.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/dungeons/contents_rank_limit_ui.h"
#include "widgets/resources/user_resource_state_bar.h"
#include "widgets/team/team_launch_scene.h"

namespace {

constexpr BMError NoTicket = BMError::NotEnoughTrainingTowerDungeonJoinCost;

// A resource without a row or without goods in the shop is not on sale. Otherwise any count but 0
// passes, a negative one too.
bool IsOnSale(const BRResourceInfo& resource)
{
    const auto row = BMResource::GetResourceInfo(Type3Key::GetKey(resource));
    const auto goods = row ? BMUserInfo::GetShopInfo(row->BuyVal) : nullptr;
    return goods && goods->GetNumberOfAvailablePurchases() != 0;
}

} // namespace

// The team screen of the training towers. In place of a climb, a ticket also buys the reward of the saved check point.
class TrainingTowerDungeonTeamSelectSceneInit : public TeamLaunchScene {
public:
    Link<Button> NoStartBtn; // stands in for the start while a ticket is lacking; its ArgGameObject is the sold-out mark
    Link<Button> infoBtn;    // optional, and the template's own affair
    Link<Toggle> skipToogle;
    Link<Label> stageText;
    Link<ResourceReward> dungeonTicket, dungeonTicketBuy;
    Link<UserResourceStateBar> ticketBar; // of this tower's own tickets
    Link<ContentsRankLimitUI> rankLimitUI;
    FIELDS_OF(TeamLaunchScene, NoStartBtn, infoBtn, skipToogle, stageText, dungeonTicket, dungeonTicketBuy, ticketBar,
              rankLimitUI)

protected:
    void Created() override
    {
        // The group and the progress come before the template's own Created, so that dungeonData
        // already holds the tower's stage when that runs.
        groupID = BMContents::RequireDungeonData(BMUserInfo::State().SelectDungeon)->TrainingTowerGroup;
        ReadProgress();
        TeamLaunchScene::Created();
    }

    void Start() override
    {
        TeamLaunchScene::Start();
        ShowStage();
        KeepDrawn(this, [this] { updateBtn(); }, GameServer::OnBuyShopGoodsAck(), GameServer::OnCheckServerinfo());
        // The reward can change the progress, so the stage is read anew before it is drawn; the
        // other way round the old stage and its price would stay on screen.
        GameServer::OnGetTrainingTowerCheckPointReward().Subscribe(this, [this] {
            ReadProgress();
            ShowStage();
        });
        // The result is of no interest here: this button offers the missing ticket but starts
        // nothing.
        NoStartBtn->OnPress().Subscribe(
            this, [this] { BMPopupBox::HasOrOffer(*Cost(), NoTicket, {.reaffirm = false, .countControllAble = true}); });
        skipToogle->OnValue().Subscribe(this, [this](bool skips) { SetSkipping(skips); });
    }

    bool MayStart() override
    {
        // Whether the dungeon is open matters for a climb alone, so skipping passes this check.
        // The ticket is needed either way.
        const BMError closed = skipToogle->IsOn() ? BMError::None : BMContents::CheckDungeonOpen(dungeonData);
        if (closed != BMError::None) {
            BMPopupBox::ShowClientError(closed);
            return false;
        }
        if (!BMPopupBox::HasOrOffer(*Cost(), NoTicket))
            return false;
        // A stage whose NextDungeonID is -1 has nothing after it, so even with the toggle off it
        // leads to the reward popup. With the toggle off and a next stage, the result is true and
        // the climb starts.
        const bool fights = !skipToogle->IsOn() && dungeonData->NextDungeonID != -1;
        if (!fights)
            OfferCheckPointReward();
        return fights;
    }

    // A climb that was broken off has left its wounds behind.
    void SendStart(const PartySlots& changed) override
    {
        BMUserInfo::State().unitLocalSaveData.clear();
        GameServer::TrainingTowerStartReq(groupID, changed, Slots().back()->SlotType);
    }

    bool CountsBaseHeroes() const override { return true; }
    SceneType BattleScene() const override { return SceneType::ETrainingTowerPlay; }

private:
    // Worked out anew at each call, so it follows dungeonData after ReadProgress has replaced it.
    Ref<BRResourceInfo> Cost() const { return BMContents::GetTrainingTowerCost(*dungeonData); }

    void ReadProgress()
    {
        stageIndex = BMContents::GetTrainingTowerProgress(groupID);
        dungeonData = BMContents::GetTrainingTowerShownStage(groupID);
        BMUserInfo::SetContents(ContentsType::TrainingTower, dungeonData->DungeonID());
    }

    void ShowStage()
    {
        stageText->SetText(BMContents::DungeonName(dungeonData));
        rankLimitUI->Init(dungeonData->DungeonID());
        updateBtn();
    }

    void updateBtn()
    {
        const bool hasTicket = BMUserInfo::CompareResourceValue(*Cost());
        dungeonTicket->Init(Cost());
        ticketBar->Init(Cost());
        GameStartBtn->Object()->Show(hasTicket);
        NoStartBtn->Object()->Show(!hasTicket);
        if (hasTicket)
            return;
        dungeonTicketBuy->Init(Cost());
        const bool isOnSale = IsOnSale(*Cost());
        NoStartBtn->SetUsable(isOnSale);
        if (const auto soldOut = NoStartBtn->Object()->Get<ArgGameObject>(); soldOut && soldOut->arg)
            soldOut->arg->Show(!isOnSale);
    }

    void SetSkipping(bool skips)
    {
        rankLimitUI->Object()->Show(!skips);
        // No data for stageIndex means that no check point is saved. The toggle itself is switched
        // back, because MayStart reads it directly.
        if (!skips || BMContents::GetTrainingTowerData(groupID, stageIndex))
            return;
        skipToogle->SetOn(false);
        BMPopupBox::ShowClientError(BMError::Error_TraningTowerNotSaveCheckPoint);
    }

    void OfferCheckPointReward()
    {
        const auto skip = Ref<PBTrainingTowerSkip>::Make();
        skip->groupID = groupID;
        skip->stageIndex = stageIndex;
        BMPopupBox::ShowPopupBox(skip);
    }

    std::int32_t groupID = -1;
    std::int32_t stageIndex = -1; // of the saved check point
};
COMPONENT(TrainingTowerDungeonTeamSelectSceneInit)
