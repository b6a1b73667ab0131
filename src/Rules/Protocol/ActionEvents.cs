/*
 * Translates between the network's action messages and the `PlayerAction` records that the rules
 * work with. An incoming request goes through `ReadAction`, which picks the message type by event
 * code and yields an action or null. An action then goes to `CreateEvent`, which builds the
 * announcement for the other player and its code. `CreateEvent` looks up a played card in the
 * hand, so it has to run while the card is still there. Neither method changes the game state.
 */
namespace Varnkit;

/// <summary>
/// Reads the actions that players request, and creates the events that inform the opponent about these actions.
/// </summary>
public static class ActionEvents
{
    /// <summary>Returns null if the event does not request an action.</summary>
    public static PlayerAction? ReadAction(byte code, object? content, int currentPlayer)
    {
        // The `is var message` guards match whatever was read, null included; they only give the
        // result a name within the case.
        switch (code)
        {
            // Only a move from the hand to the board counts as playing a card. Other zone pairs
            // give null, just like an unknown code.
            case NetworkProtocol.MoveCard when WireRecord.Read<MoveCardMessage>(content) is var message:
                return message is
                { originZoneId: (int)GameZonesEnum.Hand, destinationZoneId: (int)GameZonesEnum.Board }
                    ? new PlayerAction.PlayCard(message.playerNetId, message.cardInstanceId, message.boardIndex,
                        message.targetInfo, message.allIndexs)
                    : null;
            case NetworkProtocol.FightPlayer when WireRecord.Read<FightPlayerMessage>(content) is var message:
                // A null `Fighter` marks an attack on the opposing player, and `CreateEvent` tells
                // the two kinds of attack apart by it.
                return new PlayerAction.Attack(message.attackingPlayerNetId, message.cardInstanceId, Fighter: null);
            case NetworkProtocol.FightCreature when WireRecord.Read<FightCreatureMessage>(content) is var message:
                return new PlayerAction.Attack(
                    message.attackingPlayerNetId, message.attackingCardInstanceId, message.attackedCardInstanceId);
            case NetworkProtocol.SendKorvuPower
                when WireRecord.Read<ActivateKorvuPowerMessage>(content) is var message:
                return new PlayerAction.UsePower(message.playerNetId, message.targetInfo);
            // The content is ignored here, so the turn that ends is that of the `currentPlayer`
            // passed by the caller.
            case NetworkProtocol.StopTurn:
                return new PlayerAction.EndTurn(currentPlayer);
            default:
                return null;
        }
    }

    /// <summary>Creates the event for the opponent. Call this before the action is executed.</summary>
    public static (byte Code, SeralizedMessage Message) CreateEvent(PlayerAction action, GameState state)
    {
        switch (action)
        {
            case PlayerAction.PlayCard(var playerId, var instanceId, var boardIndex, var target,
                var boardIndicesOfAllFighters):
                var netCard = NetworkingUtils.GetNetCard(state.players[playerId].hand.Find(instanceId)!);
                // The copied index is the one the card has in the hand, so the requested position
                // replaces it. Only the record changes, not the runtime card.
                netCard.boardIndex = boardIndex;
                return (NetworkProtocol.CardMoved, new CardMovedMessage
                {
                    playerNetId = playerId,
                    card = netCard,
                    originZoneId = (int)GameZonesEnum.Hand,
                    destinationZoneId = (int)GameZonesEnum.Board,
                    targetInfo = target ?? new(),
                    allIndexs = boardIndicesOfAllFighters ?? [],
                });
            // Must stay above the general `Attack` case, which matches attacks on fighters too.
            case PlayerAction.Attack { Fighter: { } attackedFighterId } attack:
                return (NetworkProtocol.CreatureAttacked, new CreatureAttackedMessage
                {
                    attackingPlayerNetId = attack.Player,
                    attackingCardInstanceId = attack.Attacker,
                    attackedCardInstanceId = attackedFighterId,
                });
            case PlayerAction.Attack attack:
                return (NetworkProtocol.PlayerAttacked, new PlayerAttackedMessage
                {
                    attackingPlayerNetId = attack.Player,
                    attackingCardInstanceId = attack.Attacker,
                });
            case PlayerAction.UsePower power:
                return (NetworkProtocol.ActivateKorvuPower, new ActivateKorvuPowerMessage
                {
                    playerNetId = power.Player,
                    targetInfo = power.Target ?? new(),
                });
            // `EndTurn` lands here, so callers have to announce the end of a turn by another
            // route.
            default:
                throw new ArgumentException($"{action} is not told to one player alone.", nameof(action));
        }
    }
}
