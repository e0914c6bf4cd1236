/*
 * Shows a party, the fixed rewards and the hero list for a rhythm dungeon. Created fills the
 * party, and Start then loads the selected dungeon, wires the buttons and draws everything. A tap
 * on a hero card passes the hero to the shared team code through OnClickChangeUnit.
 */
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "engine/core/log.h"
#include "engine/ui/controls/toggle.h"
#include "framework/scenes/bm_scene.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/team/team_select_info_dependency.h"

// The team screen of the rhythm dungeon. That mode has no battle, so no screen leads here and the start only checks the party.
class RhythmDungeonTeamSelectInit : public TeamSelectInfoDependency {
public:
    ContentsType partyType = ContentsType::Rhythm;
    Link<Button> BackSceneBtn, GameStartBtn;
    Link<Toggle> skipToogle; // without effect
    Link<ResourceReward> goldReward, lvMetReward;
    FIELDS_OF(TeamSelectInfoDependency, partyType, BackSceneBtn, GameStartBtn, skipToogle, goldReward, lvMetReward)

    void InGameStart()
    {
        // A double hero is only logged. Nothing is sent or changed in either case.
        if (HoldsHeroTwice(Slots()))
            Log::Info("중복된 유닛이 존재합니다.");
    }

protected:
    // The party is filled before Start, which draws it through UpdatePartyUI.
    void Created() override { FillDungeonPartyInfo(BMUserInfo::GetPartyInfo(partyType), partyType); }

    void Start() override
    {
        // The dungeon must have been selected in the player's state beforehand. The rewards below
        // are read from this data.
        dungeonData = BMContents::RequireDungeonData(BMUserInfo::State().SelectDungeon);
        BMUserInfo::SetContents(dungeonData->ModeType(), dungeonData->DungeonID());
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();
        GameStartBtn->OnPress().Subscribe(this, [this] { InGameStart(); });

        ShowReward(goldReward, ResourceType::Gold);
        ShowReward(lvMetReward, ResourceType::LvUpMet);
        UpdatePartyUI();
        // Connected before the list is filled, so the cards are live as soon as they appear.
        miniProfileScrollView->OnItemSelect().Subscribe(this,
                                                        [this](Link<UnitProfile> card) { OnClickChangeUnit(card->info->UID); });
        miniProfileScrollView->SetItemList(BMUserInfo::GetUnitList());
        ShowFront1DetailUnit();
    }

private:
    void ShowReward(Link<ResourceReward> cell, ResourceType type) const
    {
        // Takes the dungeon's fixed reward of this type. If there is none, the cell is not
        // initialised and stays as the template has it.
        if (const auto reward = FindBy(dungeonData->FixedReward(), &BRDungeonFixedRewardData::resource_type1, ToInt(type)))
            cell->Init(reward->ToBRResourceInfo());
    }
};
COMPONENT(RhythmDungeonTeamSelectInit)
