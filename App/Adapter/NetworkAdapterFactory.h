#pragma once

#include "App/Adapter/LocalNetworkAdapter.h"
#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Common {

// The road of this process: both queues and the adapter between them.
class NetworkAdapterFactory final : public IManager {
 public:
  ClientMessageDispatcher& ClientDispatcher() { return _client; }
  ServerMessageDispatcher& ServerDispatcher() { return _server; }
  IClientAdapter& ClientAdapter() { return _adapter; }
  IServerAdapter& ServerAdapter() { return _adapter; }

 private:
  ClientMessageDispatcher _client;
  ServerMessageDispatcher _server;
  LocalNetworkAdapter _adapter{_client, _server};
};

}  // namespace Varnholt::Common
