/*
 * Keeps the values of a guild form and its controls in step, and founds a guild from them. Each
 * value is reactive: a control writes to it, and its subscription draws the controls that show it.
 * Fill loads an existing guild before Start, because the carousel takes its first page from there
 * just once. Describe reads the values back into a record, for founding as well as for other users
 * of the form.
 */
#include "screens/guild_members/guild_list_create_guild_ui.h"

#include "base/enums/modes/join_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "content/rows/guild_rows.h"
#include "content/texts/bm_string.h"
#include "content/texts/word_filter.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_art.h"
#include "data/rules/guild/guild_rows.h"
#include "engine/core/numbers.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/message_popups.h"
#include "net/protocol/game/guild_members.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(GuildListCreateGuildUI)

namespace {

// Indexed by the join type, in the same order as the toggles in WireJoinType.
constexpr std::int32_t JoinTypeTexts[] = {1406, 1682, 1683};
constexpr std::int32_t ForbiddenNameText = 8501;
constexpr std::int32_t RanksPerStep = 10;

// Fill and WireMarks both take the emblems from here, since a page number found in one order would
// point at another emblem in a different one.
Rows<GuildMark> MarksInOrder()
{
    auto marks = BMGuild::guildMark();
    SortBy(marks, [](const auto& row) { return row->Index; });
    return marks;
}

} // namespace

void GuildListCreateGuildUI::Fill(const BRGuildBase& guild)
{
    const auto marks = MarksInOrder();
    const auto own = std::ranges::find(marks, guild.MarkFlag, [](const auto& row) { return row->Index; });
    // A page is a position, not the emblem's Index. With Index values 1, 3 and 7, a MarkFlag of 7
    // gives page 2. An unknown flag falls back to page 0.
    guildMoveTargetMarkIndex = own != marks.end() ? static_cast<std::int32_t>(own - marks.begin()) : 0;
    guildMarkIndex.Set(guild.MarkFlag);
    guildColorIndex.Set(guild.MarkColorIndex);
    guildName.Set(guild.Name);
    levelLimit.Set(guild.JoinRank);
    guildOpenType.Set(guild.JoinType);
    guildDesc.Set(guild.Introduction);
}

// The name is left alone, so Found sets it separately. The match record is a new one, not taken
// from the form.
void GuildListCreateGuildUI::Describe(BRGuildBase& guild) const
{
    guild.Introduction = guildDesc.Value();
    guild.JoinRank = levelLimit.Value();
    guild.JoinType = guildOpenType.Value();
    guild.MarkColorIndex = guildColorIndex.Value();
    guild.MarkFlag = guildMarkIndex.Value();
    guild.GuildWarsMatch = Ref<BRGuildWarsMatch>::Make();
}

// This just starts the movement. The chosen index follows from the carousel's page in WireMarks,
// so a press and a drag end in the same place.
void GuildListCreateGuildUI::SelectGuildMark(std::int32_t page)
{
    guildMarkColor->Object()->Show(false);
    guildMarkScrollView->snapRect->LerpToPage(page);
}

// The colour sample is a template for the copies that WireColors makes, so it stays hidden itself.
void GuildListCreateGuildUI::Created()
{
    colorOrigin->Show(false);
    colorPicker->Show(false);
}

// The name field, the cost and the button are tested because a form may lack them; the other
// controls must be linked.
void GuildListCreateGuildUI::Start()
{
    if (guildNameInputField)
        BindText(guildNameInputField, guildName);
    BindText(guildDescInputField, guildDesc);
    WireMarks();
    WireColors();
    WireJoinType();
    WireLevelLimit();
    if (costReward)
        ShowCost();
    if (createBtn)
        createBtn->OnPress().Subscribe(this, [this] { Found(); });
}

// Binds both ways. The comparison ends the round trip: typed text sets the value, the value comes
// back, and equal text isn't written into the field again. The value is captured by reference, so
// it must live as long as the form, as its own members do.
void GuildListCreateGuildUI::BindText(Link<InputField> input, Reactive<std::string>& value)
{
    value.Subscribe(this, [input](const std::string& text) {
        if (text != input->Text())
            input->SetText(text);
    });
    input->OnValue().Subscribe(this, [&value](const std::string& text) { value.Set(text); });
}

// The emblem counts as soon as the carousel makes for it, and stands in its colour while that rests.
void GuildListCreateGuildUI::WireMarks()
{
    guildMarkIndex.Subscribe(this, [this](std::int32_t index) { BMGuild::SetGuildIconFromMarkIndex(index, guildMarkColor); });
    guildMarkScrollView->SetItemList(MarksInOrder());
    guildMarkScrollView->OnItemSelect().Subscribe(this, [this](const auto& item) { SelectGuildMark(item->pos); });

    const auto carousel = guildMarkScrollView->snapRect;
    carousel->Init(guildMoveTargetMarkIndex);
    carousel->currentPage.Subscribe(this, [this](std::int32_t page) {
        // The page turns into an emblem through the list's items. A page past the end, as with an
        // empty list, leaves the index as it was.
        if (const auto& marks = guildMarkScrollView->item; page < std::ssize(marks))
            guildMarkIndex.Set(marks[static_cast<std::size_t>(page)]->index);
    });
    // New items mean new pages, so the carousel is set up again after the list is replaced.
    guildMarkScrollView->OnItemListReplace().Subscribe(this, [carousel] { carousel->Init(); });
    carousel->dragable.NotNone().Subscribe(this, [this] { guildMarkColor->Object()->Show(false); });
    carousel->OnFocusObject().Subscribe(this, [this] { guildMarkColor->Object()->Show(true); });
}

void GuildListCreateGuildUI::WireColors()
{
    // One choice colours the picker's button, the emblem over the carousel and the emblem sample,
    // and closes the picker.
    guildColorIndex.Subscribe(this, [this](std::int32_t index) {
        colorPicker->Show(false);
        for (const auto& image : {colorPickerColor, guildMarkColor, guildMarkColorObj->image1})
            image->SetColor(BMGuild::GetGuildIconColor(index));
    });
    guildMarkColorObj->Object()->Get<Button>()->OnPress().Subscribe(this, [this] { colorPicker->Show(true); });

    auto colors = BMGuild::guildMarkColor();
    SortBy(colors, [](const auto& row) { return row->Index; });
    for (const auto& row : colors) {
        const auto choice = colorOrigin->Copy(colorOrigin->Parent());
        choice->Show(true);
        choice->ChildList().front()->Get<Image>()->SetColor(row->ToColor());
        // Also the present colour closes the picker.
        choice->Get<Button>()->OnPress().Subscribe(this, [this, index = row->Index] { guildColorIndex.SetAndNotify(index); });
    }
}

void GuildListCreateGuildUI::WireJoinType()
{
    // The position in this array is the join type that gets stored, so the order must match the
    // numbers of JoinType.
    const std::array toggles{guildTypeOpenToggle, guildTypeCloseToggle, guildTypeHideToggle};
    guildOpenType.Subscribe(this, [this, toggles](std::int32_t type) {
        // Setting all three keeps exactly one on for types 0 to 2. Any other type turns them all
        // off and leaves the text unchanged.
        for (std::int32_t i = 0; i < std::ssize(toggles); ++i)
            toggles[i]->SetOn(i == type);
        if (type >= 0 && type < std::ssize(JoinTypeTexts))
            guildTypeText->SetText(BMString::GetString(JoinTypeTexts[type]));
    });
    for (std::int32_t i = 0; i < std::ssize(toggles); ++i)
        toggles[i]->OnSwitchedOn().Subscribe(this, [this, i] { guildOpenType.Set(i); });
}

// The slider's first value is only where its knob stands.
void GuildListCreateGuildUI::WireLevelLimit()
{
    levelLimit.Subscribe(this, [this](std::int32_t rank) {
        // Ranks go by tens and the slider starts at 0: rank 10 stands at 0, and rank 30 at 30 / 10
        // - 1 = 2. The way back cuts off the fraction, so 2.7 becomes 2 and gives 2 * 10 + 10 =
        // 30.
        guildLevelLimitSlider->SetValue(static_cast<float>(rank) / RanksPerStep - 1);
        guildLevelLimitText->SetText(rank);
    });
    guildLevelLimitSlider->OnValue().Skip(1).Subscribe(
        this, [this](float step) { levelLimit.Set(Truncate(step) * RanksPerStep + RanksPerStep); });
}

void GuildListCreateGuildUI::ShowCost()
{
    costReward->Init(Ref<BRResourceInfo>::Make(ResourceType::Gold, -1, -1, BMGuild::guildCommonInfo().CreateGold));
}

// A founded guild has no reply of its own to wait for: the screen asks for it, and leaves.
void GuildListCreateGuildUI::Found()
{
    // The name is tested before anything is sent. A forbidden one brings a toast, and the form
    // keeps its values for another try.
    if (BMString::HasSlang(guildName.Value(), IMPL_SLANG_FILTER::SLANG_FILTER_NICKNAME)) {
        BMPopupBox::ShowToast(BMString::GetString(ForbiddenNameText));
        return;
    }
    founding.Send([&] {
        const auto guild = Ref<BRGuild>::Make();
        guild->Name = guildName.Value();
        Describe(*guild);
        GameServer::CreateGuildReq(guild);
    });
}
