using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>How much each effect has changed the numbers of those whom it reached, without what others have answered in the middle of it.</summary>
sealed class EffectShares
{
    /// <summary>The effects that are under way, each within the one before it.</summary>
    readonly Stack<(List<(Target Who, Func<Numbers> Read, Numbers Before)> Reached, List<EffectShare>? Told)> open = [];

    /// <summary>All that has been put down to effects.</summary>
    readonly Dictionary<Target, Numbers> known = [];

    /// <param name="told">Hears of the shares as soon as the effect is done.</param>
    public void Open(AvailableTargets reached, List<EffectShare>? told) => open.Push((
    [
        .. reached.availablePlayers.Select(player => Begin(new(player.photonID, NoCard), () => Numbers.Of(player))),
        .. reached.availableCards.Select(card => Begin(TargetOf(card), () => Numbers.Of(card))),
    ], told));

    /// <summary>Ends the latest one.</summary>
    public void Close()
    {
        if (!open.TryPop(out var effect))
            return;
        foreach (var (who, read, before) in effect.Reached)
        {
            var now = read();
            var share = now - known.GetValueOrDefault(who) - before;
            known[who] = known.GetValueOrDefault(who) + share;
            effect.Told?.Add(new(who, share, now.Life));
        }
    }

    /// <summary>Begins anew, also in the middle of an effect that has decided the match.</summary>
    public void Forget()
    {
        open.Clear();
        known.Clear();
    }

    (Target, Func<Numbers>, Numbers) Begin(Target who, Func<Numbers> read) => (who, read, read() - known.GetValueOrDefault(who));
}

/// <param name="Left">How much life he has been left with.</param>
readonly record struct EffectShare(Target Who, Numbers Change, int Left)
{
    /// <summary>It has taken the last of his life.</summary>
    public bool Fells => Left <= 0 && Left > Change.Life;
}
