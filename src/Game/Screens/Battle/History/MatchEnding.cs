using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// How a hero was defeated: the last attack, and what else hit the hero in that turn. It remains valid after the match.
/// </summary>
/// <param name="Entries">The last entry is the decisive one.</param>
/// <param name="IsOutOfCards">Whether the damage came from an empty deck, and not from a card.</param>
sealed record MatchEnding(IReadOnlyList<HistoryEntry> Entries, bool IsOutOfCards = false)
{
    const int MostEntries = 7;

    /// <summary>Whether the player lost.</summary>
    public bool IsDefeat => Entries[^1] is var blow
        && blow.Targets.Append(blow.WeaponOwner).Append(blow.Actor)
            .Any(static who => who is { IsHero: true, IsOurs: true, Told.cardChange: CardChange.Removed });

    /// <summary>The name of the card or player that dealt the last damage, or an empty text if it is unknown.</summary>
    public string KillerName => Entries[^1] switch
    {
        { Power: { } power } => KorvuStringGenerator.GetPowerName(power.korvuPowerID, power),
        // A hero who dies while attacking is defeated by the target.
        { IsAttack: true, Targets: [{ IsHero: false } struck, ..] } => KorvuStringGenerator.GetCardName(struck.Card.id),
        { Actor: { IsHero: true } hero } => PlayerNames.Short(hero.Name),
        { Actor: { } card } => KorvuStringGenerator.GetCardName(card.Card.id),
        _ => IsOutOfCards ? KorvuStringGenerator.GetLocID(LocIDs.Fatigue_Title) : "",
    };

    /// <summary>Returns null if both heroes are alive, because a player gave up or disconnected.</summary>
    public static MatchEnding? Of(GameState match, IReadOnlyList<Turn> turns)
    {
        // Before the first turn, the heroes have no Life yet.
        if (turns.Count == 0 || match.players.Select(static entry => entry.Value)
            .FirstOrDefault(static player => player.life.effectiveValue <= 0) is not { } fallen)
            return null;
        var hero = new Target(fallen.photonID, NoCard);
        if (turns.LastOrDefault(turn => turn.ShownActions.Any(IsBlow)) is not { } turn)
            return null;
        var deeds = turn.ShownActions.ToList();
        var last = deeds.FindLastIndex(IsBlow);
        var blow = deeds[last];
        var strikers = deeds.Where(IsBlow).Select(static deed => deed.cardID1)
            .Where(static card => card != NoCard).ToHashSet();
        var earlier = deeds.Take(last).Where(deed => IsBlow(deed) || HasHelped(deed))
            .TakeLast(MostEntries - 1).ToList();
        // If a single attack was enough, another card may have made it possible.
        if (earlier.Count == 0)
            earlier = [.. deeds.Take(last).Where(HasHurtLosingSide).TakeLast(2)];
        return new([.. earlier.Select(CreateEntry), CreateEntry(blow).WithDefeated(hero)], fallen.fatigueCount > 0);

        HistoryEntry CreateEntry(TurnAction deed) => HistoryEntry.Of(match, turn, deed);

        bool IsBlow(TurnAction deed) => deed.outcomes.Exists(told => told.target == hero && told.life < 0);

        // Whether the card summoned or strengthened a fighter that attacked the hero.
        bool HasHelped(TurnAction deed) => strikers.Contains(deed.cardID1) && deed.actionType == ActionType.PlayHandCard
            || deed.outcomes.Exists(told => strikers.Contains(told.target.cardID)
                && (told.attack > 0 || told.cardChange == CardChange.Added
                    || told.GainedKeywords.Contains(CardPassivesEnum.Speedy)));

        bool HasHurtLosingSide(TurnAction deed) =>
            deed.outcomes.Exists(told => told.target.photonViewID == hero.photonViewID
                && (told.life < 0 || told.cardChange == CardChange.Removed));
    }
}
