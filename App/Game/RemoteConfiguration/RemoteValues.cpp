#include "App/Game/RemoteConfiguration/RemoteValues.h"

#include "Engine/Records/Record.h"

namespace Varnholt {

DESCRIBE(TestGroup, GroupName, TestName);
DESCRIBE(ApplicationVersionRemoteConfigData, minv);
DESCRIBE(VibrationRemoteConfigData, isOn);
DESCRIBE(InternetRemoteConfigData, CanPlayWithoutInternet, InternetTimeoutTimeInSeconds);
DESCRIBE(InterstitialsRemoteConfigData, isOn, SessionNumber, TimeSettings, TimeSettingsByCampaign);

}  // namespace Varnholt
