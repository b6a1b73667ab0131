using Korvu.Rules.Match;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>
    /// The limit for moves that other moves set off. Some cards would go on for ever. No normal turn reaches it.
    /// </summary>
    const int MostTriggeredMoves = 100;

    /// <summary>The triggers with which a card reacts to the move of another one.</summary>
    static readonly EnumSet<TriggerTypes> MovesOfOthers = EnumSet<TriggerTypes>.Of(
        TriggerTypes.Inspire, TriggerTypes.Spellburst, TriggerTypes.Imbue,
        TriggerTypes.OnRecruit, TriggerTypes.WhileActive);

    /// <summary>How many moves other moves have set off in this turn.</summary>
    int triggeredMoves;

    /// <summary>
    /// Moves a card, and fires the abilities that wait for the move a moment later. To play a card is to move it from
    /// the hand to the board. An exception goes to the environment, not to the caller.
    /// </summary>
    public void MoveCard(
        int playerNetId, RuntimeCard card, GameZonesEnum originZone, GameZonesEnum destinationZone,
        TargetData? targetInfo)
    {
        try
        {
            var player = gameState.players[playerNetId];
            if (!ChangeZones(player, card, originZone, destinationZone)) return;
            if (operations > 0 && ++triggeredMoves > MostTriggeredMoves) return;
            gameState.clock.After(environment.tables.moveTriggerDelay,
                () => FireMoveTriggers(new Move(gameState, card, originZone, destinationZone), player, targetInfo));
        }
        catch (Exception failure)
        {
            environment.ReportFailure(failure);
        }
    }

    /// <returns>False if the other zone is full. The card stays where it is then.</returns>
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
        if (card.cardType == CardTypesEnum.Weapon) BreakIfWornOut(card);
        return true;
    }

    void FireMoveTriggers(Move move, PlayerInfo player, TargetData? target)
    {
        using var operation = BeginOperation();
        var card = move.Card;
        var toBoard = move.Destination == GameZonesEnum.Board;
        var isSpellPlayed = toBoard && card.cardType == CardTypesEnum.Spell;

        TriggerEffect<OnCardLeftZoneTrigger, Move>(Unnamed, player, card, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Origin), target);
        TriggerEffect<OnCardEnteredZoneTrigger, Move>(TriggerTypes.OnPlay, player, card, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), target);
        TriggerEffect<OnComboTrigger, Move>(TriggerTypes.Combo, player, card, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), target);
        if (toBoard || move.Origin == GameZonesEnum.Board) player.board.SortBoardIndicies();
        TriggerEffect<OnWhileActive, Move>(TriggerTypes.WhileActive, player, card, move,
            static (trigger, _, move) => trigger.IsTrue(null, move.Card, move.State, move.Destination), target);

        foreach (var other in FindAll(player.board, MovesOfOthers))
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

        // At the end, since Combo counts only the cards that were played before.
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
