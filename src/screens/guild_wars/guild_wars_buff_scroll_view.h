#pragma once

#include "content/rows/guild_rows.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/text/bctm_pro.h"
#include "screens/guild_wars/guild_wars_buff_icon.h"

class Button;

class GuildWarsBuffScrollViewItem : public Component {
public:
    Link<Button> button;
    Link<GuildWarsBuffIcon> icon;
    Link<BCTMPro> buffDescText;
    Link<Image> buffBoxImage; // the frame
    Color defaultColor, selectColor;
    Link<SceneObject> checkImage;
    FIELDS_OF(Component, button, icon, buffDescText, buffBoxImage, defaultColor, selectColor, checkImage)

    Ref<const GuildWarBuffInfo> info;

    void Init(const Ref<const GuildWarBuffInfo>& buff);
    std::int32_t GetBuffID() const { return info->BuffID; }

    void Select() { isSelected.Set(true); }
    void Deselect() { isSelected.Set(false); }
    bool IsSelected() const { return isSelected.Value(); }

protected:
    void Created() override;

private:
    Reactive<bool> isSelected;
};

// All war buffs, of which some are marked. The player may mark two, or, in a list that only informs, none.
class GuildWarsBuffScrollView : public RowScrollView<GuildWarsBuffScrollViewItem, Ref<const GuildWarBuffInfo>> {
public:
    static constexpr std::int32_t MostSelected = 2;

    bool isSelectable = false;
    FIELDS_OF(RowScrollView, isSelectable)

    void ShowBuffs(const std::vector<std::int32_t>& selected);
    void SetSelectBuff(const std::vector<std::int32_t>& buffIDs);
    // Ascending.
    std::vector<std::int32_t> GetSelectedBuffList() const;
    Stream<std::int32_t> OnChangeSelectBuff() const { return _subjectChangeSelectBuff; }

protected:
    void InitFirstItem(Link<SceneObject> view) override;

private:
    void Toggle(GuildWarsBuffScrollViewItem& buff);

    Subject<std::int32_t> _subjectChangeSelectBuff;
};
