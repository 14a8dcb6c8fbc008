#include "session/Components.h"

#include "session/signin/HV_Authenticator.h"
#include "session/signin/IntroPages.h"

namespace harvale {

void RegisterSessionComponents() {
    RegisterComponents<HV_Authenticator, IntroPages>();
}

}  // namespace harvale
