#include "base/records/heroes/br_commander_info.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/commanders/bgm.h"
#include "data/rules/commanders/commander_checks.h"
#include "data/rules/commanders/sprites.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/commander.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/text/bctm_pro.h"
#include "screens/commander/commander_tab.h"

namespace {

constexpr std::int32_t NoMusicText = 374;

} // namespace

// The page of the music that a commander plays.
class CommanderDetailBGMInfoUI : public CommanderTab {
public:
    Link<Button> bgmBtn; // the selected music, which a press raises
    Link<Button> btnManage;
    Link<SceneObject> iconPlus, strBgmDesc; // while none is selected
    Link<Image> iconMusic;
    Link<Label> strBgmTitle, strLearnEffect, strBgmEffect;
    FIELDS_OF(CommanderTab, bgmBtn, btnManage, iconPlus, strBgmDesc, iconMusic, strBgmTitle, strLearnEffect, strBgmEffect)

protected:
    void Start() override;
    void Draw(const BRCommanderInfo& commander) override;

private:
    void OpenList();
    void OpenGradeUp();
};
COMPONENT(CommanderDetailBGMInfoUI)

void CommanderDetailBGMInfoUI::Start()
{
    btnManage->OnPress().Subscribe(this, [this] { OpenList(); });
    bgmBtn->OnPress().Subscribe(this, [this] { OpenGradeUp(); });
}

void CommanderDetailBGMInfoUI::Draw(const BRCommanderInfo& commander)
{
    const auto music = BMCommander::GetBGMInfo(commander.SelectBGMSkillID);
    if (music)
        BMCommander::SetBgmIconSprite(music->BgmID, iconMusic);
    iconMusic->Object()->Show(bool(music));
    iconPlus->Show(!music);
    strBgmDesc->Show(!music);
    bgmBtn->SetUsable(bool(music));
    strBgmTitle->SetText(BMString::GetString(music ? music->BgmName : NoMusicText));

    const bool hasEffects = bool(BMCommander::GetBgmLearnInfo(music));
    strLearnEffect->SetText(hasEffects ? BMCommander::GetBgmLearnEffectDesc(*music) : "");
    strBgmEffect->SetText(hasEffects ? BMCommander::GetBgmPassiveSkillDesc(*music) : "");
}

void CommanderDetailBGMInfoUI::OpenList()
{
    const auto list = Ref<PBBgmList>::Make();
    list->commanderID = Commander()->ID;
    BMPopupBox::ShowPopupBox(list);
}

void CommanderDetailBGMInfoUI::OpenGradeUp()
{
    const auto step = Ref<PBBgmEnhance>::Make();
    step->commanderInfo = Commander();
    step->bgmInfo = BMCommander::GetBGMInfo(step->commanderInfo->SelectBGMSkillID);
    if (const CommanderCheck check = BMCommander::CheckGradeUpBgm(*step->commanderInfo, step->bgmInfo); !check)
        return BMPopupBox::ShowClientError(check.error);
    BMPopupBox::ShowPopupBox(step);
}
