/*
 * Prepares the attack on the boss in the player state's selectAlienInfo, which the stage info
 * popup stores before it loads this scene. On top of the base team screen it shows the ticket cost
 * and an icon with a text for the roles weakened. Cost feeds both the display and the check before
 * the start, so the two cannot differ.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/modes/special_modes.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popups/purchase_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/alien_dungeons.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/team/team_launch_scene.h"

// The team screen before the selected alien boss. It shows which roles the boss weakens.
class AlienDungeonTeamSelectSceneInit : public TeamLaunchScene {
public:
    Link<ResourceReward> ticketCompareReward;
    Link<Button> btnDebuff; // copied for each weakened role; its picture is the role's icon
    Link<SceneObject> viewBonusSkillView;
    std::vector<Link<BCTMPro>> viewBonusSkillBox; // each in a parent of its own
    FIELDS_OF(TeamLaunchScene, ticketCompareReward, btnDebuff, viewBonusSkillView, viewBonusSkillBox)

protected:
    void Start() override
    {
        TeamLaunchScene::Start();
        ticketCompareReward->Init(Ref<BRResourceInfo>::Make(Cost()));
        ShowDebuffs();
    }

    // Of any other ticket the server is the judge.
    bool MayStart() override
    {
        // A dungeon with another ticket type passes at once, because the first test already
        // decides. For TotalDungeonTicket, HasOrOffer compares the player's stock with the cost
        // and its answer is returned.
        return dungeonData->alienTicketType1 != ToInt(ResourceType::TotalDungeonTicket) ||
               BMPopupBox::HasOrOffer(Cost(), BMError::Error_NotEnoughAlienWorldDungeonTicket, {.countControllAble = true});
    }

    void SendStart(const PartySlots& changed) override
    {
        // Read without a null check, so this scene must be entered with a boss selected. AccountID
        // and UID together name the boss to the server.
        const auto boss = BMUserInfo::State().selectAlienInfo;
        GameServer::AlienDungeonStartReq(boss->AccountID, boss->UID, boss->DungeonID, changed, 0,
                                         ToInt(BMUserInfo::ConvertPartyInfo(partyType)));
    }

    bool CountsBaseHeroes() const override { return true; }
    SceneType BattleScene() const override { return SceneType::EAlienPlayScene; }

private:
    BRResourceInfo Cost() const
    {
        return {static_cast<ResourceType>(dungeonData->alienTicketType1), -1, -1, dungeonData->UseTickCount};
    }

    void ShowDebuffs()
    {
        const auto debuffs = BMContents::GetAlienDungeonDebuffList(dungeonData->DungeonID());
        // The texts start hidden, and a press on an icon brings them up.
        viewBonusSkillView->Show(false);
        // The parent holds the template and its copies alike, so hiding it removes the whole row
        // when no role is weakened.
        btnDebuff->Object()->Parent()->Show(!debuffs.empty());
        // The loop runs over the text boxes, not the debuffs. With three boxes and two debuffs,
        // the first two are filled and the parent of the third is hidden. The scene needs at least
        // as many boxes as a boss has debuffs, as icons are made in this loop too.
        for (std::size_t index = 0; index < viewBonusSkillBox.size(); ++index) {
            viewBonusSkillBox[index]->Object()->Parent()->Show(index < debuffs.size());
            if (index >= debuffs.size())
                continue;
            DebuffUI(*debuffs[index]);
            viewBonusSkillBox[index]->SetStringID(debuffs[index]->stringNum);
        }
    }

    void DebuffUI(const AlienDungeonDebuffInfo& debuff)
    {
        const auto icon = btnDebuff->Object()->Copy(btnDebuff->Object()->Parent());
        // Shown explicitly, so that the icon does not depend on whether the template is visible.
        icon->Show(true);
        BMUnit::SetUnitRoleTypeIcon(debuff.debuffClass, icon->Get<Image>());
        icon->Get<Button>()->OnPress().Subscribe(this, [this] { OnClickDebuffUI(); });
    }

    // The icons share one view: a press on any of them shows or hides the texts of all roles
    // together.
    void OnClickDebuffUI() { viewBonusSkillView->Show(!viewBonusSkillView->IsOn()); }
};
COMPONENT(AlienDungeonTeamSelectSceneInit)
