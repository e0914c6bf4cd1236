/*
 * Keeps a hero list's sort and filters the same in three places: the widgets, `choices` and the
 * saved record. Two tables tie the enum values to their widgets by member pointer, so the code
 * loops over rows instead of naming each widget. Created subscribes to the widgets and Init loads
 * the record of a content; from then on presses go through ChangeFilter or SetSort, and both
 * report on one stream. Whether the panel is visible is a separate reactive value, which SlideBy
 * turns into movement.
 */
#include "widgets/heroes/sort_filter_ui.h"

#include "data/player/local_settings.h"
#include "data/player/records/unit_sort_data.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/tweens.h"
#include "widgets/small/quick_presses.h"

COMPONENT(SortFilterUI)

namespace {

using Sort = SortFilterState::SORT;

constexpr double SlideSeconds = 0.5;

// One button serves both directions of a sort. The member pointers are applied to the panel with
// `this->*`, so one constant table does for every instance.
struct SortKey {
    Sort down, up;
    Link<Button> SortFilterUI::* button;
    Link<SceneObject> SortFilterUI::* arrow;
};

constexpr SortKey SortKeys[] = {
    {Sort::GRADE_DOWN, Sort::GRADE_UP, &SortFilterUI::sortGradeBtn, &SortFilterUI::sortGradeArrow},
    {Sort::LEVEL_DOWN, Sort::LEVEL_UP, &SortFilterUI::sortLevelBtn, &SortFilterUI::sortLevelArrow},
    {Sort::GET_DOWN, Sort::GET_UP, &SortFilterUI::sortGetBtn, &SortFilterUI::sortGetArrow},
    {Sort::CLASS_DOWN, Sort::CLASS_UP, &SortFilterUI::sortClassBtn, &SortFilterUI::sortClassArrow},
    {Sort::ATK_DOWN, Sort::ATK_UP, &SortFilterUI::sortAtkBtn, &SortFilterUI::sortAtkArrow},
    {Sort::DEF_DOWN, Sort::DEF_UP, &SortFilterUI::sortDefBtn, &SortFilterUI::sortDefArrow},
    {Sort::HP_DOWN, Sort::HP_UP, &SortFilterUI::sortHpBtn, &SortFilterUI::sortHpArrow},
    {Sort::SPEED_DOWN, Sort::SPEED_UP, &SortFilterUI::sortSpeedBtn, &SortFilterUI::sortSpeedArrow},
};

} // namespace

// Ties a filter to its toggle and to its flag in the saved record. A filter without a row in the
// table is neither restored by Init nor cleared by ClearToggle.
struct SortFilterUI::FilterRow {
    FILTER filter;
    Link<Toggle> SortFilterUI::* toggle;
    bool UnitSortData::* flag;
};

std::span<const SortFilterUI::FilterRow> SortFilterUI::FilterRows()
{
    // Static, because the handlers made in Created keep references to these rows.
    static constexpr FilterRow Table[] = {
        {FILTER::ROLETYPE_FIGHT, &SortFilterUI::roletypeFightToggle, &UnitSortData::filterROLETYPE_FIGHT},
        {FILTER::ROLETYPE_WEAPON, &SortFilterUI::roletypeWeaponToggle, &UnitSortData::filterROLETYPE_WEAPON},
        {FILTER::ROLETYPE_ELEMENT, &SortFilterUI::roletypeElementToggle, &UnitSortData::filterROLETYPE_ELEMENT},
        {FILTER::ROLETYPE_SKILL, &SortFilterUI::roletypeSkillToggle, &UnitSortData::filterROLETYPE_SKILL},
        {FILTER::ROLETYPE_GOD, &SortFilterUI::roletypeGodToggle, &UnitSortData::filterROLETYPE_GOD},
        {FILTER::ROLETYPE_DEVIL, &SortFilterUI::roletypeDevilToggle, &UnitSortData::filterROLETYPE_DEVIL},
        {FILTER::ELEMENT_FIRE, &SortFilterUI::elementFireToggle, &UnitSortData::filterELEMENT_FIRE},
        {FILTER::ELEMENT_ICE, &SortFilterUI::elementIceToggle, &UnitSortData::filterELEMENT_ICE},
        {FILTER::ELEMENT_NATURE, &SortFilterUI::elementNatureToggle, &UnitSortData::filterELEMENT_NATURE},
        {FILTER::ELEMENT_LIGHT, &SortFilterUI::elementLightToggle, &UnitSortData::filterELEMENT_LIGHT},
        {FILTER::ELEMENT_DARK, &SortFilterUI::elementDarkToggle, &UnitSortData::filterELEMENT_DARK},
        {FILTER::ALREADY_HAVE, &SortFilterUI::alreadyHaveToggle, &UnitSortData::filterALREADY_HAVE},
        {FILTER::KARVEN, &SortFilterUI::ipKarvenToggle, &UnitSortData::filterKARVEN},
        {FILTER::LEVEL_UP, &SortFilterUI::ipLevelUpToggle, &UnitSortData::filterLEVEL_UP},
        {FILTER::ZIRCON, &SortFilterUI::ipZirconToggle, &UnitSortData::filterZIRCON},
        {FILTER::HALCYON_SPIRE, &SortFilterUI::ipHalcyonSpireToggle, &UnitSortData::filterHALCYON_SPIRE},
        {FILTER::VEILMORE, &SortFilterUI::ipVeilmoreToggle, &UnitSortData::filterVEILMORE},
        {FILTER::GRADE_SS, &SortFilterUI::gradeSSToggle, &UnitSortData::filterGRADE_SS},
        {FILTER::GRADE_S, &SortFilterUI::gradeSToggle, &UnitSortData::filterGRADE_S},
        {FILTER::GRADE_A, &SortFilterUI::gradeAToggle, &UnitSortData::filterGRADE_A},
        {FILTER::GRADE_B, &SortFilterUI::gradeBToggle, &UnitSortData::filterGRADE_B},
        {FILTER::GRADE_C, &SortFilterUI::gradeCToggle, &UnitSortData::filterGRADE_C},
        {FILTER::GRADE_D, &SortFilterUI::gradeDToggle, &UnitSortData::filterGRADE_D},
    };
    return Table;
}

void SortFilterUI::Created()
{
    for (const FilterRow& row : FilterRows())
        if (const auto toggle = this->*row.toggle)
            toggle->OnPress().Subscribe(this, [this, &row](bool on) { ChangeFilter(row, on); });
    // With LEVEL_DOWN chosen, the level button gives LEVEL_UP; with any other sort, LEVEL_UP
    // included, it gives LEVEL_DOWN. A newly chosen sort therefore starts downwards.
    for (const SortKey& key : SortKeys)
        if (const auto button = this->*key.button)
            QuickPresses(*button).Subscribe(this, [this, &key] { SetSort(SortType() == key.down ? key.up : key.down); });
    // Neither button is tested for null here, so the template must have both.
    for (const auto& button : {closeFilterObj, sheet->Find("Beside")->Get<Button>()})
        button->OnPress().Subscribe(this, [this] { SetVisibleFilter(false); });
    // Marks the sort that `choices` starts with. Without a record yet, SetSort leaves the saving
    // out.
    SetSort(SortType());
}

void SortFilterUI::Start()
{
    Object()->MoveToLast();
}

void SortFilterUI::Init(std::int32_t contentType)
{
    saved = BMUserInfo::GetContentSortData(contentType);
    // A content without a record gets a fresh one under its own number, registered before the
    // filters are read from it.
    if (!saved) {
        saved = Ref<UnitSortData>::Of({.contentType = contentType});
        BMUserInfo::SetContentSortData(saved);
    }
    // SetFilter and not ChangeFilter, which would skip the filters that already have the right
    // value and leave them unreported.
    for (const FilterRow& row : FilterRows())
        SetFilter(row, (*saved).*row.flag);
    // The collection book starts by class, downwards, whatever its record held, and SetSort writes
    // that into the record. Coming last, FILTER::SORT tells a listener that all filters are in
    // place.
    SetSort(contentType == CollectionBook ? SORT::CLASS_DOWN : saved->sortType);
}

void SortFilterUI::ClearToggle()
{
    // Filters that are already off are skipped, so only those that were on are reported.
    for (const FilterRow& row : FilterRows())
        ChangeFilter(row, false);
}

void SortFilterUI::ChangeFilter(const FilterRow& row, bool on)
{
    // Before Init there is no record to write to, so a press changes nothing in `choices`.
    if (saved && FilterOn(row.filter) != on)
        SetFilter(row, on);
}

// Needs `saved`, which ChangeFilter tests and Init sets beforehand. `choices` is updated before
// the toggle, so the same value coming back through ChangeFilter would end there.
void SortFilterUI::SetFilter(const FilterRow& row, bool on)
{
    if (on)
        choices.togglesOn.insert(row.filter);
    else
        choices.togglesOn.erase(row.filter);
    if (const auto toggle = this->*row.toggle)
        toggle->SetOn(on);
    (*saved).*row.flag = on;
    // Comes last, so that listeners find `choices`, the toggle and the record in agreement.
    toogleChangeSubject.Publish(row.filter);
}

void SortFilterUI::SetSort(SORT sort)
{
    choices.SortType = sort;
    if (saved)
        saved->sortType = sort;
    // Goes through all the keys, since the button chosen before has to lose its mark and arrow.
    for (const SortKey& key : SortKeys) {
        const bool isChosen = sort == key.down || sort == key.up;
        if (const auto button = this->*key.button)
            ShowPart(button->Object()->Find("Chosen"), isChosen);
        if (const auto arrow = this->*key.arrow) {
            arrow->Show(isChosen);
            // One picture does for both directions: half a turn for down, none for up.
            arrow->transform.SetLocalRotation({0, 0, sort == key.down ? 180.0f : 0.0f});
        }
    }
    toogleChangeSubject.Publish(FILTER::SORT);
}

bool SortFilterUI::Close()
{
    // Read before the panel is closed, or the answer would always be false.
    const bool wasOpen = IsVisible();
    SetVisibleFilter(false);
    return wasOpen;
}

void SortFilterUI::SlideBy(Link<Button> button)
{
    button->OnPress().Subscribe(this, [this] { SetVisibleFilter(!IsVisible()); });
    // The close buttons and Close() only set the value; this is what makes the panel move for them
    // too.
    OnVisible().Subscribe(this, [this](bool in) { Slide(in); });
    const auto mark = [this, button] { ShowPart(button->Object()->Find("Filtered"), !choices.togglesOn.empty()); };
    OnToggleChange().Subscribe(this, mark);
    // Filters may already be on when the host calls this, and the stream has no change to report
    // for them.
    mark();
}

void SortFilterUI::Slide(bool in)
{
    Transform& place = Object()->transform;
    // From hidden, the panel starts one full height up, wherever the template put it. If the sheet
    // is still on, as when a slide is reversed halfway, it moves on from where it is.
    if (!sheet->IsOn())
        place.SetAnchoredPosition({place.AnchoredPosition().x, place.Height()});
    // Shown before it slides in, but hidden only once it has slid out, so that both movements can
    // be seen.
    if (in)
        sheet->Show(true);
    Tweens::MoveY(Object(), in ? 0 : place.Height(), SlideSeconds).SetEase(Ease::OutQuint).OnComplete([this] {
        // Asks for the present value and not for `in`: a slide out that ends after the panel was
        // opened again must leave the sheet on.
        sheet->Show(IsVisible());
    });
}
