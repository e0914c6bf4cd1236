#include "base/records/heroes/br_commander_bgm_skill_info.h"
#include "base/records/heroes/br_commander_info.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/commanders.h"
#include "data/rules/commanders/bgm.h"
#include "data/rules/commanders/sprites.h"
#include "engine/core/managed.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/commander.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/commanders.h"
#include "net/protocol/game/commanders.h"
#include "net/session/request_guard.h"

namespace {

constexpr std::int32_t NoMusic = -1;

struct BgmListEntry {
    Ref<const BGMInfo> bgmInfo;
    Ref<BRCommanderInfo> commander;
};

// A commander plays one piece at a time.
Managed<RequestGuard> selection;

} // namespace

// One grade of a piece of music: to learn, to play or to stop.
class BgmListItem : public Component {
public:
    Link<Image> icon;
    Link<Label> title, desc;
    Link<SceneObject> unlearn;
    Link<Button> playBtn, plusBtn, pauseBtn;
    FIELDS_OF(Component, icon, title, desc, unlearn, playBtn, plusBtn, pauseBtn)

    void Init(const BgmListEntry& entry);

protected:
    void Start() override;

private:
    void OpenLearning();
    void Select(std::int32_t id);

    std::int32_t commanderID = 0, bgmID = NoMusic;
};
COMPONENT(BgmListItem)

void BgmListItem::Init(const BgmListEntry& entry)
{
    commanderID = entry.commander->ID;
    bgmID = entry.bgmInfo->BgmID;
    Object()->name = fmt::format("Music{}", bgmID);
    BMCommander::SetBgmIconSprite(bgmID, icon);
    title->SetText(BMString::GetString(entry.bgmInfo->BgmName));
    desc->SetText(BMCommander::GetBgmPassiveSkillDesc(*entry.bgmInfo));

    const bool isLearned = bool(FindBy(entry.commander->vecBGMSkillInfo, &BRCommanderBGMSkillInfo::ID, bgmID));
    const bool isSelected = entry.commander->SelectBGMSkillID == bgmID;
    unlearn->Show(!isLearned);
    ShowPart(plusBtn, !isLearned);
    ShowPart(playBtn, isLearned && !isSelected);
    ShowPart(pauseBtn, isLearned && isSelected);
}

void BgmListItem::Start()
{
    plusBtn->OnPress().Subscribe(this, [this] { OpenLearning(); });
    playBtn->OnPress().Subscribe(this, [this] { Select(bgmID); });
    pauseBtn->OnPress().Subscribe(this, [this] { Select(NoMusic); });
}

void BgmListItem::OpenLearning()
{
    const auto step = Ref<PBBgmLearn>::Make();
    step->commanderID = commanderID;
    step->bgmID = bgmID;
    BMPopupBox::ShowPopupBox(step);
}

void BgmListItem::Select(std::int32_t id)
{
    selection->Send([&] { GameServer::ChangeCommanderBGMSkillSelectInfoReq(commanderID, id); });
}

class BgmListScrollView : public RowScrollView<BgmListItem, BgmListEntry> {};
COMPONENT(BgmListScrollView)

// All music, with what a commander has learned of it.
class PopupboxBgmList : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<BgmListScrollView> scrollView;
    FIELDS_OF(PopupBoxBase, closeBtn, scrollView)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBgmList>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        KeepDrawn(
            this, [this] { Fill(); }, GameServer::OnChangeCommanderBGMSkillSelectInfo(), GameServer::OnCommanderBgmLearn(),
            GameServer::OnCommanderBgmGradeUp());
        GameServer::OnCommanderBgmLearn().Subscribe(this,
                                                    [] { BMSound::Instance()->PlayAudioClipEffectSound("sfx_unitLevelUp"); });
    }

private:
    void Fill()
    {
        std::vector<BgmListEntry> entries;
        if (const auto commander = BMUserInfo::GetCommander(arg->commanderID))
            for (const auto& music : BMCommander::GetBgmList())
                entries.push_back({music, commander});
        scrollView->SetItemList(std::move(entries));
    }

    Ref<PBBgmList> arg;
};
COMPONENT(PopupboxBgmList)
