using Korvu.Rules.Match;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>
    /// How many moves caused by attacks or abilities may fire further abilities in one turn. This stops cards that
    /// trigger each other endlessly.
    /// </summary>
    const int MaxTriggeredMoves = 100;

    /// <summary>The triggers of abilities that react to the move of another card.</summary>
    static readonly EnumSet<TriggerTypes> OtherCardMovedTriggers = EnumSet<TriggerTypes>.Of(
        TriggerTypes.Inspire, TriggerTypes.Spellburst, TriggerTypes.Imbue,
        TriggerTypes.OnRecruit, TriggerTypes.WhileActive);

    /// <summary>The number of moves in this turn caused by attacks or abilities, such as deaths.</summary>
    int triggeredMoveCount;

    /// <summary>
    /// Moves a card to another zone, for example from the hand to the board when it is played. The abilities that react
    /// to the move fire a moment later.
    /// </summary>
    public void MoveCard(
        int playerNetId, RuntimeCard card, GameZonesEnum originZone, GameZonesEnum destinationZone,
        TargetData? targetInfo)
    {
        try
        {
            var player = gameState.players[playerNetId];
            if (!ChangeZones(player, card, originZone, destinationZone)) return;
            if (operationDepth > 0 && ++triggeredMoveCount > MaxTriggeredMoves) return;
            gameState.clock.Schedule(environment.tables.moveTriggerDelay,
                () => FireMoveTriggers(new Move(gameState, card, originZone, destinationZone), player, targetInfo));
        }
        catch (Exception failure)
        {
            environment.ReportFailure(failure);
        }
    }

    /// <returns>False if the destination is full. The card then stays where it is.</returns>
    bool ChangeZones(PlayerInfo player, RuntimeCard card, GameZonesEnum originZone, GameZonesEnum destinationZone)
    {
        var type = card.definition.cardType
            ?? throw new InvalidOperationException($"Card {card.cardId.id} has no card type.");
        var destination = player.namedZones[destinationZone];

        // Spells and weapons only pass through the board, so they need no room there.
        if (!type.moveAfterTriggeringEffect && !destination.HasRoom && !destination.cards.Contains(card)) return false;

        if (type.cardTypeEnum == CardTypesEnum.Weapon && player.weapons.cards.Count == 1) player.weapons.RemoveCard(0);

        if (originZone != destinationZone)
        {
            player.namedZones[originZone].RemoveCard(card);
            destination.AddCard(card);
        }
        if (destinationZone == GameZonesEnum.Board)
        {
            card.SetDefaultPassives();
            SetDestroyConditions(card);
            SetTriggers(card);
        }
        if (type.moveAfterTriggeringEffect)
        {
            destination.RemoveCard(card);
            player.namedZones[environment.tables.GetZone(type.zoneId).gameZoneType].AddCard(card);
        }
        if (card.cardType == CardTypesEnum.Weapon) BreakIfUsedUp(card);
        return true;
    }

    void FireMoveTriggers(Move move, PlayerInfo player, TargetData? target)
    {
        using var operation = BeginOperation();
        var card = move.Card;
        var toBoard = move.Destination == GameZonesEnum.Board;
        var isSpellPlayed = toBoard && card.cardType == CardTypesEnum.Spell;

        TriggerEffect<OnCardLeftZoneTrigger, Move>(UnnamedTrigger, player, card, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Origin), target);
        TriggerEffect<OnCardEnteredZoneTrigger, Move>(TriggerTypes.OnPlay, player, card, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), target);
        TriggerEffect<OnComboTrigger, Move>(TriggerTypes.Combo, player, card, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), target);
        if (toBoard || move.Origin == GameZonesEnum.Board) player.board.SortBoardIndicies();
        TriggerEffect<OnWhileActive, Move>(TriggerTypes.WhileActive, player, card, move,
            static (trigger, _, move) => trigger.IsTrue(null, move.Card, move.State, move.Destination), target);

        foreach (var other in FindAll(player.board, OtherCardMovedTriggers))
        {
            FireInspire(move, player, other, target);
            if (isSpellPlayed) FireSpellTriggers(move, player, other);
            if (other.triggers.Contains(TriggerTypes.OnRecruit)) FireRecruit(move, player, other);
            FireWhileActive(move, player, other, target);
            TriggerEffect<OnWhileActive, Move>(TriggerTypes.WhileActive, player, other, move,
                static (trigger, other, move) => trigger.IsTrue(other, move.Card, move.State, move.Origin), target);
        }

        if (player.weapon is { } weapon)
        {
            FireInspire(move, player, weapon, target);
            FireWhileActive(move, player, weapon, target);
            if (isSpellPlayed) FireSpellTriggers(move, player, weapon);
        }

        // Counted at the end, because Combo only considers the cards that were played before this one.
        if (toBoard) player.cardsPlayedThisTurn++;
    }

    void FireInspire(Move move, PlayerInfo player, RuntimeCard other, TargetData? target) =>
        TriggerEffect<OnInspire, Move>(TriggerTypes.Inspire, player, other, move,
            static (trigger, other, move) => trigger.IsTrue(other, move.Card, move.Destination), target);

    void FireRecruit(Move move, PlayerInfo player, RuntimeCard other) =>
        TriggerEffect<OnRecruit, Move>(TriggerTypes.OnRecruit, player, other, move,
            static (trigger, other, move) => trigger.IsTrue(other, move.Card, move.State, move.Destination),
            new TargetData { hasTarget = true, targetPhotonID = player.photonID, cardInstance = move.Card.instanceId });

    void FireWhileActive(Move move, PlayerInfo player, RuntimeCard other, TargetData? target) =>
        TriggerEffect<OnWhileActive, Move>(TriggerTypes.WhileActive, player, other, move,
            static (trigger, other, move) => trigger.IsTrue(other, move.Card, move.State, move.Destination), target);

    void FireSpellTriggers(Move move, PlayerInfo player, RuntimeCard other)
    {
        TriggerEffect<OnSpellBurst, Move>(TriggerTypes.Spellburst, player, other, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), null);
        TriggerEffect<OnImbue, Move>(TriggerTypes.Imbue, player, other, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.Destination), null);
    }

    readonly record struct Move(GameState State, RuntimeCard Card, GameZonesEnum Origin, GameZonesEnum Destination);
}
