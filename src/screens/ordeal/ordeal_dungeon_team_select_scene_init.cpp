/*
 * Fits the common team launch screen to a floor of an ordeal tower by overriding its hooks. Party
 * size and group come from the floor's ordealInfo, which dungeonData must have. IsBlocked is the
 * one test of who may fight: CheckJoin refuses such a hero, UpdatePartyUI marks him in the list,
 * and MayStart looks for him among those already placed.
 */
#include "content/rows/possessions/unit_info.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "data/rules/heroes/lookups.h"
#include "framework/popup_args/towers.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/towers.h"
#include "screens/ordeal/ordeal_ticket.h"
#include "screens/ordeal/party_rule.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/team/sized_team_launch_scene.h"

// The team screen of the ordeal towers. The tower of a group takes only that group's heroes.
class OrdealDungeonTeamSelectSceneInit : public SizedTeamLaunchScene {
public:
    Link<Button> teamViewBtn;
    Link<BCTMPro> groupName, partyInfoText;
    Link<ResourceReward> ticketCount;
    FIELDS_OF(SizedTeamLaunchScene, teamViewBtn, groupName, partyInfoText, ticketCount)

protected:
    void Start() override
    {
        SizedTeamLaunchScene::Start();
        partyInfoText->SetText(PartyRuleOf(*dungeonData->ordealInfo));
        teamViewBtn->OnPress().Subscribe(this, [this] { ShowHeroesOfGroup(); });
        // A tower open to all groups has no single group to list, so its button is hidden.
        teamViewBtn->Object()->Show(Group() != BMUnit::AllGroups);
        groupName->SetText(BMUnit::GetGroupTitle(Group()));
        if (const auto color = BMUnit::GetGroupColor(Group()))
            groupName->SetColor(*color);
        ticketCount->Init(OrdealTicket());
    }

    // Only its button leaves the screen.
    void GoBack() override {}
    std::int32_t PartySize() const override { return dungeonData->ordealInfo->partyCount; }

    BMError CheckJoin(const BRUnitInfo& hero) const override
    {
        return IsBlocked(hero) ? BMError::Error_OrdealNotGroupUnit : BMError::None;
    }

    void UpdatePartyUI() override
    {
        SizedTeamLaunchScene::UpdatePartyUI();
        // The list is built anew from the player's heroes at each update and replaces the former
        // one.
        std::vector<std::int64_t> blockList;
        for (const auto& hero : BMUserInfo::GetUnitList())
            if (IsBlocked(*hero))
                blockList.push_back(hero->UID);
        miniProfileScrollView->SetBlock(std::move(blockList));
    }

    // The saved party may hold a hero of another group. He stands there until the player takes him out.
    bool MayStart() override
    {
        // A slot whose uid finds no hero is passed over, so it does not hold up the start.
        const bool holdsStranger = std::ranges::any_of(Slots(), [this](const auto& slot) {
            const auto hero = BMUserInfo::GetUnitInfo(slot->UnitUID);
            return hero && IsBlocked(*hero);
        });
        if (holdsStranger)
            BMPopupBox::ShowClientError(BMError::Error_OrdealNotGroupUnit);
        return !holdsStranger;
    }

    void SendStart(const PartySlots& changed) override { GameServer::StartOrdealTowerReq(dungeonData->DungeonID(), changed); }

    SceneType BattleScene() const override { return SceneType::EOrdealDungeonPlay; }

private:
    std::int32_t Group() const { return dungeonData->ordealInfo->groupID; }

    // In a tower of group 3, a hero whose row says group 2 is blocked and one of group 3 is not. A
    // hero without a row is let through, and a tower of all groups blocks nobody.
    bool IsBlocked(const BRUnitInfo& hero) const
    {
        const auto row = BMUnit::GetUnitInfo(hero.ID);
        return Group() != BMUnit::AllGroups && row && row->GroupID != Group();
    }

    void ShowHeroesOfGroup() const
    {
        const auto view = Ref<PBUnitGroupView>::Make();
        view->groupID = Group();
        BMPopupBox::ShowPopupBox(view);
    }
};
COMPONENT(OrdealDungeonTeamSelectSceneInit)
