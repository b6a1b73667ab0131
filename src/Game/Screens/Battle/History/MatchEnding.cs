/*
 * Picks from the turn history the few actions that explain a hero's defeat. Create looks for a
 * player with no life left, then for the last turn that damaged this hero, and turns the final hit
 * and the steps that led to it into entries, oldest first. Both properties read only the last
 * entry, so the list must not be empty.
 */
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>Explains how the loser's hero was defeated.</summary>
/// <param name="Entries">The last entry defeated the hero.</param>
sealed record MatchEnding(IReadOnlyList<HistoryEntry> Entries, bool LoserRanOutOfCards = false)
{
    /// <summary>
    /// Includes the final hit, so at most six earlier actions are kept.
    /// </summary>
    const int MaxEntries = 7;

    /// <summary>
    /// Actors are searched too, because a hero can die while attacking.
    /// </summary>
    public bool HasLocalPlayerLost => Entries[^1].Targets.Concat(Entries[^1].Actors)
        .Any(static participant => participant is
        {
            IsHero: true, BelongsToLocalPlayer: true, Outcome.addOrRemove: AddOrRemove.Removed,
        });

    /// <summary>
    /// The order matters: a power is named before the actor, and fatigue is blamed only if no case
    /// above it matches.
    /// </summary>
    public string CauseOfDefeat => Entries[^1] switch
    {
        { Power: { } power } => KorvuStringGenerator.GetPowerName(power.korvuPowerID, power),
        // A hero who dies while attacking is defeated by the target.
        { IsAttack: true, Targets: [{ IsHero: false } target, ..] } =>
            KorvuStringGenerator.GetCardName(target.Card.id),
        { Actors: [{ IsHero: true } hero, ..] } => PlayerNames.Shorten(hero.Name),
        { Actors: [var actor, ..] } => KorvuStringGenerator.GetCardName(actor.Card.id),
        _ => LoserRanOutOfCards ? KorvuStringGenerator.GetLocID(LocIDs.Fatigue_Title) : "",
    };

    /// <summary>Returns null if no hero was defeated, for example because a player gave up.</summary>
    public static MatchEnding? Create(GameState match, IReadOnlyList<Turn> turns)
    {
        // Before the first turn, the heroes have no life yet.
        if (turns.Count == 0 || match.players.Select(static pair => pair.Value)
            .FirstOrDefault(static player => player.life.effectiveValue <= 0) is not { } loser)
            return null;
        var hero = new Target(loser.photonID, NoCard);
        if (turns.LastOrDefault(turn => turn.ShownActions.Any(HasDamagedHero)) is not { } decisiveTurn)
            return null;
        var actions = decisiveTurn.ShownActions.ToList();
        var lastIndex = actions.FindLastIndex(HasDamagedHero);
        var lastAction = actions[lastIndex];
        // A hero as a target also has NoCard, so keeping that value here would make a change to a
        // hero look like a strengthened attacker.
        var attackerIds = actions.Where(HasDamagedHero).Select(static action => action.cardID1)
            .Where(static card => card != NoCard).ToHashSet();
        // If nine actions before the final hit match, the first three are dropped.
        var earlierActions = actions.Take(lastIndex)
            .Where(action => HasDamagedHero(action) || HasSummonedOrStrengthenedAttacker(action))
            .TakeLast(MaxEntries - 1).ToList();
        // Earlier damage to the loser's fighters may have made the last attack possible.
        if (earlierActions.Count == 0)
            earlierActions = [.. actions.Take(lastIndex).Where(HasDamagedLosingSide).TakeLast(2)];
        return new([.. earlierActions.Select(CreateEntry), CreateEntry(lastAction).ReducedToDefeatOf(hero)],
            loser.fatigueCount > 0);

        HistoryEntry CreateEntry(TurnAction action) => HistoryEntry.Create(match, decisiveTurn, action);

        // The outcome holds the change of life, not the life left, so a loss of armour alone does
        // not count.
        bool HasDamagedHero(TurnAction action) =>
            action.outcomes.Exists(outcome => outcome.target == hero && outcome.life < 0);

        bool HasSummonedOrStrengthenedAttacker(TurnAction action) =>
            attackerIds.Contains(action.cardID1) && action.actionType == ActionType.PlayHandCard
            || action.outcomes.Exists(outcome => attackerIds.Contains(outcome.target.cardID)
                && (outcome.attack > 0 || outcome.addOrRemove == AddOrRemove.Added
                    || outcome.GainedKeywords.Contains(CardPassivesEnum.Speedy)));

        // Compares only the owner, so that the hero and the fighters both match.
        bool HasDamagedLosingSide(TurnAction action) =>
            action.outcomes.Exists(outcome => outcome.target.photonViewID == hero.photonViewID
                && (outcome.life < 0 || outcome.addOrRemove == AddOrRemove.Removed));
    }
}
