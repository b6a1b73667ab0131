using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>How a hero has fallen: the last blow, and before it what else has struck him in that turn. It needs the match no more.</summary>
/// <param name="Deeds">The last one is the blow.</param>
/// <param name="IsOutOfCards">It was an empty deck, which strikes without a card.</param>
sealed record Ending(IReadOnlyList<Deed> Deeds, bool IsOutOfCards = false)
{
    const int Most = 7;

    /// <summary>Whether the player himself is beaten.</summary>
    public bool IsDefeat => Deeds[^1] is var blow && blow.Reached.Append(blow.Holder).Append(blow.Actor).Any(static who => who is { IsHero: true, IsOurs: true, Told.fate: Fate.Falls });

    /// <summary>Who or what has struck last; empty where nobody can say.</summary>
    public string Name => Deeds[^1] switch
    {
        { Power: { } power } => KorvuStringGenerator.GetPowerName(power.korvuPowerID, power),
        // Who falls by striking somebody is beaten by him.
        { IsBlow: true, Reached: [{ IsHero: false } struck, ..] } => KorvuStringGenerator.GetCardName(struck.Card.id),
        { Actor: { IsHero: true } hero } => PlayerNames.Short(hero.Name),
        { Actor: { } card } => KorvuStringGenerator.GetCardName(card.Card.id),
        _ => IsOutOfCards ? KorvuStringGenerator.GetLocID(LocIDs.Fatigue_Title) : "",
    };

    /// <summary>None where both heroes still stand: somebody gave up, or was gone.</summary>
    public static Ending? Of(GameState match, IReadOnlyList<Turn> turns)
    {
        // Before the first turn the heroes have no life to lose.
        if (turns.Count == 0 || match.players.Select(static entry => entry.Value).FirstOrDefault(static player => player.life.effectiveValue <= 0) is not { } fallen)
            return null;
        var hero = new Target(fallen.photonID, NoCard);
        if (turns.LastOrDefault(turn => turn.Deeds.Any(IsBlow)) is not { } turn)
            return null;
        var deeds = turn.Deeds.ToList();
        var last = deeds.FindLastIndex(IsBlow);
        var blow = deeds[last];
        var strikers = deeds.Where(IsBlow).Select(static deed => deed.cardID1).Where(static card => card != NoCard).ToHashSet();
        var earlier = deeds.Take(last).Where(deed => IsBlow(deed) || HasHelped(deed)).TakeLast(Most - 1).ToList();
        // Where a single blow was enough, somebody may have cleared its way.
        if (earlier.Count == 0)
            earlier = [.. deeds.Take(last).Where(HasWeakened).TakeLast(2)];
        return new([.. earlier.Select(Tell), Tell(blow).Fell(hero)], fallen.fatigueCount > 0);

        Deed Tell(TurnAction deed) => Deed.Of(match, turn, deed);

        bool IsBlow(TurnAction deed) => deed.outcomes.Exists(told => told.who == hero && told.life < 0);

        // It has brought somebody who struck the hero, or made him stronger.
        bool HasHelped(TurnAction deed) => strikers.Contains(deed.cardID1) && deed.actionType == ActionType.PlayHandCard
            || deed.outcomes.Exists(told => strikers.Contains(told.who.cardID) && (told.attack > 0 || told.fate == Fate.Comes || told.Won.Contains(CardPassivesEnum.Speedy)));

        bool HasWeakened(TurnAction deed) => deed.outcomes.Exists(told => told.who.photonViewID == hero.photonViewID && (told.life < 0 || told.fate == Fate.Falls));
    }
}
