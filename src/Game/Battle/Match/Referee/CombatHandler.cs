using Korvu.Realtime;

/// <summary>Lets the current player attack.</summary>
public class CombatHandler(MasterServerManager server) : ServerHandler(server)
{
    public override void OnEvent(EventData data)
    {
        if (data.Code == NetworkProtocol.FightPlayer)
            OnFightPlayer(data.Content, data.Sender);
        else if (data.Code == NetworkProtocol.FightCreature)
            OnFightCreature(data.Content, data.Sender);
    }

    public virtual void OnFightPlayer(object? data, int sender)
    {
        var message = Read<FightPlayerMessage>(data);
        if (server.Hear(message.attackingPlayerNetId, sender) is not { } player
            || server.Refuses(player, FindAttacker(player, message.cardInstanceId) is { } attacking ? Rulebook.WhyNotStrike(server.gameState, attacking, null) : Hindrance.NotThere))
            return;
        server.Grant();
        server.Relay(player, NetworkProtocol.PlayerAttacked, new PlayerAttackedMessage
        {
            attackingPlayerNetId = message.attackingPlayerNetId,
            attackingCardInstanceId = message.cardInstanceId,
        });
        server.Apply(solver => solver.FightPlayer(message.attackingPlayerNetId, message.cardInstanceId));
    }

    public virtual void OnFightCreature(object? data, int sender)
    {
        var message = Read<FightCreatureMessage>(data);
        if (server.Hear(message.attackingPlayerNetId, sender) is not { } player)
            return;
        var attacking = FindAttacker(player, message.attackingCardInstanceId);
        var attacked = server.gameState.GetOppositePlayer(player.photonID)!.GetZoneCard(GameZonesEnum.Board, message.attackedCardInstanceId);
        if (server.Refuses(player, attacking is null || attacked is null ? Hindrance.NotThere : Rulebook.WhyNotStrike(server.gameState, attacking, attacked)))
            return;
        server.Grant();
        server.Relay(player, NetworkProtocol.CreatureAttacked, new CreatureAttackedMessage
        {
            attackingPlayerNetId = message.attackingPlayerNetId,
            attackingCardInstanceId = message.attackingCardInstanceId,
            attackedCardInstanceId = message.attackedCardInstanceId,
        });
        server.Apply(solver => solver.FightCreature(player.photonID, attacking!, attacked!));
    }

    /// <summary>A fighter, or the weapon in the hand of the hero.</summary>
    static RuntimeCard? FindAttacker(PlayerInfo player, int instanceId) =>
        player.GetZoneCard(GameZonesEnum.Board, instanceId) ?? player.GetZoneCard(GameZonesEnum.Weapon, instanceId);
}
