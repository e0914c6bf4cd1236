#include "engine/ui/graphics/still_picture.h"

#include "engine/ui/screen.h"
#include "engine/ui/ui.h"

Link<StillPicture> StillPicture::Of(const SceneObject& original, Link<SceneObject> parent)
{
    const Vec3 pivot = original.transform.WorldPosition();
    const auto picture = parent->AddChild("StillPicture")->Add<StillPicture>();
    picture->Object()->transform.SetWorldPosition(pivot);
    picture->fromScreen = Affine::Of({-pivot.x, -pivot.y}, 0, Screen::ToCanvas({1, 1}));

    Painter::Begin();
    Ui::DrawObject(original);
    picture->recording = Painter::EndAsRecording();
    return picture;
}

void StillPicture::Draw(const DrawContext& context)
{
    Painter::DrawRecording(recording, context.place * fromScreen, context.color.a);
}
