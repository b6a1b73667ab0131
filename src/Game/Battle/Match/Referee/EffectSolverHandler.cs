using Korvu.Realtime;

namespace Varnkit;

/// <summary>Handles requests to use the power, a special ability of each Korvu.</summary>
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
