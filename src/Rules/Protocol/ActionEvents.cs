namespace Varnkit;

/// <summary>Reads the actions that players request, and creates the events that report them to the opponent.</summary>
public static class ActionEvents
{
    /// <summary>Reads the action that an event requests. Returns null if it requests none.</summary>
    /// <param name="currentPlayer">The network id of the player whose turn it is.</param>
    public static MatchAction? Read(byte code, object? content, int currentPlayer)
    {
        switch (code)
        {
            case NetworkProtocol.MoveCard when WireRecord.Read<MoveCardMessage>(content) is var play:
                return play is { originZoneId: (int)GameZonesEnum.Hand, destinationZoneId: (int)GameZonesEnum.Board }
                    ? new MatchAction.PlayCard(
                        play.playerNetId, play.cardInstanceId, play.boardIndex, play.targetInfo, play.allIndexs)
                    : null;
            case NetworkProtocol.FightPlayer when WireRecord.Read<FightPlayerMessage>(content) is var attack:
                return new MatchAction.Attack(attack.attackingPlayerNetId, attack.cardInstanceId, null);
            case NetworkProtocol.FightCreature when WireRecord.Read<FightCreatureMessage>(content) is var fight:
                return new MatchAction.Attack(
                    fight.attackingPlayerNetId, fight.attackingCardInstanceId, fight.attackedCardInstanceId);
            case NetworkProtocol.SendKorvuPower when WireRecord.Read<ActivateKorvuPowerMessage>(content) is var power:
                return new MatchAction.UsePower(power.playerNetId, power.targetInfo);
            case NetworkProtocol.StopTurn:
                return new MatchAction.EndTurn(currentPlayer);
            default:
                return null;
        }
    }

    /// <summary>
    /// Creates the event that tells the other player's device about an action. Call this before the action changes the
    /// state.
    /// </summary>
    public static (byte Code, SeralizedMessage Message) CreateEvent(MatchAction action, GameState state)
    {
        switch (action)
        {
            case MatchAction.PlayCard play:
                var card = NetworkingUtils.GetNetCard(state.players[play.Player].hand.Find(play.Card)!);
                card.boardIndex = play.BoardIndex;
                return (NetworkProtocol.CardMoved, new CardMovedMessage
                {
                    playerNetId = play.Player,
                    card = card,
                    originZoneId = (int)GameZonesEnum.Hand,
                    destinationZoneId = (int)GameZonesEnum.Board,
                    targetInfo = play.Target ?? new(),
                    allIndexs = play.Row ?? [],
                });
            case MatchAction.Attack { Fighter: { } fighter } fight:
                return (NetworkProtocol.CreatureAttacked, new CreatureAttackedMessage
                {
                    attackingPlayerNetId = fight.Player, attackingCardInstanceId = fight.Attacker,
                    attackedCardInstanceId = fighter,
                });
            case MatchAction.Attack heroAttack:
                return (NetworkProtocol.PlayerAttacked, new PlayerAttackedMessage
                {
                    attackingPlayerNetId = heroAttack.Player,
                    attackingCardInstanceId = heroAttack.Attacker,
                });
            case MatchAction.UsePower power:
                return (NetworkProtocol.ActivateKorvuPower, new ActivateKorvuPowerMessage
                {
                    playerNetId = power.Player,
                    targetInfo = power.Target ?? new(),
                });
            default:
                throw new ArgumentException($"{action} is not told to one player alone.", nameof(action));
        }
    }
}
