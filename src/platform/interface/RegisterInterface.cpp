#include "platform/interface/RegisterInterface.h"
