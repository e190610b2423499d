#include "App/Common/Bonuses/BonusManager.h"
