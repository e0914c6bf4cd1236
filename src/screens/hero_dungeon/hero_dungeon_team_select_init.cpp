/*
 * Adds the rules of a hero's own dungeon to the team screen: a ticket to start, heroes who bring
 * bonuses and, with heroAutoJoin, the dungeon's hero as a fixed member. Created, Start and
 * UpdatePartyUI run the base class first and then add their part, and the hero is put into the
 * party in Created, before Start draws the rest. MayStart checks the ticket and the party, and
 * SendStart passes on the changed slots. The bonus cards share one view, and currentViewUnitID
 * remembers whose bonuses it shows.
 */
#include "base/colors.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/assets/asset.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/battles/hero_dungeons.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/modes/special_modes.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/dungeons.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/team/team_launch_scene.h"

namespace {

constexpr std::int32_t Nobody = -1;
constexpr std::int32_t GroupsInAnAtlas = 2;

Ref<BRResourceInfo> Ticket()
{
    return Ref<BRResourceInfo>::Make(ResourceType::HeroDungeonTicket, -1, -1, 1);
}

} // namespace

// The team screen of a hero's own dungeon.
class HeroDungeonTeamSelectInit : public TeamLaunchScene {
public:
    Link<BCTMPro> stageName, strClearCnt;
    Link<Label> startText;
    Link<ResourceReward> ticketCompareReward;
    Link<Image> backImage;
    Link<UnitProfile> unitBonusBuff; // the first favoured hero; copies show the others
    Link<SceneObject> unitBonusBuffRoot, viewBonusSkillView;
    std::vector<Link<BCTMPro>> viewBonusSkillBox; // each in a parent of its own
    bool heroAutoJoin = false;                    // the dungeon's hero joins, and stays
    FIELDS_OF(TeamLaunchScene, stageName, strClearCnt, startText, ticketCompareReward, backImage, unitBonusBuff,
              unitBonusBuffRoot, viewBonusSkillView, viewBonusSkillBox, heroAutoJoin)

    // Shows what a hero gives the party here. The same hero again hides it.
    void UpdateBonusSkill(std::int32_t unitID)
    {
        currentViewUnitID = currentViewUnitID == unitID ? Nobody : unitID;
        viewBonusSkillView->Show(currentViewUnitID != Nobody);
        const auto bonuses = BMContents::GetUnitIDHerodungeonBuff(dungeonData->DungeonID(), currentViewUnitID);
        for (std::size_t i = 0; i < viewBonusSkillBox.size(); ++i) {
            // The parent is switched, so that whatever surrounds the text goes with it. With two
            // bonuses and three boxes the third is hidden, and bonuses beyond the last box aren't
            // shown.
            viewBonusSkillBox[i]->Object()->Parent()->Show(i < bonuses.size());
            if (i < bonuses.size())
                viewBonusSkillBox[i]->SetStringID(bonuses[i]->unitCondition);
        }
    }

    void SetGroupBackground(std::int32_t group)
    {
        // Two groups share an atlas, and atlases count from 1. Groups 2 and 3 both give scbg2,
        // with the sprites GroupBack2 and GroupBack3.
        BMAsset::LoadSprite("spritepacker/background/scriptbg", fmt::format("scbg{}", group / GroupsInAnAtlas + 1),
                            fmt::format("GroupBack{}", group), backImage);
    }

protected:
    void Created() override
    {
        TeamLaunchScene::Created();
        const auto hero = BMUserInfo::GetUnitInfoFromID(dungeonData->UnitID);
        // If the player doesn't have the hero, the lookup yields nothing and the saved party stays
        // as it is.
        if (heroAutoJoin && hero && SavedPartyMakesWay())
            PutFirst(*hero);
        // This is called even if nobody was moved, since the saved party may already hold the
        // hero.
        FixHeroOnceHeStands();
    }

    void Start() override
    {
        TeamLaunchScene::Start();
        stageName->SetStringID(dungeonData->subtitleID);
        ticketCompareReward->Init(Ticket());
        KeepDrawn(this, [this] { ShowPlaysLeft(); });
        ShowBonusHeroes();
        SetGroupBackground(BMUnit::GetUnitGroup(dungeonData->UnitID));
    }

    void UpdatePartyUI() override
    {
        TeamLaunchScene::UpdatePartyUI();
        FixHeroOnceHeStands();
    }

    bool MayStart() override
    {
        // The ticket comes first, so a player without one is dealt with here before the party is
        // judged.
        if (!BMPopupBox::HasOrOffer(*Ticket(), BMError::NotEnoughHeroDungeonJoinCost))
            return false;
        std::vector<std::int32_t> party;
        // Slots hold the UIDs of the player's heroes, while the check wants hero ids. A slot whose
        // UID finds no hero is left out.
        for (const auto& slot : Slots())
            if (const auto hero = BMUserInfo::GetUnitInfo(slot->UnitUID))
                party.push_back(hero->ID);
        if (BMUserInfo::CheckHerodungeonOpen(dungeonData->DungeonID(), party).open)
            return true;
        BMPopupBox::ShowClientError(BMError::Error_EnoughHeroDungeonJoinUnit);
        return false;
    }

    bool CountsBaseHeroes() const override { return true; }

    void SendStart(const PartySlots& changed) override { GameServer::HeroDungeonStartReq(dungeonData->DungeonID(), changed); }

    SceneType BattleScene() const override { return SceneType::EHeroDungeonPlay; }

private:
    // One that holds the dungeon's hero, or a gap, stays as it is.
    bool SavedPartyMakesWay() const
    {
        // A slot whose UID finds no hero counts as a gap. A party without any slots passes, as
        // all_of holds for an empty range.
        return std::ranges::all_of(BMUserInfo::GetPartyInfo(partyType), [this](const auto& slot) {
            const auto hero = BMUserInfo::GetUnitInfo(slot->UnitUID);
            return hero && hero->ID != dungeonData->UnitID;
        });
    }

    // The others move down by one, with their skill switches, until a free position takes the last.
    void PutFirst(const BRUnitInfo& hero)
    {
        // A hero in limitUnit goes through OnChangeUnit instead, and the shifting below is not
        // done.
        if (limitUnit.Contains(hero.ID))
            return OnChangeUnit(hero.UID);
        std::int64_t uid = hero.UID;
        std::int32_t switches = 0;
        // The pair uid and switches carries the hero still to be placed. With A and B in the first
        // two positions and the third free, the new hero takes the first, A the second and B the
        // third. What is then carried is NoHeroUID, so the remaining positions are skipped. Limit
        // slots are passed over, and if no position is free, the last hero carried drops out.
        for (const auto& [position, cell] : partyInfo) {
            if (uid == NoHeroUID || GetLimitSlotUnit(position))
                continue;
            const auto displaced = cell->Value().Clone();
            SetUnit(*cell, std::exchange(uid, displaced->UnitUID), std::exchange(switches, displaced->SkillOnOff));
        }
    }

    // A fixed hero can't be placed either, so fixing an absent one would bar his own dungeon.
    void FixHeroOnceHeStands()
    {
        // The order of the tests matters. The flag is set only after the hero has been found in
        // the party, so a call that comes too early leaves the fixing to a later one. It is set
        // before AddFixedUnit runs, so the hero isn't fixed twice even if that call leads back
        // here.
        if (heroAutoJoin && CheckDulpicateParty(dungeonData->UnitID) && !std::exchange(isHeroFixed, true))
            AddFixedUnit(dungeonData->UnitID);
    }

    void ShowPlaysLeft()
    {
        const bool isDone = BMUserInfo::CheckClearHeroDungeonToday(dungeonData->DungeonID());
        const Color color = isDone ? BromExtentions::red_br : BromExtentions::white;
        // There is one play a day, so the numbers are 0 and 1 after today's clear, and 1 and 1
        // before it.
        strClearCnt->SetText(isDone ? 0 : 1, 1);
        strClearCnt->SetColor(color);
        startText->SetColor(color);
    }

    void ShowBonusHeroes()
    {
        const auto heroes = BMContents::GetUnitIDHerodungeonBuff(dungeonData->DungeonID());
        viewBonusSkillView->Show(false);
        unitBonusBuffRoot->Show(!heroes.empty());
        // The template is itself the first card, so three heroes need two copies. They are all
        // made before any card is filled or gets a handler. Without heroes the root is hidden and
        // the template stays unfilled.
        std::vector cards{unitBonusBuff};
        while (cards.size() < heroes.size())
            cards.push_back(unitBonusBuff->Object()->Copy(unitBonusBuffRoot)->Get<UnitProfile>());
        for (std::size_t i = 0; i < heroes.size(); ++i) {
            cards[i]->InitItemID(heroes[i]);
            // The id is captured by value, because heroes is a local that is gone by the time of a
            // press.
            cards[i]->Object()->Get<Button>()->OnPress().Subscribe(this, [this, id = heroes[i]] { UpdateBonusSkill(id); });
        }
    }

    std::int32_t currentViewUnitID = Nobody;
    bool isHeroFixed = false;
};
COMPONENT(HeroDungeonTeamSelectInit)
