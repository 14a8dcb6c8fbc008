#include "core/widgets/Pager.h"

#include <fmt/format.h>

namespace harvale {

HARVALE_DEFINE_COMPONENT(Pager, Component, backBtn, nextBtn, label, page)

void Pager::OnCreate() {
    backBtn->onClick.Add([this] { onTurned.Raise(page - 1); });
    nextBtn->onClick.Add([this] { onTurned.Raise(page + 1); });
}

void Pager::Show(int wantedPage, int perPage, int total) {
    const int lastPage = std::max(total - 1, 0) / perPage;
    page = std::clamp(wantedPage, 0, lastPage);
    backBtn->SetInteractable(page > 0);
    nextBtn->SetInteractable(page < lastPage);
    label->SetText(fmt::format("{}-{} of {}", page * perPage + 1, std::min((page + 1) * perPage, total), total));
}

}  // namespace harvale
