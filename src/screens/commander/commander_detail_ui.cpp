#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "screens/commander/commander_panel.h"
#include "screens/commander/commander_tab.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

ENUM(ECommanderTab, EInfo = 0, EPassive = 1, EBGM = 2)

namespace {

constexpr double TabSeconds = 0.1;
constexpr float TabRise = 10;

void SlideIn(Link<SceneObject> page)
{
    const auto group = page->GetOrAdd<CanvasGroup>();
    group->SetAlpha(0);
    Tweens::Fade(group, 1, TabSeconds);
    page->transform.SetAnchoredPosition({0, -TabRise});
    Tweens::MoveY(page, 0, TabSeconds);
}

} // namespace

// One owned commander, with a page each for level, passive skills and music. The pages rest at their anchors.
class CommanderDetailUI : public CommanderPanel {
public:
    Link<CommanderTab> infoBox, passiveBox, bgmBox;
    Link<Button> tabInfoBtn, tabPassiveBtn, tabBGMBtn;
    FIELDS_OF(CommanderPanel, infoBox, passiveBox, bgmBox, tabInfoBtn, tabPassiveBtn, tabBGMBtn)

protected:
    void Created() override { ShowOnlyIn(CommanderSceneState::COMMANDER_MANAGE); }
    void Start() override;

private:
    struct Tab {
        ECommanderTab kind;
        Link<Button> button;
        Link<CommanderTab> page;
    };

    std::array<Tab, 3> Tabs() const;
    void ShowCommander(std::int32_t id);
    void ShowTab(ECommanderTab selected);

    Reactive<ECommanderTab> selectTab{ECommanderTab::EInfo};
    std::int32_t commanderID = -1;
};
COMPONENT(CommanderDetailUI)

std::array<CommanderDetailUI::Tab, 3> CommanderDetailUI::Tabs() const
{
    using enum ECommanderTab;
    return {{{EInfo, tabInfoBtn, infoBox}, {EPassive, tabPassiveBtn, passiveBox}, {EBGM, tabBGMBtn, bgmBox}}};
}

void CommanderDetailUI::Start()
{
    selectTab.Subscribe(this, [this](ECommanderTab selected) { ShowTab(selected); });
    dependencyScript->OnSelectCommander().Subscribe(this, [this](std::int32_t id) { ShowCommander(id); });
    for (const Tab& tab : Tabs())
        tab.button->OnPress().Subscribe(this, [this, kind = tab.kind] { selectTab.Set(kind); });
}

void CommanderDetailUI::ShowCommander(std::int32_t id)
{
    if (std::exchange(commanderID, id) != id)
        ShowPainting(id);
    for (const Tab& tab : Tabs())
        tab.page->UpdateUI(id);
}

void CommanderDetailUI::ShowTab(ECommanderTab selected)
{
    for (const Tab& tab : Tabs()) {
        tab.button->SetUsable(tab.kind != selected);
        tab.page->Object()->Show(tab.kind == selected);
        tab.page->UpdateUI(commanderID);
        if (tab.kind == selected)
            SlideIn(tab.page->Object());
    }
}
