namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>Moves can set off moves, and some cards would do so for ever, one pause after the other. No honest turn gets there.</summary>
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
                () => FireMoveTriggers(player, card, originZone, destinationZone, targetInfo));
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
        return true;
    }

    void FireMoveTriggers(PlayerInfo player, RuntimeCard card, GameZonesEnum origin, GameZonesEnum destination, TargetData? target)
    {
        using var operation = BeginOperation();
        var toBoard = destination == GameZonesEnum.Board;
        var isSpellPlayed = toBoard && card.cardType == CardTypesEnum.Spell;

        TriggerEffect<OnCardLeftZoneTrigger>(player, card, trigger => trigger.IsTrue(card, gameState, origin), target);
        TriggerEffect<OnCardEnteredZoneTrigger>(player, card, trigger => trigger.IsTrue(card, gameState, destination), target);
        TriggerEffect<OnComboTrigger>(player, card, trigger => trigger.IsTrue(card, gameState, destination), target);
        if (toBoard || origin == GameZonesEnum.Board) player.board.SortBoardIndicies();
        TriggerEffect<OnWhileActive>(player, card, trigger => trigger.IsTrue(null, card, gameState, destination), target);

        foreach (var other in player.board.cards.ToArray())
        {
            TriggerEffect<OnInspire>(player, other, trigger => trigger.IsTrue(other, card, destination), target);
            if (isSpellPlayed) FireSpellTriggers(player, other, card, destination);
            TriggerEffect<OnRecruit>(player, other, trigger => trigger.IsTrue(other, card, gameState, destination),
                new TargetData { hasTarget = true, targetPhotonID = player.photonID, cardInstance = card.instanceId });
            TriggerEffect<OnWhileActive>(player, other, trigger => trigger.IsTrue(other, card, gameState, destination), target);
            TriggerEffect<OnWhileActive>(player, other, trigger => trigger.IsTrue(other, card, gameState, origin), target);
        }

        if (player.weapon is { } weapon)
        {
            TriggerEffect<OnInspire>(player, weapon, trigger => trigger.IsTrue(weapon, card, destination), target);
            TriggerEffect<OnWhileActive>(player, weapon, trigger => trigger.IsTrue(weapon, card, gameState, destination), target);
            if (isSpellPlayed) FireSpellTriggers(player, weapon, card, destination);
        }

        // Last, so that Combo sees only the plays before this one.
        if (toBoard) player.cardsPlayedThisTurn++;
    }

    void FireSpellTriggers(PlayerInfo player, RuntimeCard reacting, RuntimeCard spell, GameZonesEnum destination)
    {
        TriggerEffect<OnSpellBurst>(player, reacting, trigger => trigger.IsTrue(spell, gameState, destination), null);
        TriggerEffect<OnImbue>(player, reacting, trigger => trigger.IsTrue(spell, destination), null);
    }
}
