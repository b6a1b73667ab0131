using Korvu.Realtime;

namespace Varnkit;

/// <summary>Handles the requests of players to use the power of their Korvu.</summary>
public class EffectSolverHandler(MasterServerManager server) : ServerHandler(server)
{
    public override void OnEvent(EventData data)
    {
        if (data.Code == NetworkProtocol.SendKorvuPower)
            OnSendPower(data.Content, data.Sender);
    }

    public virtual void OnSendPower(object? data, int sender) =>
        server.Execute(server.ReadRequest(NetworkProtocol.SendKorvuPower, data, sender));
}
