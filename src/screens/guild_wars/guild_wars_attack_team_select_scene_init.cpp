#include "base/records/guild/br_guild_wars_unit.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/popups/error_popups.h"
#include "net/game_server/guild_wars.h"
#include "net/protocol/game/guild_wars.h"
#include "widgets/team/team_launch_scene.h"
#include "widgets/tooltips/information_tooltip_ui.h"

// The team that attacks a defence party of the other guild, or the boss of the war. Against players each hero fights once a war.
class GuildWarsAttackTeamSelectSceneInit : public TeamLaunchScene {
public:
    Link<InformationTooltipUI> tooltipUI;
    FIELDS_OF(TeamLaunchScene, tooltipUI)

protected:
    void Created() override
    {
        partyType = BMContents::RequireDungeonData(BMUserInfo::State().SelectDungeon)->ModeType();
        TeamLaunchScene::Created();
        if (HasUsedHero())
            FillDungeonPartyInfo({}, partyType);
    }

    void Start() override
    {
        tooltipUI->Object()->Show(IsPvp());
        TeamLaunchScene::Start();
    }

    void UpdatePartyUI() override
    {
        TeamLaunchScene::UpdatePartyUI();
        std::vector<std::int64_t> used;
        if (IsPvp())
            for (const auto& record : BMUserInfo::State().guildWarsUnit)
                if (const auto hero = BMUserInfo::GetUnitInfoFromID(record->UnitID))
                    used.push_back(hero->UID);
        miniProfileScrollView->SetBlock(std::move(used));
    }

    BMError CheckJoin(const BRUnitInfo& hero) const override
    {
        return IsUsed(hero) ? BMError::Error_GuildWarsAlreadyUsedUnit : BMError::None;
    }

    // The war, and with it the target, may have ended while the team was chosen.
    bool MayStart() override
    {
        const GuildWarsInfo& war = *BMUserInfo::State().guildWars;
        BMError refusal = HasUsedHero() ? BMError::Error_GuildWarsAlreadyUsedUnit : BMError::None;
        if (IsPvp() && !war.GetMatchUserPvpIndexInfo(war.selectIndex))
            refusal = BMError::Error_GuildWarsCurrentIsNotWarSeason;
        if (refusal != BMError::None)
            BMPopupBox::ShowClientError(refusal);
        return refusal == BMError::None;
    }

    Stream<std::int32_t> StartReply() const override
    {
        return IsPvp() ? GameServer::OnJoinGuildWarsPvpAck() : GameServer::OnJoinGuildWarsPveAck();
    }

    void SendStart(const PartySlots& changed) override
    {
        const GuildWarsInfo& war = *BMUserInfo::State().guildWars;
        if (IsPvp())
            GameServer::JoinGuildWarsPvpReq(changed, war.GetMatchUserAccountID(), war.matchPartyType);
        else
            GameServer::JoinGuildWarsPveReq(changed);
    }

    // An attack counts, however it ends.
    double RestBeforeStart() const override { return Pointer::RestSeconds; }
    SceneType BattleScene() const override { return IsPvp() ? SceneType::EGuildWarsPvpPlay : SceneType::EGuildWarsPvePlay; }

private:
    bool IsPvp() const { return partyType == ContentsType::GuildWarsPvp; }
    bool IsUsed(const BRUnitInfo& hero) const { return IsPvp() && BMUserInfo::IsGuildWarsUsedUnit(hero.ID); }

    bool HasUsedHero() const
    {
        return std::ranges::any_of(Slots(), [this](const auto& slot) {
            const auto hero = HeroOf(*slot);
            return hero && IsUsed(*hero);
        });
    }
};
COMPONENT(GuildWarsAttackTeamSelectSceneInit)
