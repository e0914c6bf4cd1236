/*
 * Plays the entrance of new heroes, one popup for each. A popup's Start passes hero and piece to
 * Prepare, which stores them and hides the texts, the figure and the class; the template's
 * animation then calls PlayExternalAnimation, which reveals first the hero and then the piece.
 * Prepare must have run by then, since the reveal goes by what it stored. For several heroes, each
 * popup takes its own hero off the shared list as it closes and hands the rest to the next.
 */
#include "account/auth.h"
#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/unit_info.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/rewards.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/sound/bm_sound.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_class_ui.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/rewards/reward_popup.h"

namespace {

// With this value Reveal leaves out the hero and shows the piece alone, if there is one.
constexpr std::int32_t NoHero = -1;
constexpr double TypingSeconds = 0.3;
constexpr double PieceSeconds = 0.5;
// The player reads the name in his own script first.
constexpr float OwnNameScale = 1.8f, LatinNameScale = 0.5f;

void TypeInto(Link<Label> label, const std::string& text)
{
    // Emptied first, so that the full text doesn't stand there before the typing begins.
    label->SetText("");
    Tweens::Type(label, text, TypingSeconds);
}

} // namespace

// The entrance of a new hero: a headline is typed, then the hero steps in with name and class.
class NewHeroPopup : public RewardPopup {
public:
    Link<ResourceReward> reward;
    Link<Label> newHeroText, newHeroShadowText;
    Link<Label> nameText, nameShadowText; // in Latin letters
    Link<Label> nameOriginText;           // in the player's language
    Link<UnitDetailSkeletonHelper> unitSkeletonHelper;
    Link<UnitClassUI> classUI;         // optional
    Link<Image> elementIcon, roleIcon; // beside the class
    FIELDS_OF(RewardPopup, reward, newHeroText, newHeroShadowText, nameText, nameShadowText, nameOriginText, unitSkeletonHelper,
              classUI, elementIcon, roleIcon)

    // The template's opening animation calls this when the stage is ready.
    void PlayExternalAnimation() { Run(Reveal()); }
    METHODS(PlayExternalAnimation, CloseSelf)

protected:
    void Prepare(std::int32_t hero, const Ref<BRResourceInfo>& extra)
    {
        unitID = hero;
        // A record whose type is -1 counts as none, so the code after this has only to test for
        // null.
        piece = extra && extra->Type1 != -1 ? extra : nullptr;
        ShowTexts(false);
        ShowPart(unitSkeletonHelper, false);
        ShowPart(classUI, false);
        if (!piece)
            ShowPart(reward, false);
        CloseOnDeliberatePress();
    }

    std::int32_t unitID = NoHero;

private:
    Sequence Reveal()
    {
        if (unitID != NoHero)
            co_await RevealHero();
        // RevealHero waits for the headline but not for the names it types last, so the piece pops
        // in while they are still being written.
        if (piece)
            RevealPiece();
    }

    Sequence RevealHero()
    {
        BMSound::Instance()->StopVoices(); // of the hero before, when one taps on quickly
        BMSound::Instance()->PlayAudioClipVoiceByUnitID(unitID, VoiceType::vGetHero);
        ShowTexts(true);
        ShowPart(unitSkeletonHelper, true);
        // The headline is the template's own text. It has to be read before TypeInto empties the
        // label, and one copy serves both the text and its shadow.
        const std::string headline = newHeroText->Text();
        TypeInto(newHeroText, headline);
        TypeInto(newHeroShadowText, headline);
        // ShowTexts has just made these labels visible; without this they would show their old
        // text while the headline is typed.
        for (const auto& label : {nameText, nameShadowText, nameOriginText})
            label->SetText("");
        co_await Seconds(TypingSeconds);

        // For an unknown ID the names stay empty, but the figure and the class are still set
        // below.
        if (const auto hero = BMUnit::GetUnitInfo(unitID)) {
            const std::string english = BMString::GetString(hero->EngNameID), own = BMString::GetString(hero->NameID);
            TypeInto(nameText, english);
            TypeInto(nameShadowText, english);
            // Case doesn't count: "Mira" and "MIRA" are the same name, and only the Latin labels
            // are filled. If the names differ, the player's own is added at 1.8 times its size and
            // the Latin one shrinks to half.
            if (ToUpper(own) != ToUpper(english)) {
                TypeInto(nameOriginText, own);
                nameOriginText->Object()->transform.SetLocalScale(OwnNameScale);
                for (const auto& label : {nameText, nameShadowText})
                    label->Object()->transform.SetLocalScale(LatinNameScale);
            }
        }
        ShowFigure(unitID);
        // The two icons belong to the class display and are touched only if the template has it.
        if (classUI) {
            classUI->InitWithUnitID(unitID);
            classUI->Object()->Show(true);
            BMUnit::SetUnitElementIcon(BMUnit::GetUnitElement(unitID), elementIcon);
            BMUnit::SetUnitRoleTypeIcon(ToInt(BMUnit::GetUnitRoleType(unitID)), roleIcon);
        }
    }

    void RevealPiece()
    {
        // The piece's second type is the ID of its hero, so a popup with a piece but no hero still
        // has a figure to show.
        ShowFigure(piece->Type2);
        const auto cell = reward->Object();
        cell->Show(true);
        reward->Init(piece);
        // It starts from nothing and grows to full size; the elastic ease swings past 1 before it
        // settles there.
        cell->transform.SetLocalScale(0);
        Tweens::Scale(cell, 1, PieceSeconds).SetEase(Ease::OutElastic);
    }

    void ShowFigure(std::int32_t hero)
    {
        unitSkeletonHelper->Object()->Show(true);
        unitSkeletonHelper->SetUnitAnimation(hero, UnitDetailSkeletonHelper::Animation::Wait, /*shadow=*/false);
    }

    void ShowTexts(bool on)
    {
        for (const auto& label : {newHeroText, newHeroShadowText, nameText, nameShadowText})
            ShowPart(label, on);
        // In an English build the player's own name stays hidden, even though RevealHero may still
        // fill its label.
        ShowPart(nameOriginText, on && !BMAuth::CheckEnglishBuild());
    }

    Ref<BRResourceInfo> piece; // shown below the hero; may be none
};

// One new hero.
class PopupBoxGetRewardUnit : public NewHeroPopup {
public:
    FIELDS_OF(NewHeroPopup)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGetRewardUnit>(boxArg); }

protected:
    // InitPopupbox must have stored the record by now.
    void Start() override { Prepare(arg->unitID, arg->piece); }

private:
    Ref<PBGetRewardUnit> arg;
};
COMPONENT(PopupBoxGetRewardUnit)

// The first of several new heroes. However it closes, it opens the next.
class PopupboxGetListRewardUnit : public NewHeroPopup {
public:
    FIELDS_OF(NewHeroPopup)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGetListRewardUnit>(boxArg); }

    // With heroes 3, 5 and 8, closing the first popup leaves 5 and 8 and opens one for 5. After
    // the last the list is empty and the chain ends, so the caller finds his list used up.
    void ClosePopup() override
    {
        auto& heroes = arg->unitIDList;
        // Only one entry is removed, so a hero who is listed twice gets two entrances.
        if (const auto shown = std::ranges::find(heroes, unitID); shown != heroes.end())
            heroes.erase(shown);
        if (heroes.empty())
            return;
        // The whole chain works through the caller's record; only its first popup shows the piece.
        arg->piece = nullptr;
        BMPopupBox::ShowPopupBox(arg);
    }

protected:
    void Start() override
    {
        if (!arg->unitIDList.empty())
            Prepare(arg->unitIDList.front(), arg->piece);
    }

private:
    Ref<PBGetListRewardUnit> arg;
};
COMPONENT(PopupboxGetListRewardUnit)
