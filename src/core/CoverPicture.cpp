#include "core/CoverPicture.h"

#include "engine/base/Log.h"
#include "engine/paint/Picture.h"
#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CoverPicture, Component, file)

void CoverPicture::OnEnable() {
    std::optional<Bitmap> bitmap = Bitmap::Load("assets/look/" + file);
    if (!bitmap) return Log::Error("There is no picture {}.", file);
    GetComponent<Image>()->SetPicture(Picture::FromBitmap(std::move(*bitmap)));
    OnFrame();
}

void CoverPicture::OnFrame() {
    const auto picture = GetComponent<Image>()->picture();
    const GameObject* page = object().parent();
    if (!picture || !page || !page->rect()) return;
    const Vec2 room = page->rect()->Size(), size = picture->Size();
    rect().SetSize(size * std::max(room.x / size.x, room.y / size.y));
}

void CoverPicture::OnDisable() {
    GetComponent<Image>()->SetPicture(nullptr);
}

}  // namespace harvale
