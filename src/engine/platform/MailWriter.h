#pragma once
/// Opens a new mail for the player to send.

#include <string>
#include <vector>

namespace harvale {

struct MailDraft {
    std::string address;
    std::string subject;
    std::string text;
    std::vector<std::string> files;  ///< paths of attachments
};

class MailWriter {
public:
    virtual ~MailWriter() = default;
    virtual void Write(const MailDraft& draft) = 0;
};

}  // namespace harvale
