using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>How much each effect has changed the numbers of those whom it reached, without what others have answered in the middle of it.</summary>
sealed class EffectShares
{
    /// <summary>The effects that are under way, each within the one before it.</summary>
    readonly Stack<List<(Target Who, Func<Numbers> Read, Numbers Before)>> open = [];

    /// <summary>All that has been put down to effects.</summary>
    readonly Dictionary<Target, Numbers> known = [];

    public void Open(AvailableTargets reached) => open.Push(
    [
        .. reached.availablePlayers.Select(player => Begin(new(player.photonID, NoCard), () => Numbers.Of(player))),
        .. reached.availableCards.Select(card => Begin(TargetOf(card), () => Numbers.Of(card))),
    ]);

    /// <summary>Ends the latest one.</summary>
    public List<EffectShare> Close() => !open.TryPop(out var effect) ? [] : effect.ConvertAll(entry =>
    {
        var now = entry.Read();
        var share = now - known.GetValueOrDefault(entry.Who) - entry.Before;
        known[entry.Who] = known.GetValueOrDefault(entry.Who) + share;
        return new EffectShare(entry.Who, share, now.Life <= 0 && now.Life > share.Life);
    });

    /// <summary>Begins anew, also in the middle of an effect that has decided the match.</summary>
    public void Forget()
    {
        open.Clear();
        known.Clear();
    }

    (Target, Func<Numbers>, Numbers) Begin(Target who, Func<Numbers> read) => (who, read, read() - known.GetValueOrDefault(who));
}

/// <param name="Fells">It has taken the last of his life.</param>
readonly record struct EffectShare(Target Who, Numbers Change, bool Fells);
