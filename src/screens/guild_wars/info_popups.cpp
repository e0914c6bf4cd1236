/*
 * Holds two popups of the guild war: one for the boss, with the damage rankings of both guilds and
 * the way into the battle, and one for a single member and his two defence teams. Each stores its
 * argument in InitPopupbox and reads it in Start, so the argument has to be there first. The boss
 * popup also reads the stored match and the battles played, while the member popup passes its
 * whole argument on to two team panels.
 */
#include "base/enums/rewards/resource_type.h"
#include "base/enums/scene_type.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "base/records/guild/br_guild_wars_play.h"
#include "base/records/guild/br_guild_wars_pvp_index.h"
#include "base/records/guild/br_guild_wars_user_pve_rank.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/guild_wars.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "screens/guild_wars/guild_wars_boss.h"
#include "screens/guild_wars/guild_wars_match_user_profile.h"
#include "screens/guild_wars/guild_wars_pve_point_ui.h"
#include "screens/guild_wars/guild_wars_pvp_user_info_ui.h"
#include "screens/guild_wars/guild_wars_sides.h"
#include "screens/guild_wars/rows_or_note.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/dungeons/boss_skill_info_ui.h"

// A member of either guild, by his damage to the boss.
class GuildWarsPveDealTop5ScrollViewItem : public Component {
public:
    Link<BCTMPro> rankIndex, userLevel, dealText;
    Link<Label> nickName;
    Link<SceneObject> back; // the stripe of every other row
    Link<ResourceIconHelper> profile;
    FIELDS_OF(Component, rankIndex, userLevel, dealText, nickName, back, profile)

    void Init(const Ref<BRGuildWarsUserPveRank>& entry, std::int32_t index)
    {
        rankIndex->SetText(entry->Rank);
        userLevel->SetText(entry->UserRank);
        dealText->SetText(entry->AccumulateDamage);
        nickName->SetText(entry->NickName);
        // The index counts from 0, so the first, third and fifth rows have the stripe.
        back->Show(index % 2 == 0);
        profile->SetIconType(ToInt(ResourceType::Profile), entry->UserRepresentProfile,
                             BMUnit::GetSkinIndexBySkinID(entry->UserSkinID));

        const Color color = GuildWarsSides::RankColorOf(entry->GuildUID, entry->AccountID, entry->Rank);
        // The name is a Label and the other three are BCTMPro, so it cannot join this list and
        // gets its colour separately.
        for (const auto& label : {rankIndex, userLevel, dealText})
            label->SetColor(color);
        nickName->SetColor(color);
    }
};
COMPONENT(GuildWarsPveDealTop5ScrollViewItem)

class GuildWarsPveDealTop5ScrollView : public RowScrollView<GuildWarsPveDealTop5ScrollViewItem, Ref<BRGuildWarsUserPveRank>> {};
COMPONENT(GuildWarsPveDealTop5ScrollView)

// The boss of the war, who has dealt most to it, and the way into the battle.
class PopupboxGuildWarsPveInfo : public PopupBoxBase {
public:
    Link<BossSkillInfoUI> skillUI;
    Link<BCTMPro> joinCount;
    Link<Button> startBtn, closeBtn;
    Link<GuildWarsPveDealTop5ScrollView> team1ScrollView, team2ScrollView;
    Link<GuildWarsPvePointUI> pvePointUI;
    Link<SceneObject> team1EmptyObj, team2EmptyObj;
    FIELDS_OF(PopupBoxBase, skillUI, joinCount, startBtn, closeBtn, team1ScrollView, team2ScrollView, pvePointUI, team1EmptyObj,
              team2EmptyObj)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildWarsPveInfo>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        startBtn->OnPress().Subscribe(this, Fight);
        // The first value is 1 once the boss has been fought and 0 before that, and the second is
        // a fixed 1.
        joinCount->SetText(std::int32_t(HasFought()), 1);
        skillUI->Init(GuildWarsBoss::DungeonID());
        // A guild without a match record leaves the damage panel as the layout has it.
        if (const auto& match = BMUserInfo::State().GuildInfo->GuildWarsMatch)
            pvePointUI->Init(*match);

        // In a war against the own mirror its lines carry the own guild's uid.
        for (const auto& entry : arg->matchGuildRank)
            if (GuildWarsSides::IsOwn(entry->GuildUID))
                entry->GuildUID = BMUserInfo::State().guildWars->matchGuild->UID;
        ShowRowsOr(team1EmptyObj, team1ScrollView, arg->myGuildRank);
        // This has to come after the loop above. Rows choose their colour by the guild's uid, so
        // an own uid left in the opponents' list would give those rows the shades of the player's
        // side.
        ShowRowsOr(team2EmptyObj, team2ScrollView, arg->matchGuildRank);
    }

private:
    // Read from the player state at each call, so the label and the later press on the start
    // button each go by the count of their own moment.
    static bool HasFought() { return BMUserInfo::State().guildWarsPlay->PvePlayCount > 0; }

    static void Fight()
    {
        // A boss battle already fought is reported before a season that is not at war, so a player
        // to whom both apply sees only the first message.
        if (HasFought())
            return BMPopupBox::ShowClientError(BMError::Error_GuildwarsPvePlayed);
        if (BMUserInfo::GetGuildWarsSeasonStatus() != GuildWarsSeasonType::War)
            return BMPopupBox::ShowClientError(BMError::Error_GuildWarsCurrentIsNotWarSeason);
        // Without a dungeon there is nothing to load, and the press ends here with no message.
        if (GuildWarsBoss::DungeonID() == GuildWarsBoss::NoDungeon)
            return;
        BMScene::LoadScene(
            Ref<SAStage>::Make(SceneType::EGuildWarsAttackTeamSetting, ContentsType::GuildWarsPve, GuildWarsBoss::DungeonID()));
    }

    Ref<PBGuildWarsPveInfo> arg;
};
COMPONENT(PopupboxGuildWarsPveInfo)

// A member of either guild with his two defence teams.
class PopupboxGuildWarsPvpInfo : public PopupBoxBase {
public:
    Link<GuildWarsMatchUserProfile> profile;
    Link<GuildWarsPvpUserInfoUI> team1, team2;
    Link<Button> closeBtn;
    std::vector<Link<BCTMPro>> colorSetList; // take the colour of the side
    FIELDS_OF(PopupBoxBase, profile, team1, team2, closeBtn, colorSetList)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildWarsPvpInfo>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        profile->Init(arg->pvpIndex);
        // Both panels receive the same argument, and each picks its heroes and its state by its
        // own partyType. The layout must give them different values, or the same team would show
        // twice.
        team1->Init(*arg);
        team2->Init(*arg);
        // These labels keep the colour of the member's side throughout, whereas the team panels
        // turn white when their team is beaten.
        for (const auto& label : colorSetList)
            label->SetColor(GuildWarsSides::ColorOf(arg->pvpIndex->GuildUID));
    }

private:
    Ref<PBGuildWarsPvpInfo> arg;
};
COMPONENT(PopupboxGuildWarsPvpInfo)
