#pragma once

#include "data/rules/heroes/sort_filter.h"
#include "engine/scene/component.h"

class Button;
class Toggle;
struct UnitSortData;

// The panel that says how a hero list is sorted and filtered, and keeps that in the local settings. The list's owner passes
// Choices() to BMUnit::GetSortUnitFilter, and saves the settings when it closes. Template: "common:SortFilterUI".
class SortFilterUI : public Component {
public:
    using FILTER = SortFilterState::FILTER;
    using SORT = SortFilterState::SORT;

    // Lists that belong to no content.
    static constexpr std::int32_t CollectionBook = -1;
    static constexpr std::int32_t HeroList = -2;

    // All are optional but the last two. A sort button's child "Chosen" is shown with its arrow.
    Link<Button> sortGradeBtn, sortLevelBtn, sortGetBtn, sortClassBtn, sortAtkBtn, sortDefBtn, sortHpBtn, sortSpeedBtn;
    Link<SceneObject> sortGradeArrow, sortLevelArrow, sortGetArrow, sortClassArrow, sortAtkArrow, sortDefArrow, sortHpArrow,
        sortSpeedArrow;
    Link<Toggle> ipKarvenToggle, ipLevelUpToggle, ipZirconToggle, ipHalcyonSpireToggle, ipVeilmoreToggle;
    Link<Toggle> gradeSSToggle, gradeSToggle, gradeAToggle, gradeBToggle, gradeCToggle, gradeDToggle;
    Link<Toggle> roletypeFightToggle, roletypeWeaponToggle, roletypeElementToggle, roletypeSkillToggle, roletypeGodToggle,
        roletypeDevilToggle;
    Link<Toggle> elementFireToggle, elementIceToggle, elementNatureToggle, elementLightToggle, elementDarkToggle;
    Link<Toggle> alreadyHaveToggle;
    Link<Button> closeFilterObj;
    Link<SceneObject> sheet; // all that is seen; hidden while the panel is away
    FIELDS_OF(Component, sortGradeBtn, sortLevelBtn, sortGetBtn, sortClassBtn, sortAtkBtn, sortDefBtn, sortHpBtn, sortSpeedBtn,
              sortGradeArrow, sortLevelArrow, sortGetArrow, sortClassArrow, sortAtkArrow, sortDefArrow, sortHpArrow,
              sortSpeedArrow, ipKarvenToggle, ipLevelUpToggle, ipZirconToggle, ipHalcyonSpireToggle, ipVeilmoreToggle,
              gradeSSToggle, gradeSToggle, gradeAToggle, gradeBToggle, gradeCToggle, gradeDToggle, roletypeFightToggle,
              roletypeWeaponToggle, roletypeElementToggle, roletypeSkillToggle, roletypeGodToggle, roletypeDevilToggle,
              elementFireToggle, elementIceToggle, elementNatureToggle, elementLightToggle, elementDarkToggle, alreadyHaveToggle,
              closeFilterObj, sheet)

    // Takes up what was saved for this content, and tells every filter and then the sort as changed.
    void Init(std::int32_t contentType);
    void ClearToggle();
    METHODS(ClearToggle)

    const SortFilterState& Choices() const { return choices; }
    bool FilterOn(FILTER filter) const { return choices.FilterOn(filter); }
    SORT SortType() const { return choices.SortType; }
    // The filter that has changed, or FILTER::SORT.
    Stream<FILTER> OnToggleChange() const { return toogleChangeSubject; }

    // Lets the host's button slide the panel in from the top and out again. Its child "Filtered" shows while a filter is on.
    void SlideBy(Link<Button> button);
    void SetVisibleFilter(bool on) { visibleFilter.Set(on); }
    bool IsVisible() const { return visibleFilter.Value(); }
    // For the back key: answers whether the panel was open.
    bool Close();
    Stream<bool> OnVisible() const { return visibleFilter; }

protected:
    void Created() override;
    void Start() override;

private:
    struct FilterRow;

    void ChangeFilter(const FilterRow& row, bool on);
    void SetFilter(const FilterRow& row, bool on);
    void SetSort(SORT sort);
    void Slide(bool in);

    static std::span<const FilterRow> FilterRows();

    SortFilterState choices;
    Ref<UnitSortData> saved; // none before Init
    Reactive<bool> visibleFilter;
    Subject<FILTER> toogleChangeSubject;
};
