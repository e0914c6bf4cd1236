#pragma once

#include "engine/scene/component.h"

class ArtifactProfile;
class Label;
class Pair3TextUI;
class UnitProfile;
struct BRArtifactInfo;
struct BRUnitInfo;
struct StatText;

// An artifact in full: card, name, base stat, and the blocks of its random, unique and set options. An empty block is hidden.
// Template: "common:ArtifactOptionsUI", as high as what it shows (470 at most).
class ArtifactOptionsUI : public Component {
public:
    struct Line {
        std::string name, value;
        std::string note; // left out when empty
    };

    Link<ArtifactProfile> targetArtifact;
    Link<Label> nameText, kindText, baseStatTitle, baseStatValue;
    Link<UnitProfile> equipUnitProfile;
    Link<SceneObject> materialArtifactDesc; // takes the place of the base stat
    Link<SceneObject> layoutRandomParent, layoutSpecialParent, layoutSetsParent;
    Link<SceneObject> descRandomParent, descSpecialParent, descSetsParent;
    Link<Pair3TextUI> randOption, specialOptionTitle, specialOption, setTitle, setOptionText; // the rows that are copied
    FIELDS_OF(Component, targetArtifact, nameText, kindText, baseStatTitle, baseStatValue, equipUnitProfile, materialArtifactDesc,
              layoutRandomParent, layoutSpecialParent, layoutSetsParent, descRandomParent, descSpecialParent, descSetsParent,
              randOption, specialOptionTitle, specialOption, setTitle, setOptionText)

    // The unique option is grey unless `wearer` meets its condition, and the set's pieces are counted on `setHolder`.
    // Both may be none.
    void Init(const Ref<BRArtifactInfo>& artifact, const Ref<BRUnitInfo>& wearer, const Ref<BRUnitInfo>& setHolder);
    // One that is not made yet: the options that it always has, and a blank for each that will be rolled.
    void InitUnrolled(const Ref<BRArtifactInfo>& artifact);

    // These draw one part anew, for screens that show it differently.
    void ShowBaseStat(const StatText& stat);
    void ShowRandomOptions(const std::vector<Line>& lines);
    void ShowUniqueOption(const BRArtifactInfo& artifact, std::string_view titleTint, std::string_view nameTint,
                          std::string_view valueTint);
    void ShowSetOption(const BRArtifactInfo& artifact, const Ref<BRUnitInfo>& setHolder);

    static std::vector<Line> RolledOptions(const BRArtifactInfo& artifact);
    // Stands for an option that is still to be rolled.
    static Line BlankOption();
    // A filled copy of `row`, as the last child of `parent`.
    static void AddLine(Link<Pair3TextUI> row, Link<SceneObject> parent, const Line& line);

private:
    void ShowHead(const Ref<BRArtifactInfo>& artifact, const Ref<BRUnitInfo>& wearer);
};
