using Korvu.Realtime;

public class CombatHandler(MasterServerManager server) : ServerHandler(server)
{
    public override void OnEvent(EventData data)
    {
        if (data.Code == NetworkProtocol.FightPlayer)
            OnFightPlayer(data.Content, data.Sender);
        else if (data.Code == NetworkProtocol.FightCreature)
            OnFightCreature(data.Content, data.Sender);
    }

    public virtual void OnFightPlayer(object? data, int sender) =>
        server.Execute(server.ReadRequest(NetworkProtocol.FightPlayer, data, sender));

    public virtual void OnFightCreature(object? data, int sender) =>
        server.Execute(server.ReadRequest(NetworkProtocol.FightCreature, data, sender));
}
