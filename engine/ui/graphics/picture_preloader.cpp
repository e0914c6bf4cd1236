#include "engine/draw/atlas.h"
#include "engine/draw/painter.h"
#include "engine/draw/texture.h"
#include "engine/ui/graphics/graphic.h"

// Keeps pictures at hand that its screen will need at a moment when no frame may be late. A picture goes to the graphics card
// when it is first drawn, so each frame draws one page into the object's rectangle, which should be too small and faint to be
// seen.
class PicturePreloader : public Graphic {
public:
    std::vector<Ref<Atlas>> atlases;
    std::vector<Ref<Sprite>> sprites;
    FIELDS_OF(Graphic, atlases, sprites)

    void Draw(const DrawContext& context) override
    {
        if (waiting.empty() || waiting.back()->IsLate())
            return;
        Painter::DrawTexture(context.place, context.rect, waiting.back(), {0, 0, 1, 1}, context.color);
        waiting.pop_back();
    }

protected:
    void Start() override
    {
        Queue(sprites);
        for (const auto& atlas : atlases)
            Queue(atlas->Sprites());
    }

private:
    void Queue(const std::vector<Ref<Sprite>>& wanted)
    {
        for (const auto& sprite : wanted)
            if (std::ranges::count(waiting, sprite->texture) == 0)
                waiting.push_back(sprite->texture);
    }

    std::vector<Ref<Texture>> waiting;
};
COMPONENT(PicturePreloader)
