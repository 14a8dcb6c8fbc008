#pragma once
/// A function that one folder calls and a feature provides, without an include between them. The feature assigns it
/// when the program starts; until then, calls return a default answer:
///
///     struct LobbyPort { Port<bool()> isInLobby{"isInLobby"}; };     // in core/ports/Lobby.h
///     lobbyPort.isInLobby = [] { return Lobby::IsInLobby(); };       // in the feature's connect function
///     if (lobbyPort.isInLobby()) ...                                 // in any folder: false until then
///
/// A new game in the same process, as tests start them, begins with all ports empty.

#include <functional>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/ProcessValue.h"

namespace harvale {

class PortBase : protected ProcessValues {
public:
    PortBase(const PortBase&) = delete;

    /// Names of all ports to which no feature has assigned a function.
    static std::vector<std::string_view> Unanswered();

protected:
    explicit PortBase(std::string_view name) : name(name) { All().push_back(this); }
    ~PortBase() = default;
    virtual bool IsAnswered() const = 0;

private:
    static std::vector<const PortBase*>& All();
    std::string_view name;
};

template <class Signature>
class Port;

template <class Result, class... Args>
class Port<Result(Args...)> final : public PortBase {
public:
    using Function = std::function<Result(Args...)>;

    /// `quiet` answers until a feature does. Without it, that answer is false, 0, "" or nothing.
    explicit Port(std::string_view name, Function quiet = {}) : PortBase(name), quiet(std::move(quiet)) {
        Resets().push_back([this] { answer = nullptr; });
    }

    Port& operator=(Function function) {
        answer = std::move(function);
        return *this;
    }
    Result operator()(Args... args) const {
        // Calls a copy: the function may assign another one to this port.
        const Function call = answer ? answer : quiet;
        return call ? call(std::forward<Args>(args)...) : Result();
    }
    /// True once a feature has assigned its function.
    explicit operator bool() const { return bool(answer); }

private:
    bool IsAnswered() const override { return bool(answer); }

    Function answer, quiet;
};

}  // namespace harvale
