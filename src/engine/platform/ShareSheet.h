#pragma once
/// Hands a text and a picture to another app. This default does nothing.

#include <string>

namespace harvale {

struct SharedThing {
    std::string text;
    std::string subject;  ///< for apps that take one, such as mail
    std::string file;     ///< a picture's path; "" for none
    std::string app;      ///< the app that gets it; "" lets the player choose
};

class ShareSheet {
public:
    virtual ~ShareSheet() = default;
    virtual bool IsInstalled(const std::string& app) const { return false; }
    virtual void Share(const SharedThing& thing) {}
};

}  // namespace harvale
