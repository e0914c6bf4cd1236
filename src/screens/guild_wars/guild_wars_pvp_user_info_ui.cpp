/*
 * Shows one of a member's two defence teams and starts the attack on it. Init keeps the slot
 * record, works out the team's state once and passes it on to the steps that paint the status and
 * the attacker. A press on the attack button works the state out again and goes through the
 * checks. If they pass, the target is written into the shared war state and the scene for setting
 * up the attacking team is loaded.
 */
#include "screens/guild_wars/guild_wars_pvp_user_info_ui.h"

#include "base/enums/rewards/resource_type.h"
#include "base/enums/scene_type.h"
#include "base/record_lists.h"
#include "base/records/guild/br_guild_wars_play.h"
#include "base/records/guild/br_guild_wars_pvp_index.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild_wars.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/numbers.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/element_holders.h"
#include "framework/popup_args/guild_wars.h"
#include "framework/popups/error_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "screens/guild_wars/guild_wars_sides.h"
#include "widgets/buttons/amber_button.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/heroes/unit_profile.h"

COMPONENT(GuildWarsPvpUserInfoUI)

namespace {

using enum GuildWarsIndexType;

constexpr std::int32_t StandsText = 33231, FallenText = 33233; // of the player's guild
constexpr std::int32_t UnderAttackText = 33216, BeatenText = 33215;
constexpr std::int32_t LostToText = 33235, WonByText = 33213;

// The states are told from the defenders' side: Attack_Lose marks a beaten team, while Attack_Win
// leaves the team as open to attack as Attack_Possible does.
bool IsOpen(GuildWarsIndexType state)
{
    return state == Attack_Possible || state == Attack_Win;
}

} // namespace

void GuildWarsPvpUserInfoUI::Start()
{
    attackBtn->OnPress().Subscribe(this, [this] { Attack(); });
}

void GuildWarsPvpUserInfoUI::Init(const PBGuildWarsPvpInfo& defence)
{
    pvpIndex = defence.pvpIndex;
    const GuildWarsIndexType state = StateOfParty();
    const bool isOwn = GuildWarsSides::IsOwn(pvpIndex->GuildUID);
    const Color color = state == Attack_Lose ? Color::White() : GuildWarsSides::ColorOf(pvpIndex->GuildUID);
    // Objects in the list that have no Graphic are passed over.
    for (const auto& object : colorSetObjs)
        if (const auto graphic = object->Get<Graphic>())
            graphic->SetColor(color);
    ShowHeroes(defence);
    ShowState(state, isOwn);
    attackerObj->Show(state == Attack_Lose);
    // The attacker's fields are filled only for a beaten team. In the other states the block is
    // hidden, so old contents do not matter.
    if (state == Attack_Lose)
        ShowAttacker(isOwn);
}

GuildWarsIndexType GuildWarsPvpUserInfoUI::StateOfParty() const
{
    return BMContents::GetGuildWarsPvpIndexType(*pvpIndex, partyType);
}

void GuildWarsPvpUserInfoUI::ShowHeroes(const PBGuildWarsPvpInfo& defence)
{
    // The popup's data covers both defence teams, so only the entries whose slot type is this
    // panel's partyType are taken.
    const auto slots = Filtered(defence.partyInfo, [this](const BRPartyInfo& slot) { return slot.SlotType == ToInt(partyType); });
    double power = 0;
    // The loop runs to the longer of the two lists. With 5 pictures and 3 heroes the last 2
    // pictures are hidden, and with 3 pictures and 5 heroes all 5 still count towards the power.
    // An entry whose hero is not found hides its picture and adds nothing.
    for (std::size_t i = 0; i < std::max(slots.size(), profileList.size()); ++i) {
        const auto hero = i < slots.size() ? FindBy(defence.unitInfo, &BRUnitInfo::UID, slots[i]->UnitUID) : nullptr;
        if (i < profileList.size()) {
            profileList[i]->Object()->Show(bool(hero));
            if (hero)
                profileList[i]->Init(hero);
        }
        if (hero)
            power += BMUnit::GetTotalPower(hero);
    }
    // The fraction is cut from the sum, not from each hero, so powers of 10.6 and 10.6 show 21
    // instead of 20.
    totalPowerText->SetText(Truncate(power));
}

void GuildWarsPvpUserInfoUI::ShowState(GuildWarsIndexType state, bool isOwn)
{
    attackBtn->Object()->Show(!isOwn && IsOpen(state));
    // The next step is the first team, as long as it can be attacked.
    constexpr PartyType First = PartyType::GuildWarsDefense1;
    // For the second team the mark depends on the first: while that one is in Attack_Possible or
    // Attack_Win the value is false, and once it is under attack or beaten it is true.
    ShowNext(attackBtn, partyType == First || !IsOpen(BMContents::GetGuildWarsPvpIndexType(*pvpIndex, First)));
    // For an opponent's team the status and the attack button take turns: an open team has the
    // button, any other the status. The player's own guild has the status in every state.
    partyStatus->Show(isOwn || !IsOpen(state));
    if (isOwn && state != NONE)
        partyStatusText->SetStringID(state == Attack_Lose ? FallenText : StandsText);
    else if (state == Attack_Proceeding || state == Attack_Lose)
        partyStatusText->SetStringID(state == Attack_Lose ? BeatenText : UnderAttackText);
}

void GuildWarsPvpUserInfoUI::ShowAttacker(bool isOwn)
{
    // The slot keeps the attackers of its two teams in separate fields, so every value below must
    // be picked by the same flag, or the portrait and the name could belong to different players.
    const bool isFirst = partyType == PartyType::GuildWarsDefense1;
    const std::int32_t skinID = isFirst ? pvpIndex->DefenseParty1AttackSkinID : pvpIndex->DefenseParty2AttackSkinID;
    attackerProfile->SetIconType(ToInt(ResourceType::Profile),
                                 isFirst ? pvpIndex->DefenseParty1AttackProfile : pvpIndex->DefenseParty2AttackProfile,
                                 BMUnit::GetSkinIndexBySkinID(skinID));
    attackerNickName->SetText(isFirst ? pvpIndex->DefenseParty1AttackNickName : pvpIndex->DefenseParty2AttackNickName);
    attackResultText->SetStringID(isOwn ? LostToText : WonByText, GuildWarsSides::ColorOf(pvpIndex->GuildUID));
    // The frame follows the attacker's side, which is the opposite of the slot's: image1 for an
    // attack by the player's guild, image2 for one by the opponents.
    profileFrame->image1->Object()->Show(!isOwn);
    profileFrame->image2->Object()->Show(isOwn);
}

// Another slot may have been fetched meanwhile, so the target is named anew.
void GuildWarsPvpUserInfoUI::Attack()
{
    // The order of the checks decides which message appears. A team that is under attack or beaten
    // is reported first, then used-up battles, then a season that is not at war.
    const GuildWarsIndexType state = StateOfParty();
    if (state == Attack_Proceeding)
        return BMPopupBox::ShowClientError(BMError::Error_GuildWarsPvpProceeding);
    if (state == Attack_Lose)
        return BMPopupBox::ShowClientError(BMError::Error_GuildWarsPvpCleared);
    // No message is needed here, since ShowState hides the button for these cases.
    if (state == NONE || GuildWarsSides::IsOwn(pvpIndex->GuildUID))
        return;
    if (BMUserInfo::State().guildWarsPlay->PvpPlayCount >= BRGuildWarsPlay::MostPvpPlays)
        return BMPopupBox::ShowClientError(BMError::Error_GuildWarsPvpPlayCountOver);
    if (BMUserInfo::GetGuildWarsSeasonStatus() != GuildWarsSeasonType::War)
        return BMPopupBox::ShowClientError(BMError::Error_GuildWarsCurrentIsNotWarSeason);

    // The scene argument carries only the contents type and the dungeon. The slot and the team
    // travel through the war state, so they have to be set before the scene is loaded.
    GuildWarsInfo& war = *BMUserInfo::State().guildWars;
    war.selectIndex = pvpIndex->Index;
    war.matchPartyType = ToInt(partyType);
    BMScene::LoadScene(Ref<SAStage>::Make(SceneType::EGuildWarsAttackTeamSetting, ContentsType::GuildWarsPvp,
                                          BMContents::GetGuildWarsPvpDungeonID()));
}
