#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Dropdown, Control, options_, value, label, list, item)

void Dropdown::OnEnable() {
    Control::OnEnable();
    if (item) item->SetActive(false);
    Collapse();
    SetWithoutEvent(value);
}

void Dropdown::SetOptions(std::vector<std::string> options) {
    Collapse();
    options_ = std::move(options);
    SetWithoutEvent(0);
}

void Dropdown::AddOption(std::string option) {
    Collapse();
    options_.push_back(std::move(option));
    SetWithoutEvent(value);
}

void Dropdown::Set(int index) {
    const int before = value;
    SetWithoutEvent(index);
    if (value != before) onChanged.Raise(value);
}

void Dropdown::SetWithoutEvent(int index) {
    value = std::max(0, std::min(index, int(options_.size()) - 1));
    if (label) label->SetText(Caption());
}

const std::string& Dropdown::Caption() const {
    static const std::string none;
    return size_t(value) < options_.size() ? options_[size_t(value)] : none;
}

std::string_view Dropdown::RestingLook() const {
    return IsExpanded() ? "focused" : "";
}

// --- The list --------------------------------------------------------------------------------------------------------

bool Dropdown::IsExpanded() const {
    return list && list->IsActiveSelf();
}

void Dropdown::OnTap(const PointerEvent&) {
    if (!CanBeUsed()) return;
    if (IsExpanded())
        Collapse();
    else
        Expand();
}

void Dropdown::Expand() {
    if (!list || !item || IsExpanded() || options_.empty()) return;
    list->SetActive(true);
    for (int i = 0; i < int(options_.size()); ++i) AddRow(i);
    Layout::Rebuild(*list->rect());
    PlaceList();
    ShowState();
}

void Dropdown::AddRow(int index) {
    const Ref<GameObject> row = GameObject::Clone(*item, item->parent());
    row->SetActive(true);
    const Ref<Button> button = row->GetComponent<Button>();
    if (!button) return;
    button->SetCaption(options_[size_t(index)]);
    const Ref<Dropdown> self = this;
    button->onClick.Add([self, index] {
        self->Collapse();
        self->Set(index);
    });
}

/// Below the control, or above it where the canvas ends too soon.
void Dropdown::PlaceList() {
    const Ref<Canvas> canvas = object().GetComponentInParent<Canvas>();
    if (!canvas) return;
    const float room = canvas->WorldToScreen(rect().WorldCorners()[0]).y / canvas->Scale();
    const bool isBelow = room >= list->rect()->Height();
    const Vec2 pivot(0.5F, isBelow ? 1 : 0);
    const float gap = std::abs(list->rect()->AnchoredPosition().y);
    list->rect()->SetAnchors({0, 1 - pivot.y}, {1, 1 - pivot.y});
    list->rect()->SetPivot(pivot);
    list->rect()->SetAnchoredPosition({0, isBelow ? -gap : gap});
}

void Dropdown::Collapse() {
    if (!IsExpanded()) return;
    for (GameObject* row : item->parent()->children()) {
        if (row != item.Get()) GameObject::Destroy(Ref<GameObject>(row));
    }
    list->SetActive(false);
    if (IsActiveAndEnabled()) ShowState();
}

/// A press beside the list folds it up and does nothing else.
void Dropdown::OnFrame() {
    Control::OnFrame();
    if (!IsExpanded() || !Input::Get().IsPointerPressed()) return;
    const Ref<GameObject> front = Pointer::FrontElementAt(Input::Get().PointerPosition());
    if (front && (front == &object() || front->IsBelow(object()))) return;
    Collapse();
    Pointer::Cancel();
}

void Dropdown::OnDisable() {
    Collapse();
    Control::OnDisable();
}

}  // namespace harvale
