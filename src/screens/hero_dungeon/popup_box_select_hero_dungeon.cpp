#include "data/player/battles/hero_dungeons.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/modes/special_mode_rows.h"
#include "data/rules/modes/special_modes.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/layout/line_layout.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/hero_dungeon.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"

namespace {

constexpr std::size_t CardsInSight = 3;

// A hint arrow appears, then drifts outwards and fades.
struct HintStep {
    float alpha, distance;
    double seconds;
};
constexpr std::array HintSteps{HintStep{1, 5, 0.4}, HintStep{0, 25, 1.6}};
constexpr double HintPauseSeconds = 0.2;

} // namespace

// The card of one hero's dungeon. Only its button and its own picture must be there.
class PBSHDBtnOrigin : public Component {
public:
    Link<BCTMPro> unitName;
    Link<SceneObject> lockObject, alarmObj;
    Link<Image> unitImage, storyImage;
    FIELDS_OF(Component, unitName, lockObject, alarmObj, unitImage, storyImage)

    Ref<const HeroDungeonChapterData> info;

    Link<Button> GetBtnComponent() const { return Object()->Get<Button>(); }
    Link<Image> GetBackgroundImage() const { return Object()->Get<Image>(); }

    void InitButton(Ref<const HeroDungeonChapterData> row)
    {
        info = std::move(row);
        const bool isOwned = BMUserInfo::CheckUnitFromID(info->OpenUnitID);
        if (unitImage) {
            BMUnit::GetUnitHeroDungeonImage(info->UnitID, unitImage);
            unitImage->SetMaterial(isOwned ? nullptr : BRLocalData::grayScale());
        }
        if (unitName)
            unitName->SetStringID(BMUnit::GetUnitNameStringID(info->UnitID));
        GetBtnComponent()->SetUsable(isOwned);
        BMUnit::SetHerodungeonUnitBackground(info->GroupID, GetBackgroundImage());
        ShowPart(lockObject, !isOwned);
        ShowPart(alarmObj, BMUserInfo::IsEnablePlayHeroDungeonWithUnitID(info->OpenUnitID));
        if (info->StoryFlag == 1)
            ShowPart(storyImage, true);
    }
};
COMPONENT(PBSHDBtnOrigin)

// The heroes of one chapter. A card leads to that hero's stages.
class PopupBoxSelectHeroDungeon : public PopupBoxBase {
public:
    Link<Label> chapterName;
    Link<SceneObject> origin, contentsRoot;
    Link<Button> closeBtn;
    Link<RowLayout> group;
    float groupSpacing = -50;                // when there are more cards than fit
    Link<CanvasGroup> allowLeft, allowRight; // optional: they hint that the row scrolls
    FIELDS_OF(PopupBoxBase, chapterName, origin, contentsRoot, closeBtn, group, groupSpacing, allowLeft, allowRight)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSelectHeroDungeon>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        chapterName->SetText(BMUnit::GetUnitGroupName(arg->selChapterID));
        origin->Show(false);
        const auto rows = BMContents::GetChaptorHeroDungeonList(arg->selChapterID);
        for (const auto& row : rows)
            AddCard(row);
        if (rows.size() <= CardsInSight)
            return;

        group->SetSpacing(groupSpacing);
        if (allowLeft && allowRight) {
            Hint(allowLeft, -1);
            Hint(allowRight, 1);
        }
    }

private:
    void AddCard(const Ref<const HeroDungeonChapterData>& row)
    {
        const auto card = origin->Copy(contentsRoot)->Get<PBSHDBtnOrigin>();
        card->InitButton(row);
        card->GetBtnComponent()->OnPress().Subscribe(this, [this, row] { Choose(row->OpenUnitID); });
        card->Object()->Show(true);
    }

    void Choose(std::int32_t unitID)
    {
        if (const auto chapters = BMScene::CurrentArg().As<SAHeroDungeonChapters>())
            chapters->left = arg->selChapterID;
        BMScene::LoadScene(Ref<SAHeroDungeon>::Make(unitID));
        CloseSelf();
    }

    void Hint(Link<CanvasGroup> arrow, float direction)
    {
        arrow->Object()->Show(true);
        const auto loop = TweenSequence::New(this);
        float x = arrow->Object()->transform.AnchoredPosition().x;
        for (const HintStep& step : HintSteps) {
            x += direction * step.distance;
            loop.Append(Tweens::Fade(arrow, step.alpha, step.seconds))
                .Join(Tweens::MoveX(arrow->Object(), x, step.seconds).SnapToWhole());
        }
        loop.AppendInterval(HintPauseSeconds).SetLoops(Tween::Endless);
    }

    Ref<PBSelectHeroDungeon> arg;
};
COMPONENT(PopupBoxSelectHeroDungeon)
