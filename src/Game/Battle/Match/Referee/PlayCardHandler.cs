using Korvu.Realtime;

public class PlayCardHandler(MasterServerManager server) : ServerHandler(server)
{
    public override void OnEvent(EventData data)
    {
        if (data.Code == NetworkProtocol.MoveCard)
            OnMoveCard(data.Content, data.Sender);
    }

    public virtual void OnMoveCard(object? data, int sender) =>
        server.Execute(server.ReadRequest(NetworkProtocol.MoveCard, data, sender));
}
