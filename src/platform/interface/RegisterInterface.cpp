#include "platform/interface/RegisterInterface.h"

#include "platform/content/Resources.h"
#include "platform/text/Font.h"

namespace qv {

void RegisterInterface() { Resources::All().SetLoader<Font>(Font::Load); }

}  // namespace qv
