using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>What each effect has made of those whom it reached, without what others have answered in the middle of it.</summary>
sealed class EffectShares
{
    /// <summary>The effects that are under way, each within the one before it.</summary>
    readonly Stack<(List<Condition> Reached, HashSet<RuntimeCard> There, EffectTrace? Trace)> open = [];

    /// <summary>All that has been put down to effects.</summary>
    readonly Dictionary<Target, Numbers> known = [];
    readonly HashSet<(Target, CardPassivesEnum)> knownKeywords = [];
    readonly HashSet<RuntimeCard> newcomers = [];

    /// <param name="trace">Has what the effect has done as soon as it is over.</param>
    public void Open(AvailableTargets reached, EffectTrace? trace) => open.Push((
    [
        .. reached.availablePlayers.Select(player => Begin(new(player.photonID, NoCard), () => (Numbers.Of(player), []))),
        .. reached.availableCards.Select(card => Begin(TargetOf(card), () => (Numbers.Of(card), Census.KeywordsOf(card)))),
    ], FindEverybody(), trace));

    /// <summary>Ends the latest one.</summary>
    public void Close()
    {
        if (!open.TryPop(out var effect))
            return;
        foreach (var (who, read, before, keywords) in effect.Reached)
        {
            var (now, has) = read();
            var share = now - known.GetValueOrDefault(who) - before;
            known[who] = known.GetValueOrDefault(who) + share;
            effect.Trace?.Shares.Add(new(who, share, now.Life) { Won = News(has.Except(keywords)), Lost = News(keywords.Except(has)) });

            CardPassivesEnum[] News(IEnumerable<CardPassivesEnum> changed) => [.. changed.Where(keyword => knownKeywords.Add((who, keyword)))];
        }
        foreach (var card in FindEverybody().Where(card => !effect.There.Contains(card) && newcomers.Add(card)))
            effect.Trace?.Brought.Add(TargetOf(card));
    }

    /// <summary>Begins anew, also in the middle of an effect that has decided the match.</summary>
    public void Forget()
    {
        open.Clear();
        known.Clear();
        knownKeywords.Clear();
        newcomers.Clear();
    }

    /// <summary>On the table and in the hands.</summary>
    static HashSet<RuntimeCard> FindEverybody()
    {
        var found = new HashSet<RuntimeCard>();
        foreach (var player in GameplayService.gameState.players.Values)
            foreach (var zone in (ReadOnlySpan<GameZonesEnum>)[GameZonesEnum.Board, GameZonesEnum.Weapon, GameZonesEnum.Hand])
                found.UnionWith(player.namedZones[zone].cards);
        return found;
    }

    Condition Begin(Target who, Func<(Numbers Numbers, CardPassivesEnum[] Keywords)> read)
    {
        var (now, keywords) = read();
        return new(who, read, now - known.GetValueOrDefault(who), keywords);
    }

    /// <summary>How somebody was as an effect reached him.</summary>
    /// <param name="Read">Tells how he is now.</param>
    sealed record Condition(Target Who, Func<(Numbers, CardPassivesEnum[])> Read, Numbers Before, CardPassivesEnum[] Keywords);
}

/// <summary>What an effect has done.</summary>
/// <param name="Brought">Who would not be there without it, or has changed without being reached.</param>
record EffectTrace(List<Target> Brought)
{
    /// <summary>What it has made of each whom it has reached.</summary>
    public List<EffectShare> Shares { get; } = [];
}

/// <param name="Left">How much life he has been left with.</param>
readonly record struct EffectShare(Target Who, Numbers Change, int Left)
{
    public CardPassivesEnum[] Won { get; init; } = [];

    public CardPassivesEnum[] Lost { get; init; } = [];

    /// <summary>It has taken the last of his life.</summary>
    public bool Fells => Left <= 0 && !IsTooLate;

    /// <summary>There was none to take, or to give back.</summary>
    public bool IsTooLate => Left <= Change.Life;
}
