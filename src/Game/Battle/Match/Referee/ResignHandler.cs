using Korvu.Realtime;

namespace Korvu.Gameplay;

public class ResignHandler(MasterServerManager server) : ServerHandler(server)
{
    const int DeadlyDamage = 1000;

    public override void OnEvent(EventData data)
    {
        if (data.Code == NetworkProtocol.ServerPlayerResign)
            OnPlayerStatsChange(data.Content, data.Sender);
    }

    public virtual void OnPlayerStatsChange(object? data, int sender)
    {
        var message = WireRecord.Read<PlayerResignMessage>(data);
        if (server.gameFinished || server.GetPlayer(message.photonId) is not { } player || !player.IsOnDevice(sender))
            return;
        server.RaiseNetworkEvent(
            actorID: null, NetworkProtocol.ClientPlayerResign, (object?[]?)data, ReceiverGroup.All);
        player.life.baseValue -= DeadlyDamage;
    }
}
