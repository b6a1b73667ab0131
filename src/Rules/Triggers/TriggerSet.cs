namespace Varnkit;

/// <summary>Some of the triggers, to ask for all of them at once.</summary>
readonly struct TriggerSet
{
    readonly int bits;

    TriggerSet(int bits) => this.bits = bits;

    public static TriggerSet Of(params ReadOnlySpan<TriggerTypes> triggers)
    {
        var set = default(TriggerSet);
        foreach (var trigger in triggers) set = set.With(trigger);
        return set;
    }

    public TriggerSet With(TriggerTypes trigger) => new(bits | 1 << (int)trigger);

    public bool Contains(TriggerTypes trigger) => (bits & 1 << (int)trigger) != 0;

    public bool Overlaps(TriggerSet others) => (bits & others.bits) != 0;
}
