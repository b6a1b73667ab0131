namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>Moves set off moves, and some cards would do so for ever, one pause after the other. No honest turn gets there.</summary>
    const int MostMovesSetOffInATurn = 100;

    int movesSetOff;

    /// <summary>
    /// Moves a card at once and fires the triggers of the move after a pause. Playing a card is a move from Hand to Board.
    /// A failure goes to the environment, never to the caller.
    /// </summary>
    public void MoveCard(int playerNetId, RuntimeCard card, GameZonesEnum originZone, GameZonesEnum destinationZone, TargetData? targetInfo)
    {
        try
        {
            var player = gameState.players[playerNetId];
            if (!ChangeZones(player, card, originZone, destinationZone)) return;
            if (operations > 0 && ++movesSetOff > MostMovesSetOffInATurn) return;
            gameState.clock.After(environment.tables.moveTriggerDelay,
                () => FireMoveTriggers(new Move(gameState, card, originZone, destinationZone), player, targetInfo));
        }
        catch (Exception failure)
        {
            environment.ReportFailure(failure);
        }
    }

    /// <summary>False when the destination has no room; the card then stays where it is.</summary>
    bool ChangeZones(PlayerInfo player, RuntimeCard card, GameZonesEnum originZone, GameZonesEnum destinationZone)
    {
        var type = card.definition.cardType ?? throw new InvalidOperationException($"Card {card.cardId.id} has no card type.");
        var destination = player.namedZones[destinationZone];

        // A spell or a weapon only passes through the board, and does so when it is full.
        if (!type.moveAfterTriggeringEffect && !destination.HasRoom && !destination.cards.Contains(card)) return false;

        var weapons = player.namedZones[GameZonesEnum.Weapon];
        if (type.cardTypeEnum == CardTypesEnum.Weapon && weapons.cards.Count == 1) weapons.RemoveCard(0);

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

        TriggerEffect<OnCardLeftZoneTrigger, Move>(player, card, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Origin), target);
        TriggerEffect<OnCardEnteredZoneTrigger, Move>(player, card, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), target);
        TriggerEffect<OnComboTrigger, Move>(player, card, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), target);
        if (toBoard || move.Origin == GameZonesEnum.Board) player.board.SortBoardIndicies();
        TriggerEffect<OnWhileActive, Move>(player, card, move,
            static (trigger, _, move) => trigger.IsTrue(null, move.Card, move.State, move.Destination), target);

        // Most have nothing to say to the moves of others.
        foreach (var other in FindAll(player.board, static ability => ability.trigger is OnInspire or OnSpellBurst or OnImbue or OnRecruit or OnWhileActive))
        {
            FireInspire(move, player, other, target);
            if (isSpellPlayed) FireSpellTriggers(move, player, other);
            TriggerEffect<OnRecruit, Move>(player, other, move,
                static (trigger, other, move) => trigger.IsTrue(other, move.Card, move.State, move.Destination),
                new TargetData { hasTarget = true, targetPhotonID = player.photonID, cardInstance = card.instanceId });
            FireWhileActive(move, player, other, target);
            TriggerEffect<OnWhileActive, Move>(player, other, move,
                static (trigger, other, move) => trigger.IsTrue(other, move.Card, move.State, move.Origin), target);
        }

        if (player.weapon is { } weapon)
        {
            FireInspire(move, player, weapon, target);
            FireWhileActive(move, player, weapon, target);
            if (isSpellPlayed) FireSpellTriggers(move, player, weapon);
        }

        // Last, so that Combo sees only the plays before this one.
        if (toBoard) player.cardsPlayedThisTurn++;
    }

    void FireInspire(Move move, PlayerInfo player, RuntimeCard other, TargetData? target) =>
        TriggerEffect<OnInspire, Move>(player, other, move,
            static (trigger, other, move) => trigger.IsTrue(other, move.Card, move.Destination), target);

    void FireWhileActive(Move move, PlayerInfo player, RuntimeCard other, TargetData? target) =>
        TriggerEffect<OnWhileActive, Move>(player, other, move,
            static (trigger, other, move) => trigger.IsTrue(other, move.Card, move.State, move.Destination), target);

    void FireSpellTriggers(Move move, PlayerInfo player, RuntimeCard other)
    {
        TriggerEffect<OnSpellBurst, Move>(player, other, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), null);
        TriggerEffect<OnImbue, Move>(player, other, move, static (trigger, _, move) => trigger.IsTrue(move.Card, move.Destination), null);
    }

    readonly record struct Move(GameState State, RuntimeCard Card, GameZonesEnum Origin, GameZonesEnum Destination);
}
