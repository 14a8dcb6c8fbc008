#pragma once
/// Of several requests for the same thing only the last one counts. The player taps one address, then another, and
/// leaves before either has answered:
///
///     Latest details{*this};    // a member of the component that asks
///
///     Task<> Wallet::OpenDetails(std::string addressId, Ref<Button> row) {
///         const Latest::Turn turn = details.Begin(row);    // this row is busy; the one before is free again
///         const auto reply = co_await HV_Requests::instance()->GetDetails(addressId);
///         if (!turn.Counts()) co_return;
///         reply.success ? Show(reply.result) : ShowFailure(reply);
///     }
///
///     void Wallet::OnClosed() { details.Drop(); }    // what is still under way opens nothing any more
///
/// A request that was already sent goes on; only its answer has no effect here.

#include <optional>

#include "core/BusyButton.h"
#include "core/Cover.h"

namespace harvale {

class Latest {
public:
    explicit Latest(const Component& asker) : asker(asker) {}
    Latest(const Latest&) = delete;
    ~Latest() { Drop(); }

    /// One of the requests, from its start until this goes out of scope.
    class [[nodiscard]] Turn {
    public:
        /// False once another one has begun, it was dropped, or the component that asked is gone.
        bool Counts() const { return latest && latest->asker.HasObject(); }

        Turn(const Turn&) = delete;
        ~Turn() { End(); }

    private:
        friend class Latest;
        explicit Turn(Latest& latest) : latest(&latest) { latest.Replace(this); }
        Turn(Latest& latest, Ref<Button> button) : latest(&latest), button(button) { latest.Replace(this); }
        Turn(Latest& latest, Ref<GameObject> cover) : latest(&latest), cover(cover) { latest.Replace(this); }
        void End() {
            if (latest) latest->last = nullptr;
            latest = nullptr;
            button.reset();
            cover.reset();
        }

        Latest* latest;  // none once it has ended
        std::optional<BusyButton> button;
        std::optional<Cover> cover;
    };

    /// Ends the turn before, and frees what that held.
    Turn Begin() { return Turn(*this); }
    Turn Begin(Ref<Button> button) { return {*this, button}; }
    Turn Begin(Ref<GameObject> cover) { return {*this, cover}; }
    /// Ends the last turn when the player goes on.
    void Drop() { Replace(nullptr); }

    /// The last request has not answered yet, and somebody still waits for it.
    bool IsUnderWay() const { return last; }

private:
    /// What both turns hold never gets free in between.
    void Replace(Turn* next) {
        if (last) last->End();
        last = next;
    }

    const Component& asker;
    Turn* last = nullptr;
};

}  // namespace harvale
