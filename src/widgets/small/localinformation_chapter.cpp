/*
 * Fills a chapter's button and recolours its number when the choice changes. SetChapter stores the
 * number that SelectChapter compares with, so it belongs first.
 */
#include "widgets/small/localinformation_chapter.h"

#include "base/colors.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_art.h"

COMPONENT(LocalinformationChapter)

namespace {

constexpr Color HardColor = Color::Hex(0xffa82b);
constexpr Color ChosenColor = Color::Hex(0x749bff);

// Worked out at each call, because it depends on the contents selected at that moment.
Color UnchosenColor()
{
    return BMUserInfo::State().SelectContents == ContentsType::HardDungeon ? HardColor : BromExtentions::white;
}

} // namespace

void LocalinformationChapter::SetChapter(std::int32_t storySeason, std::int32_t _chapter)
{
    chapterName->SetColor(UnchosenColor());
    chapterID = _chapter;
    BMContents::SetChapterBtnImg(storySeason, _chapter, chapterImg);
    chapterName->SetText(_chapter);
}

void LocalinformationChapter::SelectChapter(std::int32_t _chapter)
{
    const bool isChosen = _chapter == chapterID;
    // A button that loses the choice gets its plain colour back here, so every button has to be
    // told of a change.
    chapterName->SetColor(isChosen ? ChosenColor : UnchosenColor());
    selectChapter->Show(isChosen);
}
