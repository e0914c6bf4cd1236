#include "screens/guild_wars/guild_wars_buff_scroll_view.h"

#include "data/rules/guild/guild_buffs.h"
#include "engine/ui/controls/button.h"

COMPONENT(GuildWarsBuffScrollViewItem)
COMPONENT(GuildWarsBuffScrollView)

void GuildWarsBuffScrollViewItem::Created()
{
    isSelected.Subscribe(this, [this](bool selected) {
        const Color color = selected ? selectColor : defaultColor;
        checkImage->Show(selected);
        icon->SetColor(color);
        buffDescText->SetColor(color);
        buffBoxImage->SetColor(color);
    });
}

void GuildWarsBuffScrollViewItem::Init(const Ref<const GuildWarBuffInfo>& buff)
{
    info = buff;
    icon->Init(buff->BuffID);
    buffDescText->SetText(BMGuild::GetGuildWarsbuffDesc(buff->BuffID));
}

void GuildWarsBuffScrollView::ShowBuffs(const std::vector<std::int32_t>& selected)
{
    SetItemList(BMGuild::GetGuildWarsBuffList());
    SetSelectBuff(selected);
}

void GuildWarsBuffScrollView::SetSelectBuff(const std::vector<std::int32_t>& buffIDs)
{
    for (const auto& buff : item)
        std::ranges::count(buffIDs, buff->GetBuffID()) > 0 ? buff->Select() : buff->Deselect();
    _subjectChangeSelectBuff.Publish(0);
}

std::vector<std::int32_t> GuildWarsBuffScrollView::GetSelectedBuffList() const
{
    std::vector<std::int32_t> selected;
    for (const auto& buff : item)
        if (buff->IsSelected())
            selected.push_back(buff->GetBuffID());
    std::ranges::sort(selected);
    return selected;
}

void GuildWarsBuffScrollView::InitFirstItem(Link<SceneObject> view)
{
    const auto buff = view->Get<GuildWarsBuffScrollViewItem>();
    if (isSelectable)
        buff->button->OnPress().Subscribe(this, [this, buff] { Toggle(*buff); });
}

void GuildWarsBuffScrollView::Toggle(GuildWarsBuffScrollViewItem& buff)
{
    if (buff.IsSelected())
        buff.Deselect();
    else if (GetSelectedBuffList().size() < MostSelected)
        buff.Select();
    else
        return;
    _subjectChangeSelectBuff.Publish(0);
}
