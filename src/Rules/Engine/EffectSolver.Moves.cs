/*
 * Moves cards between zones and fires the abilities that react. MoveCard changes the zone at once
 * through TryChangeZone and, if that succeeds, schedules FireMoveTriggers on the match clock.
 * There the moved card's own abilities come first, then those of the player's board, then those of
 * the weapon. Each step passes the same Move value to its predicates, so they judge the requested
 * zones even if the card has since gone elsewhere.
 */
using Korvu.Rules.Match;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>
    /// Beyond this limit, zone changes by effects (such as deaths and summons) fire no abilities, so cards cannot
    /// trigger each other endlessly.
    /// </summary>
    const int MaxZoneChangesByEffectsPerTurn = 100;

    /// <summary>
    /// Selects the board cards that FireMoveTriggers visits. A trigger type handled in that loop
    /// must be listed here, or cards that have only this type are skipped.
    /// </summary>
    static readonly EnumSet<TriggerTypes> TriggersOnMovesOfOtherCards = EnumSet<TriggerTypes>.Of(
        TriggerTypes.Inspire, TriggerTypes.Spellburst, TriggerTypes.Imbue,
        TriggerTypes.OnRecruit, TriggerTypes.WhileActive);

    /// <summary>
    /// Moves made outside an operation are not counted.
    /// </summary>
    int zoneChangesByEffectsThisTurn;

    /// <summary>The abilities that react to the move fire after a delay.</summary>
    public void MoveCard(
        int playerNetId, RuntimeCard card, GameZonesEnum originZone, GameZonesEnum destinationZone,
        TargetData? targetInfo)
    {
        try
        {
            var player = gameState.players[playerNetId];
            // A refused move fires no abilities and does not count towards the limit.
            if (!TryChangeZone(player, card, originZone, destinationZone)) return;
            // An operation that is already running means that an attack, ability or similar action
            // caused this move. This must be read now, because the delayed call opens an operation
            // of its own.
            var isCausedByEffect = operationDepth > 0;
            // The 100th such move still fires abilities and the 101st does not, but its zone
            // change stands.
            if (isCausedByEffect && ++zoneChangesByEffectsThisTurn > MaxZoneChangesByEffectsPerTurn) return;
            gameState.clock.Schedule(environment.tables.triggerDelayMilliseconds,
                () => FireMoveTriggers(new Move(gameState, card, originZone, destinationZone), player, targetInfo));
        }
        catch (Exception failure)
        {
            environment.ReportFailure(failure);
        }
    }

    /// <summary>
    /// Returns false, with nothing changed, if the destination is full. A card without a card type
    /// throws, which MoveCard reports.
    /// </summary>
    bool TryChangeZone(PlayerInfo player, RuntimeCard card, GameZonesEnum origin, GameZonesEnum destination)
    {
        var type = card.definition.cardType
            ?? throw new InvalidOperationException($"Card {card.cardId.id} has no card type.");
        var destinationZone = player.namedZones[destination];

        // Cards with moveAfterTriggeringEffect only pass through, so they need no room. A card
        // that is already in the zone takes no additional place.
        if (!type.moveAfterTriggeringEffect && !destinationZone.HasRoom && !destinationZone.cards.Contains(card))
            return false;

        // The previous weapon is taken out directly, not through BreakWeapon, so this step does
        // not fire its OnDeath abilities.
        if (type.cardTypeEnum == CardTypesEnum.Weapon && player.weapons.cards.Count == 1) player.weapons.RemoveCard(0);

        // With equal zones the card keeps its place and is not added a second time, but the board
        // setup below still runs.
        if (origin != destination)
        {
            player.namedZones[origin].RemoveCard(card);
            destinationZone.AddCard(card);
        }
        if (destination == GameZonesEnum.Board)
        {
            // The passives come before the two calls that switch on death checks and stat
            // triggers, so that a newly arrived card is set up before it starts to react.
            card.SetDefaultPassives();
            SetDestroyConditions(card);
            SetTriggers(card);
        }
        // The card goes on to the zone of its type straight away, before the delayed abilities
        // fire. They still see the original destination, because Move has kept it.
        if (type.moveAfterTriggeringEffect)
        {
            destinationZone.RemoveCard(card);
            player.namedZones[environment.tables.GetZone(type.zoneId).gameZoneType].AddCard(card);
        }
        // A weapon can arrive with no life left, so it is checked here without waiting for a stat
        // change.
        if (card.cardType == CardTypesEnum.Weapon) BreakWeaponIfUsedUp(card);
        return true;
    }

    void FireMoveTriggers(Move move, PlayerInfo player, TargetData? target)
    {
        using var operation = BeginOperation();
        var movedCard = move.Card;
        var isMoveToBoard = move.Destination == GameZonesEnum.Board;
        var isMoveFromBoard = move.Origin == GameZonesEnum.Board;
        var isSpellPlayed = isMoveToBoard && movedCard.cardType == CardTypesEnum.Spell;

        // TriggerTypes has no value for OnCardLeftZoneTrigger.
        TriggerEffect<OnCardLeftZoneTrigger, Move>(OtherTriggerType, player, movedCard, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Origin), target);
        TriggerEffect<OnCardEnteredZoneTrigger, Move>(TriggerTypes.OnPlay, player, movedCard, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), target);
        TriggerEffect<OnComboTrigger, Move>(TriggerTypes.Combo, player, movedCard, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), target);
        // The abilities above may have changed the board, so its indices are put in order before
        // the remaining ones fire.
        if (isMoveToBoard || isMoveFromBoard) player.board.SortBoardIndicies();
        TriggerEffect<OnWhileActive, Move>(TriggerTypes.WhileActive, player, movedCard, move,
            static (trigger, _, move) =>
                trigger.IsTrue(effectedCard: null, move.Card, move.State, move.Destination), target);

        foreach (var reactingCard in FindCardsWithTriggers(player.board, TriggersOnMovesOfOtherCards))
        {
            FireInspire(move, player, reactingCard, target);
            if (isSpellPlayed) FireSpellTriggers(move, player, reactingCard);
            // Checked here as well because FireRecruit builds its target before TriggerEffect
            // checks the trigger type.
            if (reactingCard.triggers.Contains(TriggerTypes.OnRecruit)) FireRecruit(move, player, reactingCard);
            if (isMoveToBoard) FireWhileActive(move, player, reactingCard, target);
            if (isMoveFromBoard) FireWhileActive(move, player, reactingCard, target);
        }

        // The weapon is kept in a zone of its own, so the loop over the board does not reach it.
        if (player.weapon is { } weapon)
        {
            FireInspire(move, player, weapon, target);
            if (isMoveToBoard) FireWhileActive(move, player, weapon, target);
            if (isSpellPlayed) FireSpellTriggers(move, player, weapon);
        }

        // This must come after the Combo abilities have fired, because they do not count the moved card itself.
        if (isMoveToBoard) player.cardsPlayedThisTurn++;
    }

    void FireInspire(Move move, PlayerInfo player, RuntimeCard reactingCard, TargetData? target) =>
        TriggerEffect<OnInspire, Move>(TriggerTypes.Inspire, player, reactingCard, move,
            static (trigger, reactingCard, move) => trigger.IsTrue(reactingCard, move.Card, move.Destination), target);

    /// <summary>
    /// The target is the card that moved, not the target chosen for the move, so the ability can
    /// act on the new arrival.
    /// </summary>
    void FireRecruit(Move move, PlayerInfo player, RuntimeCard reactingCard) =>
        TriggerEffect<OnRecruit, Move>(TriggerTypes.OnRecruit, player, reactingCard, move,
            static (trigger, reactingCard, move) =>
                trigger.IsTrue(reactingCard, move.Card, move.State, move.Destination),
            new TargetData { hasTarget = true, targetPhotonID = player.photonID, cardInstance = move.Card.instanceId });

    /// <summary>
    /// Passes Board instead of the move's destination, so a card going from the board to the
    /// graveyard is judged by the same zone as one that arrives.
    /// </summary>
    void FireWhileActive(Move move, PlayerInfo player, RuntimeCard reactingCard, TargetData? target) =>
        TriggerEffect<OnWhileActive, Move>(TriggerTypes.WhileActive, player, reactingCard, move,
            static (trigger, reactingCard, move) =>
                trigger.IsTrue(reactingCard, move.Card, move.State, GameZonesEnum.Board), target);

    /// <summary>
    /// The target of the spell is not handed on, so these abilities have to find their own.
    /// </summary>
    void FireSpellTriggers(Move move, PlayerInfo player, RuntimeCard reactingCard)
    {
        TriggerEffect<OnSpellBurst, Move>(TriggerTypes.Spellburst, player, reactingCard, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), targetInfo: null);
        TriggerEffect<OnImbue, Move>(TriggerTypes.Imbue, player, reactingCard, move,
            static (trigger, _, move) => trigger.IsTrue(move.Card, move.Destination), targetInfo: null);
    }

    /// <summary>
    /// Bundles what the predicates need into one argument, which lets the lambdas stay static and
    /// capture nothing.
    /// </summary>
    readonly record struct Move(GameState State, RuntimeCard Card, GameZonesEnum Origin, GameZonesEnum Destination);
}
