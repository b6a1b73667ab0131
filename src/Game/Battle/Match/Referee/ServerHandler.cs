using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Varnkit;

/// <summary>Handles messages from the players to the referee.</summary>
public abstract class ServerHandler(MasterServerManager server) : IRealtimeCallbacks
{
    protected readonly MasterServerManager server = server;

    public virtual void RegisterNetworkHandlers() => NetworkingService.Client.AddCallbacks(this);

    public virtual void UnregisterNetworkHandlers() => NetworkingService.Client.RemoveCallbacks(this);

    public virtual void OnStartTurn() { }

    public virtual void OnEndTurn() { }

    public virtual void OnEvent(EventData data) { }

    public virtual void OnSeedsReceived(int[] seeds) { }
}
