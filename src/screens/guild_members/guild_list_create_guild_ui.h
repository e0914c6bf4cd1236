#pragma once

#include "framework/element_holders.h"
#include "net/session/request_guard.h"
#include "screens/guild_members/guild_mark_scroll_view.h"

class BCTMPro;
class InputField;
class ResourceReward;
class Slider;
class Toggle;
struct BRGuildBase;

// The form that describes a guild: name, introduction, emblem, colour, who may join and from which rank. It founds one; the
// settings popup fills it with the player's guild, and reads it. Its values and its controls follow each other.
class GuildListCreateGuildUI : public Component {
public:
    Link<InputField> guildNameInputField; // may be none, as may the cost and the button
    Link<InputField> guildDescInputField;
    Link<GuildMarkScrollView> guildMarkScrollView;
    Link<Toggle> guildTypeOpenToggle, guildTypeCloseToggle, guildTypeHideToggle;
    Link<Label> guildTypeText;
    Link<Slider> guildLevelLimitSlider;
    Link<BCTMPro> guildLevelLimitText;
    Link<Image> guildMarkColor; // the chosen emblem in its colour, over the white one of the carousel
    Link<Pair2ImageUI> guildMarkColorObj;
    Link<SceneObject> colorPicker;
    Link<Image> colorPickerColor;
    Link<SceneObject> colorOrigin;
    Link<ResourceReward> costReward;
    Link<Button> createBtn;
    FIELDS_OF(Component, guildNameInputField, guildDescInputField, guildMarkScrollView, guildTypeOpenToggle, guildTypeCloseToggle,
              guildTypeHideToggle, guildTypeText, guildLevelLimitSlider, guildLevelLimitText, guildMarkColor, guildMarkColorObj,
              colorPicker, colorPickerColor, colorOrigin, costReward, createBtn)

    Reactive<std::int32_t> guildMarkIndex, guildColorIndex, guildOpenType, levelLimit;
    Reactive<std::string> guildName, guildDesc;
    // The page on which the carousel starts.
    std::int32_t guildMoveTargetMarkIndex = 0;

    // Takes over what a guild says of itself. To be called before the form starts.
    void Fill(const BRGuildBase& guild);
    // What the form says, as a record without a uid and a name.
    void Describe(BRGuildBase& guild) const;

    void SelectGuildMark(std::int32_t page);
    METHODS(SelectGuildMark)

protected:
    void Created() override;
    void Start() override;

private:
    void BindText(Link<InputField> input, Reactive<std::string>& value);
    void WireMarks();
    void WireColors();
    void WireJoinType();
    void WireLevelLimit();
    void ShowCost();
    void Found();

    AimedGuard founding;
};
