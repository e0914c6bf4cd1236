#pragma once

#include "base/enums/modes/guild_wars_index_type.h"
#include "base/enums/modes/party_type.h"
#include "engine/core/color.h"
#include "engine/scene/component.h"

class BCTMPro;
class Button;
class Label;
class Pair2ImageUI;
class ResourceIconHelper;
class UnitProfile;
struct BRGuildWarsPvpIndex;
struct PBGuildWarsPvpInfo;

// One of a member's two defence teams: its heroes, how it stands, and the attack on it. Template: "popupbox:WarsDefence".
class GuildWarsPvpUserInfoUI : public Component {
public:
    PartyType partyType = PartyType::GuildWarsDefense1;
    std::vector<Link<SceneObject>> colorSetObjs; // take the colour of the side; white once the team is beaten
    std::vector<Link<UnitProfile>> profileList;
    Link<Button> attackBtn;
    Link<SceneObject> partyStatus;
    Link<BCTMPro> partyStatusText, totalPowerText;
    Link<SceneObject> attackerObj; // who beat it
    Link<ResourceIconHelper> attackerProfile;
    Link<Label> attackerNickName;
    Link<BCTMPro> attackResultText;
    Link<Pair2ImageUI> profileFrame;
    FIELDS_OF(Component, partyType, colorSetObjs, profileList, attackBtn, partyStatus, partyStatusText, totalPowerText,
              attackerObj, attackerProfile, attackerNickName, attackResultText, profileFrame)

    void Init(const PBGuildWarsPvpInfo& defence);

protected:
    void Start() override;

private:
    GuildWarsIndexType StateOfParty() const;
    void ShowHeroes(const PBGuildWarsPvpInfo& defence);
    void ShowState(GuildWarsIndexType state, bool isOwn);
    void ShowAttacker(bool isOwn);
    void Attack();

    Ref<BRGuildWarsPvpIndex> pvpIndex;
};
