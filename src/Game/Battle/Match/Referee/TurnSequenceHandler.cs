using Korvu.Realtime;

namespace Varnkit;

/// <summary>Lets the current player end the turn.</summary>
public class TurnSequenceHandler(MasterServerManager server) : ServerHandler(server)
{
    public override void OnEvent(EventData data)
    {
        if (data.Code == NetworkProtocol.StopTurn
            && server.ReadRequest(data.Code, data.Content, data.Sender) is { } action)
            OnStopTurn(server.GetPlayer(action.Player)!);
    }

    public virtual void OnStopTurn(PlayerInfo player)
    {
        player.hasTakenAnyAction |= server.gameState.timeRemaining > 0;
        server.StopTurn();
    }
}
