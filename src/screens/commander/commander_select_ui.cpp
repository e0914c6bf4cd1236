#include "account/firebase_message.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_commander_info.h"
#include "base/records/heroes/br_commander_skill_info.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/commanders.h"
#include "data/rules/commanders/commanders.h"
#include "engine/core/text_id.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "framework/pagers/tiny_navigation_ui.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/profile.h"
#include "net/protocol/game/profile.h"
#include "net/session/request_guard.h"
#include "screens/commander/commander_panel.h"
#include "screens/commander/commander_skill_desc.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/small/quick_presses.h"

// Pages through all commanders, owned or not.
class CommanderSelectUI : public CommanderPanel {
public:
    Link<Button> prevButton, nextButton, moveDetailBtn;
    Link<Button> buyBtn; // an aid for testers, which the live service hides with its price
    Link<SceneObject> gold;
    Link<BCTMPro> commanderName, commanderLevel;
    Link<SceneObject> commanderWait; // he is not owned
    Link<SceneObject> way;           // tells how commanders are won
    Link<CommanderSkillDesc> activeSkill;
    Link<TinyNavigationUI> dots;
    FIELDS_OF(CommanderPanel, prevButton, nextButton, moveDetailBtn, buyBtn, gold, commanderName, commanderLevel, commanderWait,
              way, activeSkill, dots)

protected:
    void Created() override { ShowOnlyIn(CommanderSceneState::COMMANDER_SELECT); }
    void Start() override;

private:
    void Page(std::ptrdiff_t step);
    void UpdateUI();
    void ShowActiveSkill(const BRCommanderInfo& commander);
    void GrantForTest();
    std::int32_t CommanderID() const { return commanders[cursor]->CommanderID; }

    std::vector<Ref<const CommanderInfo>> commanders;
    std::ptrdiff_t cursor = 0;
    RequestGuard granting;
};
COMPONENT(CommanderSelectUI)

void CommanderSelectUI::Start()
{
    commanders = BMCommander::GetCommanderList();
    if (commanders.empty())
        return;
    QuickPresses(*prevButton).Subscribe(this, [this] { Page(-1); });
    QuickPresses(*nextButton).Subscribe(this, [this] { Page(1); });
    moveDetailBtn->OnPress().Subscribe(this, [this] { dependencyScript->SelectCommanderDetail(CommanderID()); });
    buyBtn->OnPress().Subscribe(this, [this] { GrantForTest(); });
    dots->Init(CountOf(commanders));
    Page(0);
    KeepDrawn(this, [this] { UpdateUI(); });
}

void CommanderSelectUI::Page(std::ptrdiff_t step)
{
    cursor = (cursor + step + std::ssize(commanders)) % std::ssize(commanders);
    dots->UpdateUI(static_cast<std::int32_t>(cursor));
    ShowPainting(CommanderID());
    UpdateUI();
}

void CommanderSelectUI::UpdateUI()
{
    const auto owned = BMUserInfo::GetCommander(CommanderID());
    commanderName->SetStringID(commanders[cursor]->NameID);
    if (owned)
        commanderLevel->SetText(owned->Level);
    ShowPart(commanderLevel, bool(owned));
    ShowPart(moveDetailBtn, bool(owned));
    commanderWait->Show(!owned);
    ShowActiveSkill(owned ? *owned : BRCommanderInfo{.ID = CommanderID()});

    const bool isOffered = !owned && !BMFirebaseMessage::IsReal();
    ShowPart(buyBtn, isOffered);
    gold->Show(isOffered);
    way->Show(!owned && !isOffered);
}

void CommanderSelectUI::ShowActiveSkill(const BRCommanderInfo& commander)
{
    constexpr auto Active = ECOMMANDER_SKILL_INDEX::ACTIVE_SKILL;
    const auto skill = BMCommander::GetCommanderSkillGroupInfo(commander).Get(Active);
    ShowPart(activeSkill, bool(skill));
    if (skill)
        activeSkill->UpdateUI(Active, *skill, Ref<BRCommanderSkillInfo>::Of({commander.ID, ToInt(Active), skill->ID}));
}

void CommanderSelectUI::GrantForTest()
{
    const auto granted = [this] {
        UpdateUI();
        BMPopupBox::ShowMessage(BMString::GetString("commander.bought"_text));
    };
    granting.Send(
        this,
        [&] {
            const auto commander = Ref<BRResourceInfo>::Make();
            commander->Type1 = ToInt(ResourceType::Commander);
            commander->Type2 = CommanderID();
            commander->Value1 = 1;
            GameServer::CheatGetResourceReq({commander});
        },
        GameServer::OnCheatGetResourceAck(), granted);
}
