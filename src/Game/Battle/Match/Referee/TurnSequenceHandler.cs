using Korvu.Realtime;

namespace Varnkit;

/// <summary>Lets the current player end the turn.</summary>
public class TurnSequenceHandler(MasterServerManager server) : ServerHandler(server)
{
    public override void OnEvent(EventData data)
    {
        if (data.Code == NetworkProtocol.StopTurn && server.Hear(server.currentPlayerID, data.Sender) is { } player)
            OnStopTurn(player);
    }

    public virtual void OnStopTurn(PlayerInfo player)
    {
        server.Grant();
        player.hasTakenAnyAction |= server.gameState.timeRemaining > 0;
        server.StopTurn();
    }
}
