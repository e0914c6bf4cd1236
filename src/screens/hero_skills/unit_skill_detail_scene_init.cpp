/*
 * Shows the selected hero in a preview along with the skill box, and clears the screen while a
 * skill plays. The box reports a slot through OnPlay, the preview plays it, and its Playing signal
 * drives MakeRoom at both ends. The hero is set once in Start, while the skill box is drawn again
 * on the server's signals.
 */
#include "battle/preview/skill_preview.h"
#include "battle/preview/skill_preview_scene.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/heroes.h"
#include "widgets/heroes/unit_skill_detail_skill_box.h"
#include "widgets/small/group_backgound.h"

namespace {

constexpr double ZoomSeconds = 0.25;

} // namespace

// The selected hero's skills: to read, to raise, and to watch.
class UnitSkillDetailSceneInit : public SkillPreviewScene {
public:
    Link<GroupBackgound> imgBackground;
    Link<BCTMPro> heroName;
    Link<SkillPreview> preview;
    Link<SceneObject> practiceTargets; // scenery where the hidden targets stand
    Link<UnitSkillDetailSkillBox> skillInfo;
    Link<SceneObject> skillPanel;           // holds the skill box
    Link<SceneObject> specialSkillBox;      // optional
    float restingZoom = 1, playingZoom = 1; // of the preview: the hero is near, until a skill needs the whole field
    FIELDS_OF(SkillPreviewScene, imgBackground, heroName, preview, practiceTargets, skillInfo, skillPanel, specialSkillBox,
              restingZoom, playingZoom)

protected:
    void Start() override;
    SkillPreview& Preview() const override { return *preview; }

private:
    void ShowHero();
    void ShowSkills() { skillInfo->UpdateUI(BMUserInfo::GetSelectUnitInfo()); }
    void MakeRoom(bool playing);

    bool isSpecialSkillBox = false; // it was shown when the skill began
};
COMPONENT(UnitSkillDetailSceneInit)

void UnitSkillDetailSceneInit::Start()
{
    SkillPreviewScene::Start();
    ShowHero();
    skillInfo->OnPlay().Subscribe(this, [this](SkillSlot slot) { preview->SetPlayAnimation(slot); });
    // The first value is skipped: MakeRoom(false) would show skillPanel even where ShowHero has
    // hidden it for want of a hero.
    preview->Playing().Skip(1).Subscribe(this, [this](bool playing) { MakeRoom(playing); });

    KeepDrawn(
        this, [this] { ShowSkills(); }, GameServer::OnUnitSpecialSkillLearn(), GameServer::OnUnitSpecialSkillGradeUp(),
        GameServer::OnUnitDetailUpdateObservable());
}

void UnitSkillDetailSceneInit::ShowHero()
{
    const auto hero = BMUserInfo::GetSelectUnitAndItemInfo();
    skillPanel->Show(bool(hero));
    if (!hero)
        return;
    imgBackground->SetBackground(BMUnit::GetUnitGroup(hero->ID));
    heroName->SetStringID(BMUnit::GetUnitNameStringID(hero->ID));
    preview->Object()->transform.SetLocalScale(restingZoom);
    preview->SetHero(hero);
}

void UnitSkillDetailSceneInit::MakeRoom(bool playing)
{
    skillPanel->Show(!playing);
    practiceTargets->Show(playing);
    BackSceneBtn->SetUsable(!playing);
    BackSceneBtn->Object()->Show(!playing);
    // A skill may end while the zoom is still running; without this the two tweens would pull at
    // the same scale.
    Tween::KillAllOn(preview->Object().Get());
    Tweens::Scale(preview->Object(), playing ? playingZoom : restingZoom, ZoomSeconds);

    if (!specialSkillBox)
        return;
    // Remembered before the line below hides the box, and used again when the skill ends. A box
    // that was closed at the start thus stays closed afterwards.
    if (playing)
        isSpecialSkillBox = specialSkillBox->IsOn();
    specialSkillBox->Show(isSpecialSkillBox && !playing);
}
